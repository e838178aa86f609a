/*
 * Checks Web::Get against the local WebServer and against files. Answer plays the server's part
 * for each path, and FramesUntilFinished runs frames until the task is done, since replies over
 * the network arrive while frames go by. The tests compare result, status, content and error, and
 * also look at cancelling and at what is finished when the call returns.
 */
#include "Engine/Web.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Time.hpp"
#include "Tests/Engine/WebServer.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <chrono>
#include <gtest/gtest.h>

namespace Corvanne {

namespace {

std::string Answer(const std::string& path)
{
    if (path == "/level")
        return WebServer::Ok("a\nb c");
    if (path == "/moved")
        return "HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\nContent-Length: 0\r\n\r\n";
    // Promises 50 bytes and sends one, so the reply breaks off early.
    if (path == "/cut")
        return "HTTP/1.1 200 OK\r\nContent-Length: 50\r\n\r\na";
    if (path == "/none")
        return "HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n";
    // Other paths, such as "/slow", get the empty answer, which WebServer leaves open.
    return "";
}

void FramesUntilFinished(const Task<WebReply>& task)
{
    // Measured on the real clock, so a reply that never comes fails the test after 20 s and does
    // not hang it.
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!task.IsFinished() && std::chrono::steady_clock::now() < end) {
        FrameLoop::RunFrame(0.01);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(task.IsFinished());
}

} // namespace

TEST(WebTest, EveryKindOfAnswerHasItsResult)
{
    WebServer server(Answer);
    struct Case {
        std::string address;
        WebResult result;
        int status;
        std::string content;
        double timeout = 0;
    };
    // What did arrive is kept even in a failure: the cut reply still has status 200 and its "a",
    // and the redirect to a file is not followed but keeps its 302. Local paths use the same
    // codes, with 404 for a missing file and for a device.
    for (auto& [address, result, status, content, timeout] : {
             Case{server.address + "/level", WebResult::Success, 200, "a\nb c"},
             Case{server.address + "/none", WebResult::ProtocolError, 404, ""},
             Case{server.address + "/cut", WebResult::DataProcessingError, 200, "a"},
             Case{server.address + "/moved", WebResult::ConnectionError, 302, ""},
             Case{server.address + "/slow", WebResult::ConnectionError, 0, "", 0.5},
             Case{"http://127.0.0.1:1/", WebResult::ConnectionError, 0, ""},
             Case{"/no/such/file", WebResult::ProtocolError, 404, ""},
             Case{"/dev/zero", WebResult::ProtocolError, 404, ""},
         }) {
        auto task = Web::Get(address, timeout);
        FramesUntilFinished(task);
        auto reply = task.Get();
        EXPECT_EQ(reply.result, result) << address << ": " << reply.error;
        EXPECT_EQ(reply.status, status) << address;
        EXPECT_EQ(reply.content, content) << address;
        EXPECT_EQ(reply.error.empty(), reply.IsSuccess()) << address;
    }
}

TEST(WebTest, CancellingEndsTheWaitAtOnceAndTheRequestSoonAfter)
{
    WebServer server(Answer);
    std::stop_source stop;
    auto task = Web::Get(server.address + "/slow", 0, stop.get_token());
    FrameLoop::RunFrame(0.01);
    EXPECT_FALSE(task.IsFinished());
    // The task is cancelled inside this call, with no frame in between.
    stop.request_stop();
    EXPECT_EQ(task.Status(), TaskStatus::Cancelled);
}

TEST(WebTest, LocalFilesAreReadInsideTheCallUnlessTheyAreLarge)
{
    Core::TemporaryFolder folder;
    folder.Write("web", "tiles");
    auto path = folder.path / "web";
    EXPECT_EQ(Web::Get(path.string()).Get().content, "tiles");
    EXPECT_EQ(Web::Get("file://" + path.string()).Get().content, "tiles");
    std::filesystem::resize_file(path, 5'000'000);
    auto task = Web::Get(path.string());
    EXPECT_FALSE(task.IsFinished());
    Time::UseSteppedClock(); // waits for it
    FrameLoop::RunFrame(0.01);
    // Comes before the ASSERT, which leaves the test on failure, so the stepped clock does not
    // stay on for later tests.
    Time::Reset();
    ASSERT_TRUE(task.IsFinished());
    EXPECT_EQ(task.Get().content.size(), 5'000'000u);
}

} // namespace Corvanne
