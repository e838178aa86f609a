#pragma once

#include "Utilities/NamedValues.hpp"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Corvanne::Core {

// Texts by name, in the order in which they were added.
class AnalyticsParams {
public:
    AnalyticsParams() = default;
    AnalyticsParams(std::initializer_list<std::pair<std::string, std::string>> entries) : _entries(entries) {}

    // Replaces what stood under the name.
    void Set(std::string_view name, std::string value);
    void Remove(std::string_view name);
    const std::string* Find(std::string_view name) const;
    bool IsEmpty() const { return _entries.empty(); }
    Utilities::NamedValues ToValues() const;
    std::string ToText() const; // a line for each
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    bool operator==(const AnalyticsParams&) const = default;

private:
    std::vector<std::pair<std::string, std::string>> _entries;
};

// Something that happened in the game and is worth knowing later. Every kind of event is a class of its own that gives
// its name and turns its constructor's arguments into texts; outside services know both, so they never change.
class AnalyticsEvent {
public:
    virtual ~AnalyticsEvent() = default;

    const std::string& Name() const { return _name; }
    // Whether one player sends it only once.
    bool IsUnique() const { return _isUnique; }
    const AnalyticsParams& Params() const { return _params; }
    void AddParam(std::string_view name, std::string value) { _params.Set(name, std::move(value)); }
    // Several lines, for the log.
    std::string ToText() const;

protected:
    explicit AnalyticsEvent(std::string name, AnalyticsParams params = {}, bool isUnique = false)
        : _name(std::move(name)), _params(std::move(params)), _isUnique(isUnique)
    {
    }

private:
    std::string _name;
    AnalyticsParams _params;
    bool _isUnique;
};

// One class for many names, such as "level_7".
class AnalyticsEventWithIndex : public AnalyticsEvent {
public:
    const int Index;

protected:
    AnalyticsEventWithIndex(const std::string& name, int index)
        : AnalyticsEvent(name + "_" + std::to_string(index)), Index(index)
    {
    }
};

} // namespace Corvanne::Core
