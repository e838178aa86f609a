// An event is one line: its name and those of its parameters, whose values its constructor takes in the same order.
//
//     struct BuyEvent : Event<"buy", "source", "id"> { using Event::Event; };
//
// A value is a text unless the parameter says more: Param<int>("stage").
#pragma once

#include "Core/Base/Analytics/AnalyticsEvent.hpp"
#include "Engine/Container/Container.hpp"
#include "Utilities/EnumExtensions.hpp"

#include <map>
#include <optional>
#include <set>

namespace Corvanne::Core {

// The names of all events, each with those of its parameters.
using EventNames = std::map<std::string_view, std::set<std::string_view>>;
const EventNames& KnownEvents();

namespace Detail {

struct KnownEvent {
    KnownEvent(std::string_view name, std::initializer_list<std::string_view> params);
};

template <class T, std::size_t N>
struct EventParam {
    FixedText<N> Name;
    constexpr EventParam(FixedText<N> name) : Name(name) {}
    constexpr EventParam(const char (&name)[N]) : Name(name) {}

    // An optional value that isn't there leaves the parameter out.
    static void Add(AnalyticsParams& params, std::string_view name, T value)
    {
        if constexpr (std::same_as<T, std::string>)
            params.Set(name, std::move(value));
        else if constexpr (std::same_as<T, int>)
            params.Set(name, std::to_string(value));
        else if constexpr (Utilities::ListedEnum<T>)
            params.Set(name, Utilities::EnumExtensions::ToMemberNameSlow(value));
        else if (value)
            EventParam<typename T::value_type, N>::Add(params, name, std::move(*value));
    }
    using Value = T;
};
template <std::size_t N>
EventParam(const char (&)[N]) -> EventParam<std::string, N>;

} // namespace Detail

template <class T, std::size_t N>
constexpr Detail::EventParam<T, N> Param(const char (&name)[N])
{
    return name;
}

template <FixedText Id, Detail::EventParam... Parts>
class Event : public AnalyticsEvent {
public:
    explicit Event(typename decltype(Parts)::Value... values)
        : AnalyticsEvent(std::string(Id), Collect(std::move(values)...))
    {
    }

private:
    static AnalyticsParams Collect(typename decltype(Parts)::Value... values)
    {
        AnalyticsParams params;
        (Parts.Add(params, Parts.Name, std::move(values)), ...);
        return params;
    }
    // Naming it here makes every event known, even one that nobody sends yet.
    static inline const Detail::KnownEvent _known{Id, {Parts.Name...}};
    template <const Detail::KnownEvent&>
    struct Named;
    using IsKnown = Named<_known>;
};

} // namespace Corvanne::Core
