#pragma once

#include "Engine/Observables/Property.hpp"
#include "Utilities/Json.hpp"

#include <functional>

namespace Corvanne {

// The value of a control. Whoever assigns a different one tells all subscribers; SetSilently only changes what the
// control shows. The control corrects every value before anyone hears of it: a slider keeps it within its limits.
template <class T>
class ControlValue : public Property<T> {
public:
    using Property<T>::Property;

    void Set(T value) { Assign(std::move(value), true); }
    ControlValue& operator=(T value)
    {
        Set(std::move(value));
        return *this;
    }
    void SetSilently(T value) { Assign(std::move(value), false); }

    // For the control: its rule for values, and what it does when there is a new one.
    void Bind(std::function<T(T)> correct, std::function<void(bool silently)> show)
    {
        _correct = std::move(correct);
        _show = std::move(show);
    }

private:
    void Assign(T value, bool notify)
    {
        if (_correct)
            value = _correct(std::move(value));
        if (Detail::SameValue(value, this->Value()))
            return;
        Property<T>::SetSilently(std::move(value));
        if (_show)
            _show(!notify);
        if (notify)
            this->Notify();
    }

    std::function<T(T)> _correct;
    std::function<void(bool)> _show;
};

} // namespace Corvanne

namespace Corvanne::Utilities {

// Scene data sets it as a plain value, before anyone listens.
template <class T>
struct JsonValue<ControlValue<T>> {
    static void Read(const Json& json, ControlValue<T>& value, JsonReader& reader)
    {
        T read = value.Value();
        reader.Read(json, read);
        value.SetSilently(std::move(read));
    }
    static Json Write(const ControlValue<T>& value, JsonWriter& writer) { return writer.Write(value.Value()); }
};

} // namespace Corvanne::Utilities
