#include "Engine/Web.hpp"

#include "Engine/Flows/Waits.hpp"

#include <atomic>
#include <curl/curl.h>
#include <fstream>
#include <iterator>
#include <list>
#include <memory>
#include <thread>

namespace Corvanne {

namespace {

constexpr std::size_t LargestContent = 256 << 20;

struct Request {
    std::string address;
    double timeout = 0;
    std::shared_ptr<std::atomic<bool>> aborted = std::make_shared<std::atomic<bool>>(false);
    WebReply reply;
    CompletionSource<WebReply> answer;
    std::thread thread;
};

// Owns the requests under way. The program's end waits for their threads, which see that they are aborted.
struct RequestList {
    std::list<Request> all;
    RequestList() { curl_global_init(CURL_GLOBAL_DEFAULT); }
    ~RequestList()
    {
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
    curl_easy_setopt(curl.get(), CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeout * 1000));
    curl_easy_setopt(curl.get(), CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl.get(), CURLOPT_ERRORBUFFER, error);
    curl_easy_setopt(curl.get(), CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(curl.get(), CURLOPT_WRITEDATA, &request.reply.content);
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
    request->thread = std::thread([request] {
        Send(*request);
        MainThread::Post([request] { Finish(request); });
    });
    return request;
}

WebReply ReadLocal(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    std::string content{std::istreambuf_iterator<char>(file), {}};
    if (!file.is_open() || file.bad())
        return {WebResult::ProtocolError, 404, {}, "There is no file " + path};
    return {WebResult::Success, 200, std::move(content)};
}

} // namespace

Task<WebReply> Web::Get(std::string address, double timeout, std::stop_token token)
{
    if (token.stop_requested())
        throw OperationCancelled();
    constexpr std::string_view local = "file://";
    if (address.starts_with(local))
        co_return ReadLocal(address.substr(local.size()));
    if (address.find("://") == std::string::npos)
        co_return ReadLocal(address);
    auto request = Start(std::move(address), timeout);
    std::stop_callback abort(token, [aborted = request->aborted] { *aborted = true; });
    co_return co_await WaitFor(request->answer.GetTask(), token);
}

} // namespace Corvanne
