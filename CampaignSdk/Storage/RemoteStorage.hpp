#pragma once

#include "CampaignSdk/Storage/CacheContent.hpp"
#include "CampaignSdk/Types/ContentHandle.hpp"
#include "Engine/Flows/Task.hpp"

#include <filesystem>
#include <map>
#include <string>
#include <string_view>

namespace Corvanne::Orbisk {

// Downloads of one kind, each made once, however many wait for it, and kept on the disk until nobody has used it for a
// week. T is a Sprite or an AssetBundle. Files are known by the last part of their address.
template <class T>
class RemoteStorage final : public Object {
public:
    explicit RemoteStorage(std::filesystem::path rootPath);

    // Never throws. Whoever stops waiting, by time-out or token, does not stop the download.
    Task<ContentHandle<T>> Load(std::string url, double timeout, std::stop_token token);
    bool IsCached(const std::string& url) const;

private:
    void ClearCache() const;
    // From the disk, else from the server.
    Task<ContentHandle<T>> Fetch(std::string url);
    Task<std::shared_ptr<const T>> LoadFromDisk(std::string url) const;
    Task<ContentHandle<T>> Download(std::string url) const;
    Task<> SaveToDisk(std::string url, std::string content) const;

    std::filesystem::path _rootPath;
    CacheContent<T> _cache;                                 // by address
    std::map<std::string, Task<ContentHandle<T>>> _fetches; // that are under way
};

} // namespace Corvanne::Orbisk
