/*
 * Looks for content in memory, then in the download folder, then on the web. Load answers from the
 * cache or joins the Fetch that runs for the same address, and merely waits for it; Fetch does the
 * work through LoadFromDisk and Download and stores a success in the cache. The running fetches
 * are kept in _fetches, so that callers who come meanwhile share one download.
 */
#include "CampaignSdk/Storage/RemoteStorage.hpp"

#include "CampaignSdk/Creatives/AssetBundle.hpp"
#include "CampaignSdk/LocalServer/LocalServer.hpp"
#include "CampaignSdk/Utils/OrbiskLogger.hpp"
#include "Engine/Flows/Aside.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/PictureSource.hpp"
#include "Engine/Screen.hpp"
#include "Engine/Time.hpp"
#include "Engine/Web.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Orbisk {

namespace fs = std::filesystem;
using Utilities::SafeFile;

namespace {

constexpr double RequestTimeout = 60, LongestDownload = 600; // seconds
constexpr std::chrono::days UnusedFor(7);
constexpr std::string_view Unfinished = ".tmp";

std::string FileName(const std::string& url) { return url.substr(url.rfind('/') + 1); }

// An address may end in anything, even in what leads out of the folder.
bool IsFileName(const std::string& name)
{
    // Leaves room for the ending of the unfinished file: where NAME_MAX is 255, a name may have
    // 251 bytes.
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

// A large picture would hold up several frames: another thread reads it.
template <class T>
Task<std::shared_ptr<const T>> Decode(std::string bytes, std::string name)
{
    // Only the picture source is built on the other thread; the Sprite is made from it after the
    // wait. The outer shared_ptr is the slot through which the result comes back. Bundles are read
    // in place.
    if constexpr (std::is_same_v<T, Sprite>) {
        auto source = std::make_shared<std::shared_ptr<const PictureSource>>();
        co_await Aside::Do([=, bytes = std::move(bytes), screen = Screen::Size()]() mutable {
            *source = std::make_shared<PictureSource>(name, std::move(bytes), screen);
        });
        co_return std::make_shared<const Sprite>(Sprite::FromSource(*source));
    } else {
        co_return std::make_shared<const T>(T::FromBytes(bytes, name));
    }
}

Task<WebReply> Request(std::string url)
{
    // The local server can slow a download down or refuse it. A refusal looks like a 403 reply to
    // the caller, and no request is sent.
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

// A folder that can't be cleaned must not keep the game from starting.
template <class T>
void RemoteStorage<T>::ClearCache() const
{
    std::error_code ignored;
    // The write time stands for the last use, because LoadFromDisk renews it. A file read six days
    // ago stays, one untouched for eight days goes.
    auto oldest = fs::file_time_type::clock::now() - UnusedFor;
    for (auto& file : fs::directory_iterator(_rootPath, ignored))
        if (file.is_regular_file(ignored) && file.last_write_time(ignored) < oldest)
            fs::remove(file.path(), ignored);
}

template <class T>
bool RemoteStorage<T>::IsCached(const std::string& url) const
{
    std::error_code ignored;
    // Files of this computer are looked for at their own place, as they are never saved in the
    // download folder.
    return _cache.Contains(url) ||
           (IsFileName(FileName(url)) && fs::exists(Web::FileAt(url).value_or(_rootPath / FileName(url)), ignored));
}

template <class T>
Task<ContentHandle<T>> RemoteStorage<T>::Load(std::string url, double timeout, std::stop_token token)
{
    // Comes before anything builds a path from the name.
    if (!IsFileName(FileName(url))) {
        LogError("The address doesn't end in a file's name", url);
        co_return ContentHandle<T>{StorageResultCode::InvalidAssetError};
    }
    if (auto content = _cache.Take(url))
        co_return ContentHandle<T>{StorageResultCode::Success, content};

    auto fetching = _fetches.contains(url) ? _fetches[url] : Fetch(url);
    // A fetch that finished at once has already removed its entry; adding it now would leave it
    // there, and later calls would get its old result.
    if (!fetching.IsFinished())
        _fetches[url] = fetching;
    // The limit is for this caller's wait alone: 5 gives up after five seconds, 0 or less after
    // 600. The fetch gets neither the limit nor the token, so it runs on and a later Load can use
    // its result.
    auto end = Time::Now() + (timeout > 0 ? timeout : LongestDownload);
    co_await TryWaitUntil([&] { return fetching.IsFinished() || Time::Now() >= end; }, token);
    if (!fetching.IsFinished())
        co_return ContentHandle<T>{token.stop_requested() ? StorageResultCode::Canceled : StorageResultCode::Timeout};
    // The result is ignored on purpose: taking it makes the cache let go of the content, which
    // would otherwise stay in memory after its last user. If all who waited gave up, nobody takes
    // it and it is kept for the next Load.
    _cache.Take(url);
    co_return fetching.Get(); // holds the content for all who wait, whatever the first of them does with it
}

template <class T>
Task<ContentHandle<T>> RemoteStorage<T>::Fetch(std::string url)
{
    // Removes the entry when the coroutine ends, by an exception too, so that a failed address can
    // be fetched again.
    Subscription entry([this, url] { _fetches.erase(url); });
    ContentHandle<T> loaded{StorageResultCode::Success, co_await LoadFromDisk(url)};
    // Null from the disk is no error, only a reason to download.
    if (!loaded.Value)
        loaded = co_await Download(url);
    if (loaded.Value)
        _cache.Store(url, loaded.Value);
    co_return loaded;
}

// Files of this computer are read where they lie, so that an edited one shows at once. A download that can't be used is
// deleted, so that it is made anew.
template <class T>
Task<std::shared_ptr<const T>> RemoteStorage<T>::LoadFromDisk(std::string url) const
{
    auto path = _rootPath / FileName(url);
    std::error_code ignored;
    try {
        auto bytes = Web::FileAt(url) ? std::nullopt : SafeFile::Read(path);
        if (!bytes)
            co_return nullptr;
        auto content = co_await Decode<T>(std::move(*bytes), path.string());
        // Starts the seven days of ClearCache anew.
        fs::last_write_time(path, fs::file_time_type::clock::now(), ignored);
        co_return content;
    } catch (...) {
        LogError("Failed to load from disk. See details below", url);
        OrbiskLogger::Get(LoggingScope::Storage).LogException(std::current_exception());
        fs::remove(path, ignored);
        co_return nullptr;
    }
}

template <class T>
Task<ContentHandle<T>> RemoteStorage<T>::Download(std::string url) const
{
    // Fails at once instead of waiting up to RequestTimeout for a reply.
    if (!Web::IsReachable(url))
        co_return ContentHandle<T>{StorageResultCode::ConnectionError};
    auto reply = co_await Request(url);
    if (!reply.IsSuccess()) {
        LogError("Can't download content. Error " + reply.error, url);
        co_return ContentHandle<T>{CodeOf(reply.result)};
    }
    try {
        // Decoded before it is saved, so that content which can't be used never reaches the disk.
        // Decode gets a copy of the bytes, since SaveToDisk needs them afterwards.
        ContentHandle<T> loaded{StorageResultCode::Success, co_await Decode<T>(reply.content, url)};
        // SaveToDisk catches its own errors; a full disk therefore doesn't cost the caller the
        // loaded content.
        if (!Web::FileAt(url))
            co_await SaveToDisk(url, std::move(reply.content));
        co_return loaded;
    } catch (const std::exception& problem) {
        LogError(fmt::format("Can't use content. {}", problem.what()), url);
        co_return ContentHandle<T>{StorageResultCode::InvalidAssetError};
    }
}

// Without the file it will be loaded again one day; that is all.
template <class T>
Task<> RemoteStorage<T>::SaveToDisk(std::string url, std::string content) const
{
    auto path = _rootPath / FileName(url);
    try {
        co_await Aside::Do([path, content = std::move(content)] {
            SafeFile::Write(path, content, path.string() + std::string(Unfinished));
        });
    } catch (...) {
        LogError("Failed to save on disk at " + path.string(), url);
        OrbiskLogger::Get(LoggingScope::Storage).LogException(std::current_exception());
    }
}

// The templates are defined in this file, so each type in use has to be named here, or it won't
// link.
template class RemoteStorage<Sprite>;
template class RemoteStorage<AssetBundle>;

} // namespace Corvanne::Orbisk
