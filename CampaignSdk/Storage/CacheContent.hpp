#pragma once

#include <map>
#include <memory>
#include <string>

namespace Corvanne::Orbisk {

// Loaded content by its key. Whoever takes it shares it with the others, and it goes with the last of them. What nobody
// has taken yet is kept.
template <class T>
class CacheContent {
public:
    void Store(const std::string& key, std::shared_ptr<const T> content) { _contents[key] = {content, content}; }

    // Null if there is none.
    std::shared_ptr<const T> Take(const std::string& key)
    {
        auto found = _contents.find(key);
        if (found == _contents.end())
            return nullptr;
        auto content = found->second.content.lock();
        found->second.untaken = nullptr;
        if (!content)
            _contents.erase(found);
        return content;
    }
    bool Contains(const std::string& key) const
    {
        auto found = _contents.find(key);
        return found != _contents.end() && !found->second.content.expired();
    }

private:
    struct Entry {
        std::weak_ptr<const T> content;
        std::shared_ptr<const T> untaken;
    };
    std::map<std::string, Entry> _contents;
};

} // namespace Corvanne::Orbisk
