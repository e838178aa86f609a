#include "Engine/Web.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Tests/Core/TemporaryFolder.hpp"

#include <arpa/inet.h>
#include <chrono>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace Corvanne {

namespace {

// Answers each request by its path; "/slow" gets no answer.
class Server {
public:
    Server()
    {
        sockaddr_in place{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof place;
        ::bind(_socket, reinterpret_cast<sockaddr*>(&place), size);
        ::listen(_socket, 10);
        ::getsockname(_socket, reinterpret_cast<sockaddr*>(&place), &size);
        address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
        _thread = std::thread([this] { Serve(); });
    }
    ~Server()
    {
        ::shutdown(_socket, SHUT_RDWR);
        _thread.join();
        ::close(_socket);
        for (auto client : _clients)
            ::close(client);
    }
    std::string address;

private:
    void Serve()
    {
        for (int client; (client = ::accept(_socket, nullptr, nullptr)) >= 0;) {
            _clients.push_back(client);
            char text[2000]{};
            std::ignore = ::read(client, text, sizeof text - 1);
            std::string request = text;
            std::string answer;
            if (request.starts_with("GET /level "))
                answer = "HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\na\nb c";
            else if (request.starts_with("GET /moved "))
                answer = "HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\nContent-Length: 0\r\n\r\n";
            else if (request.starts_with("GET /cut "))
                answer = "HTTP/1.1 200 OK\r\nContent-Length: 50\r\n\r\na";
            else if (request.starts_with("GET /none "))
                answer = "HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n";
            else
                continue;
            std::ignore = ::write(client, answer.data(), answer.size());
            ::shutdown(client, SHUT_WR);
        }
    }

    int _socket = ::socket(AF_INET, SOCK_STREAM, 0);
    std::vector<int> _clients;
    std::thread _thread;
};

void FramesUntilFinished(const Task<WebReply>& task)
{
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
    ::setenv("no_proxy", "127.0.0.1", 1);
    Server server;
    struct Case {
        std::string address;
        WebResult result;
        int status;
        std::string content;
    };
    for (auto& [address, result, status, content] : {
             Case{server.address + "/level", WebResult::Success, 200, "a\nb c"},
             Case{server.address + "/none", WebResult::ProtocolError, 404, ""},
             Case{server.address + "/cut", WebResult::DataProcessingError, 200, "a"},
             Case{server.address + "/moved", WebResult::ConnectionError, 302, ""},
             Case{server.address + "/slow", WebResult::ConnectionError, 0, ""},
             Case{"http://127.0.0.1:1/", WebResult::ConnectionError, 0, ""},
             Case{"/no/such/file", WebResult::ProtocolError, 404, ""},
         }) {
        auto task = Web::Get(address, 0.5);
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
    Server server;
    std::stop_source stop;
    auto task = Web::Get(server.address + "/slow", 0, stop.get_token());
    FrameLoop::RunFrame(0.01);
    EXPECT_FALSE(task.IsFinished());
    stop.request_stop();
    EXPECT_EQ(task.Status(), TaskStatus::Cancelled);
}

TEST(WebTest, LocalFilesAreReadInsideTheCall)
{
    Core::TemporaryFolder folder;
    folder.Write("web", "tiles");
    auto path = folder.path / "web";
    EXPECT_EQ(Web::Get(path.string()).Get().content, "tiles");
    EXPECT_EQ(Web::Get("file://" + path.string()).Get().content, "tiles");
}

} // namespace Corvanne
