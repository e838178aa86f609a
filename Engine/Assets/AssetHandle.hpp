#pragma once

#include "Engine/Assets/Assets.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Log.hpp"

#include <map>
#include <memory>
#include <string>

namespace Corvanne {

// How a kind of asset is made from its file. A class says it with `static std::shared_ptr<T> LoadAsset(path)`.
template <class T>
std::shared_ptr<const T> LoadAsset(std::string_view path)
{
    if constexpr (std::is_same_v<T, std::string>)
        return std::make_shared<std::string>(Assets::Text(path));
    else if constexpr (std::is_same_v<T, Utilities::Json>)
        return std::make_shared<Utilities::Json>(Assets::Json(path));
    else
        return T::LoadAsset(path);
}

// A loaded asset, or the reason why there is none. All files are at hand, so loading ends inside the call. Handles of
// the same path share one asset, which is freed when the last of them lets it go.
template <class T>
class AssetHandle {
public:
    AssetHandle() = default; // of nothing

    // Never throws for a missing or broken file: the handle then holds the failure.
    static AssetHandle Load(std::string_view path)
    {
        static std::map<std::string, std::weak_ptr<const Entry>, std::less<>> loaded;
        auto known = loaded.find(path);
        if (known != loaded.end())
            if (auto entry = known->second.lock())
                return AssetHandle(std::move(entry));
        auto entry = std::make_shared<Entry>();
        entry->path = path;
        try {
            entry->asset = LoadAsset<T>(path);
            loaded.insert_or_assign(entry->path, entry);
        } catch (...) {
            entry->failure = std::current_exception();
        }
        return AssetHandle(std::move(entry));
    }

    // False for a handle of nothing and after Release.
    bool IsValid() const { return _entry != nullptr; }
    TaskStatus Status() const
    {
        return !_entry ? TaskStatus::Pending : _entry->asset ? TaskStatus::Succeeded : TaskStatus::Faulted;
    }
    float Progress() const { return IsValid() ? 1.f : 0.f; }
    std::string Path() const { return _entry ? _entry->path : std::string(); }
    std::string Error() const { return _entry && _entry->failure ? Describe(_entry->failure) : std::string(); }

    // The asset, or null.
    const T* Get() const { return _entry ? _entry->asset.get() : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    const T* operator->() const { return Get(); }
    const T& operator*() const { return *Get(); }
    // For those who need the asset longer than this handle, such as another thread.
    std::shared_ptr<const T> Share() const { return _entry ? _entry->asset : nullptr; }
    // The asset; throws what loading it threw.
    const T& Result() const
    {
        if (!_entry)
            throw std::logic_error("This handle holds no asset");
        if (_entry->failure)
            std::rethrow_exception(_entry->failure);
        return *_entry->asset;
    }

    // For code that awaits its assets; throws what loading threw.
    Task<> Wait() const
    {
        CompletionSource<> end;
        _entry && _entry->failure ? end.TryFail(_entry->failure) : end.TrySet();
        return end.GetTask();
    }
    void Release() { _entry.reset(); }

    bool operator==(const AssetHandle&) const = default;

private:
    struct Entry {
        std::string path;
        std::shared_ptr<const T> asset;
        std::exception_ptr failure;
    };
    explicit AssetHandle(std::shared_ptr<const Entry> entry) : _entry(std::move(entry)) {}

    std::shared_ptr<const Entry> _entry;
};

} // namespace Corvanne

namespace Corvanne::Utilities {

// In scene data an asset is its path.
template <class T>
struct JsonValue<AssetHandle<T>> {
    static void Read(const Json& json, AssetHandle<T>& value, JsonReader& reader)
    {
        if (json.is_null() || json == "")
            return value.Release();
        if (!json.is_string())
            reader.FailExpected("the path of an asset", json);
        auto loaded = AssetHandle<T>::Load(json.template get_ref<const std::string&>());
        if (!loaded)
            reader.Fail(loaded.Error());
        value = std::move(loaded);
    }
    static Json Write(const AssetHandle<T>& value, JsonWriter&)
    {
        return value.IsValid() ? Json(value.Path()) : Json(nullptr);
    }
};

} // namespace Corvanne::Utilities
