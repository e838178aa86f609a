/*
 * Fetches content by address without holding up the main thread for long. Get reads local files
 * directly if they are small and through Aside if they are large; other addresses get a Request in
 * the shared list and a thread of their own. That thread runs Send and posts Finish to the main
 * thread, which joins it, removes the Request and completes the answer that Get waits for. The
 * list itself has no lock, so Start and Finish must both run on the main thread.
 */
#include "Engine/Web.hpp"

#include "Engine/Flows/Aside.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Utilities/SafeFile.hpp"

#include <algorithm>
#include <atomic>
#include <curl/curl.h>
#include <ifaddrs.h>
#include <list>
#include <memory>
#include <net/if.h>
#include <sys/socket.h>
#include <thread>

namespace Corvanne {

namespace {

constexpr std::size_t LargestContent = 8 << 20;
constexpr std::uintmax_t LargestAtOnce = 1 << 20; // reading more takes longer than a frame

struct Request {
    std::string address;
    double timeout = 0;
    // Shared with the stop callback in Get, which can outlast the Request in the list.
    std::shared_ptr<std::atomic<bool>> aborted = std::make_shared<std::atomic<bool>>(false);
    WebReply reply;
    CompletionSource<WebReply> answer;
    std::thread thread;
};

// Owns the requests under way. The program's end waits for their threads, which see that they are aborted.
struct RequestList {
    // A std::list keeps each Request in place while others come and go, so threads and libcurl can
    // hold iterators and pointers into it.
    std::list<Request> all;
    RequestList() { curl_global_init(CURL_GLOBAL_DEFAULT); }
    ~RequestList()
    {
        // All flags are raised before the first join, so the requests wind down side by side and
        // not one after another.
        for (auto& request : all)
            *request.aborted = true;
        for (auto& request : all)
            request.thread.join();
        curl_global_cleanup();
    }
};

RequestList& Requests()
{
    static RequestList requests;
    return requests;
}

bool IsLarge(const std::filesystem::path& path)
{
    std::error_code unknown;
    auto size = std::filesystem::file_size(path, unknown);
    // A size that can't be found counts as not large; ReadLocal then reports what is wrong with
    // the file.
    return !unknown && size > LargestAtOnce;
}

// Answers with the status codes of HTTP, so callers can treat files and servers alike.
WebReply ReadLocal(const std::filesystem::path& path)
{
    try {
        if (auto content = Utilities::SafeFile::Read(path, LargestContent))
            return {WebResult::Success, 200, std::move(*content)};
        return {WebResult::ProtocolError, 404, {}, "There is no file " + path.string()};
    } catch (const std::exception& problem) {
        return {WebResult::ProtocolError, 404, {}, problem.what()};
    }
}

// A completed transfer is judged by its status, a failed one by libcurl's code. Timeouts and
// aborted requests end up as connection errors by way of the default.
WebResult Classify(CURLcode code, long status)
{
    switch (code) {
    case CURLE_OK:
        return status >= 400 ? WebResult::ProtocolError : WebResult::Success;
    case CURLE_WRITE_ERROR:
    case CURLE_PARTIAL_FILE:
    case CURLE_BAD_CONTENT_ENCODING:
        return WebResult::DataProcessingError;
    default:
        return WebResult::ConnectionError;
    }
}

std::size_t Receive(char* data, std::size_t, std::size_t size, void* content)
{
    auto& text = *static_cast<std::string*>(content);
    // Taking less than was offered makes libcurl stop with CURLE_WRITE_ERROR, so content above 8
    // MiB ends as a DataProcessingError.
    if (text.size() + size > LargestContent)
        return 0;
    text.append(data, size);
    return size;
}

int IsAborted(void* aborted, curl_off_t, curl_off_t, curl_off_t, curl_off_t)
{
    return *static_cast<std::atomic<bool>*>(aborted);
}

// On the request's own thread.
void Send(Request& request)
{
    std::unique_ptr<CURL, void (*)(CURL*)> curl(curl_easy_init(), curl_easy_cleanup);
    char error[CURL_ERROR_SIZE] = "";
    curl_easy_setopt(curl.get(), CURLOPT_URL, request.address.c_str());
    curl_easy_setopt(curl.get(), CURLOPT_PROTOCOLS_STR, "http,https"); // no redirection into this computer's files
    curl_easy_setopt(curl.get(), CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl.get(), CURLOPT_MAXREDIRS, 10L);
    curl_easy_setopt(curl.get(), CURLOPT_ACCEPT_ENCODING, "");
    // 2.5 s become 2500 ms; libcurl takes 0 as no limit.
    curl_easy_setopt(curl.get(), CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeout * 1000));
    // Keeps libcurl from using signals for its timeouts, which don't go together with several
    // threads.
    curl_easy_setopt(curl.get(), CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl.get(), CURLOPT_ERRORBUFFER, error);
    curl_easy_setopt(curl.get(), CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(curl.get(), CURLOPT_WRITEDATA, &request.reply.content);
    // Without this libcurl would not call IsAborted, whose nonzero answer ends the transfer.
    curl_easy_setopt(curl.get(), CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl.get(), CURLOPT_XFERINFOFUNCTION, IsAborted);
    curl_easy_setopt(curl.get(), CURLOPT_XFERINFODATA, request.aborted.get());
    auto code = curl_easy_perform(curl.get());
    long status = 0;
    curl_easy_getinfo(curl.get(), CURLINFO_RESPONSE_CODE, &status);
    request.reply.status = static_cast<int>(status);
    request.reply.result = Classify(code, status);
    if (code != CURLE_OK)
        request.reply.error = *error ? error : curl_easy_strerror(code);
    else if (status >= 400)
        request.reply.error = "The server answered with status " + std::to_string(status);
}

void Finish(std::list<Request>::iterator request)
{
    request->thread.join();
    // Answer and reply are taken out first, because erase destroys the Request. The list is in
    // order again before the one who waits hears of the reply.
    auto answer = request->answer;
    auto reply = std::move(request->reply);
    Requests().all.erase(request);
    answer.TrySet(std::move(reply));
}

std::list<Request>::iterator Start(std::string address, double timeout)
{
    auto& all = Requests().all;
    auto request = all.emplace(all.end());
    request->address = std::move(address);
    request->timeout = timeout;
    // Finish can't join too early: it is posted to the main thread, which has to leave Start first
    // and has stored the thread by then.
    request->thread = std::thread([request] {
        Send(*request);
        MainThread::Post([request] { Finish(request); });
    });
    return request;
}

} // namespace

Task<WebReply> Web::Get(std::string address, double timeout, std::stop_token token)
{
    if (token.stop_requested())
        throw OperationCancelled();
    if (auto path = FileAt(address)) {
        if (!IsLarge(*path))
            co_return ReadLocal(*path);
        auto reply = std::make_shared<WebReply>(); // is written even if nobody waits any more
        co_await WaitFor(Aside::Do([=] { *reply = ReadLocal(*path); }), token);
        co_return std::move(*reply);
    }
    auto request = Start(std::move(address), timeout);
    // A stop only raises the flag. The thread runs on until libcurl next asks IsAborted, and
    // Finish then clears up as usual.
    std::stop_callback abort(token, [aborted = request->aborted] { *aborted = true; });
    co_return co_await WaitFor(request->answer.GetTask(), token);
}

bool Web::IsPageOrMail(std::string_view address)
{
    auto begins = [&](std::string_view scheme) {
        return std::ranges::equal(address.substr(0, scheme.size()), scheme, {},
                                  [](char letter) { return letter >= 'A' && letter <= 'Z' ? letter + 32 : letter; });
    };
    return begins("https://") || begins("http://") || begins("mailto:");
}

std::optional<std::filesystem::path> Web::FileAt(const std::string& address)
{
    constexpr std::string_view local = "file://";
    if (address.starts_with(local))
        return address.substr(local.size());
    // Without a scheme the address is a path as it stands; nullopt means that it has to be
    // fetched.
    if (address.find("://") == std::string::npos)
        return address;
    return std::nullopt;
}

bool Web::IsReachable(const std::string& address)
{
    // What follows the scheme is cut at the first colon or slash: "localhost:8080/page" gives
    // "localhost". Without "://" the sum wraps round to 2 and the host means nothing, but FileAt
    // then answers yes before it is looked at.
    auto host = address.substr(std::min(address.find("://") + 3, address.size()));
    host = host.substr(0, host.find_first_of(":/"));
    return FileAt(address) || host == "localhost" || host.starts_with("127.") || IsDeviceOnline();
}

// Any running interface with an address, other than the machine's own loop.
bool Web::HasConnection()
{
    ifaddrs* all = nullptr;
    if (getifaddrs(&all))
        return false;
    bool found = false;
    for (auto each = all; each; each = each->ifa_next) {
        bool isUp = (each->ifa_flags & IFF_UP) && (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK);
        // An interface may come without an address, so the pointer is checked before the family is
        // read.
        auto family = each->ifa_addr ? each->ifa_addr->sa_family : AF_UNSPEC;
        found |= isUp && (family == AF_INET || family == AF_INET6);
    }
    freeifaddrs(all);
    return found;
}

} // namespace Corvanne
