/*
 * Gets sprites and asset bundles by address, from memory, then from a folder on disk, then from
 * the web. Load tries these in turn and lets callers who want the same address share one running
 * Download through _downloads. A finished download is parsed, saved and put in the cache before
 * those who wait see it. File names on disk are the last piece of the address, so Load checks that
 * piece before anything touches the folder. Most failures become a result code and a line in the
 * log.
 */
#include "Runtime/Manager/Internal/Storage/RemoteStorage.hpp"

#include "Engine/Flows/Aside.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/Sprite.hpp"
#include "Engine/Time.hpp"
#include "Engine/Web.hpp"
#include "Runtime/Creatives/AssetBundle.hpp"
#include "Runtime/Manager/Internal/Local/LocalServer.hpp"
#include "Runtime/Utils/OrbiskLogger.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Orbisk {

namespace fs = std::filesystem;
using Utilities::SafeFile;

namespace {

constexpr double RequestTimeout = 60, LongestWait = 600; // seconds
// Counted from a file's last write time, which LoadFromDisk renews at each use.
constexpr std::chrono::days UnusedFor(7);
constexpr std::string_view Unfinished = ".tmp";

// Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole text is the name.
std::string FileName(const std::string& url) { return url.substr(url.rfind('/') + 1); }

// An address may end in anything, also in what leads out of the folder.
bool IsFileName(const std::string& name)
{
    // Leaves room for the suffix that SaveToDisk appends: where NAME_MAX is 255, a name may have
    // 251 characters.
    return !name.empty() && name != "." && name != ".." && name.size() + Unfinished.size() <= NAME_MAX &&
           name.find('\0') == std::string::npos;
}

void LogError(std::string_view message, const std::string& url)
{
    OrbiskLogger::Get(LoggingScope::Storage).LogError(fmt::format("{}\n{}: {}", message, FileName(url), url));
}

StorageResultCode CodeOf(WebResult result)
{
    switch (result) {
    case WebResult::Success:
        return StorageResultCode::Success;
    case WebResult::ConnectionError:
        return StorageResultCode::ConnectionError;
    case WebResult::ProtocolError:
        return StorageResultCode::ProtocolError;
    case WebResult::DataProcessingError:
        return StorageResultCode::DataProcessingError;
    }
    return StorageResultCode::UnknownError;
}

Task<WebReply> Request(std::string url)
{
    // The local server's delay and refusal apply here, before the web is asked; a refused file
    // never gets that far.
    auto server = LocalServer::DownloadOf(FileName(url));
    co_await Delay(server.Delay, {}, DelayKind::Unscaled);
    if (server.IsRefused)
        co_return WebReply{WebResult::ProtocolError, 403, {}, "The server refuses it"};
    co_return co_await Web::Get(std::move(url), RequestTimeout);
}

} // namespace

template <class T>
RemoteStorage<T>::RemoteStorage(fs::path rootPath) : _rootPath(std::move(rootPath))
{
    ClearCache();
}

// A folder that can't be cleaned is no reason not to start.
template <class T>
void RemoteStorage<T>::ClearCache() const
{
    std::error_code ignored;
    auto oldest = fs::file_time_type::clock::now() - UnusedFor;
    for (auto& file : fs::directory_iterator(_rootPath, ignored))
        if (file.is_regular_file(ignored) && file.last_write_time(ignored) < oldest)
            fs::remove(file.path(), ignored);
}

template <class T>
bool RemoteStorage<T>::IsCached(const std::string& url) const
{
    std::error_code ignored;
    // An address of a file on this computer is looked up where it lies, any other in the storage
    // folder.
    return _cache.Contains(url) ||
           (IsFileName(FileName(url)) && fs::exists(Web::FileAt(url).value_or(_rootPath / FileName(url)), ignored));
}

template <class T>
Task<ContentHandle<T>> RemoteStorage<T>::Load(std::string url, double timeout, std::stop_token token)
{
    if (!IsFileName(FileName(url))) {
        LogError("The address doesn't end in a file's name", url);
        co_return ContentHandle<T>{StorageResultCode::InvalidAssetError};
    }
    if (auto content = TakeFromCacheOrDisk(url))
        co_return ContentHandle<T>{StorageResultCode::Success, content};
    // Asked only after cache and disk, so stored content can be had without a connection.
    if (!Web::IsReachable(url))
        co_return ContentHandle<T>{StorageResultCode::ConnectionError};

    auto download = _downloads.contains(url) ? _downloads[url] : Download(url);
    // A download that ended without waiting has already erased its entry; storing it now would
    // leave a finished task in _downloads, and later calls would get its old result.
    if (!download.IsFinished())
        _downloads[url] = download;
    auto end = Time::Now() + (timeout > 0 ? timeout : LongestWait);
    // Timeout and cancelling end only this caller's wait. The download gets no token and runs on
    // for others.
    co_await TryWaitUntil([&] { return download.IsFinished() || Time::Now() >= end; }, token);
    if (!download.IsFinished())
        co_return ContentHandle<T>{token.stop_requested() ? StorageResultCode::Canceled : StorageResultCode::Timeout};
    _cache.Take(url);
    co_return download.Get(); // holds the content for all who wait, whatever the first of them does with it
}

template <class T>
std::shared_ptr<const T> RemoteStorage<T>::TakeFromCacheOrDisk(const std::string& url)
{
    if (auto content = _cache.Take(url))
        return content;
    auto content = LoadFromDisk(url);
    if (content)
        _cache.Store(url, content);
    // Content from disk is taken out of the cache just like a hit. If nothing was stored, Load
    // goes on to the web.
    return _cache.Take(url);
}

// Files of this computer are read where they lie, so that an edited one shows at once. A download that can't be used is
// deleted, so that it is made anew.
template <class T>
std::shared_ptr<const T> RemoteStorage<T>::LoadFromDisk(const std::string& url) const
{
    if (Web::FileAt(url))
        return nullptr;
    auto path = _rootPath / FileName(url);
    std::error_code ignored;
    try {
        auto bytes = SafeFile::Read(path);
        // A missing file is an ordinary miss: nothing to log or delete.
        if (!bytes)
            return nullptr;
        auto content = std::make_shared<const T>(T::FromBytes(std::move(*bytes), path.string()));
        // Marks the file as used, so that ClearCache spares it for another seven days.
        fs::last_write_time(path, fs::file_time_type::clock::now(), ignored);
        return content;
    } catch (...) {
        LogError("Failed to load from disk. See details below", url);
        OrbiskLogger::Get(LoggingScope::Storage).LogException(std::current_exception());
        fs::remove(path, ignored);
        return nullptr;
    }
}

template <class T>
Task<ContentHandle<T>> RemoteStorage<T>::Download(std::string url)
{
    // Erases the entry when this coroutine ends, on whichever path, so that a failed download can
    // be tried again.
    Subscription entry([this, url] { _downloads.erase(url); });
    auto reply = co_await Request(url);
    if (!reply.IsSuccess()) {
        LogError("Can't download content. Error " + reply.error, url);
        co_return ContentHandle<T>{CodeOf(reply.result)};
    }
    ContentHandle<T> loaded{StorageResultCode::Success};
    try {
        // Parsed before saving, so that bytes which can't be used don't reach the disk. The reply
        // keeps its content until it's moved below.
        loaded.Value = std::make_shared<const T>(T::FromBytes(reply.content, url));
    } catch (const std::exception& problem) {
        LogError(fmt::format("Can't use content. {}", problem.what()), url);
        co_return ContentHandle<T>{StorageResultCode::InvalidAssetError};
    }
    if (!Web::FileAt(url))
        co_await SaveToDisk(url, std::move(reply.content));
    _cache.Store(url, loaded.Value);
    co_return loaded;
}

// Without the file it will be loaded again one day; that is all.
template <class T>
Task<> RemoteStorage<T>::SaveToDisk(std::string url, std::string content) const
{
    auto path = _rootPath / FileName(url);
    try {
        // The lambda owns its path and content, so it doesn't lean on this coroutine's variables.
        // The third argument is the unfinished file's name.
        co_await Aside::Do([path, content = std::move(content)] {
            SafeFile::Write(path, content, path.string() + std::string(Unfinished));
        });
    } catch (...) {
        LogError("Failed to save on disk at " + path.string(), url);
        OrbiskLogger::Get(LoggingScope::Storage).LogException(std::current_exception());
    }
}

// The member bodies stand in this file, so another content type needs its own line here or it
// won't link.
template class RemoteStorage<Sprite>;
template class RemoteStorage<AssetBundle>;

} // namespace Corvanne::Orbisk
