/*
 * Keeps feature values in two layers, the defaults and the current ones, both parsed from JSON.
 * Setup fills them directly. Later updates are queued on the scheduler, which parses and replaces
 * there, and the update event fires only if the new text held at least one feature.
 */
#include "CampaignSdk/Internal/NativeFeaturesProvider.hpp"

#include "CampaignSdk/Internal/TaskScheduler.hpp"
#include "CampaignSdk/Utils/JsonFacade.hpp"
#include "CampaignSdk/Utils/OrbiskLogger.hpp"

namespace Corvanne::Orbisk {

void NativeFeaturesProvider::Setup(std::shared_ptr<TaskScheduler> scheduler, const std::string& defaults,
                                   const std::string& current)
{
    _default = Parse(defaults).value_or(Layer());
    TakeOver(current);
    // The scheduler is stored last. Until then UpdateCurrentFeatures drops its text, so no queued
    // update meets half-filled layers.
    std::lock_guard lock(_mutex);
    _scheduler = std::move(scheduler);
}

void NativeFeaturesProvider::UpdateCurrentFeatures(std::string current)
{
    std::lock_guard lock(_mutex);
    if (!_scheduler)
        return;
    // The weak reference lets a queued update do nothing once the provider is gone, instead of
    // keeping it alive.
    _scheduler->Enqueue(
        [weak = weak_from_this(), current = std::move(current)] {
            auto self = weak.lock();
            if (self && self->TakeOver(current))
                self->_onUpdate();
        },
        "[OnUpdate]");
}

bool NativeFeaturesProvider::TakeOver(const std::string& current)
{
    auto layer = Parse(current);
    if (!layer)
        return false;
    // An empty object still replaces the old values, but raises no event and leaves the parsed
    // flag alone.
    _current = std::move(*layer);
    if (_current.empty())
        return false;
    _isCurrentFeaturesParsed = true;
    return true;
}

std::optional<NativeFeaturesProvider::Layer> NativeFeaturesProvider::Parse(const std::string& text)
{
    Layer layer;
    if (JsonFacade::IsNullOrEmpty(text))
        return layer;
    try {
        auto json = Utilities::ParseJson(text, "The features");
        if (!json.is_object())
            throw Utilities::JsonError("The features: expected an object");
        // Whole numbers become doubles, so 3 is found by TryGetNumber as 3.0. Arrays, objects and
        // nulls are kept as JSON text for TryGetString.
        for (auto& [name, value] : json.items()) {
            if (value.is_boolean())
                layer[name] = value.get<bool>();
            else if (value.is_number())
                layer[name] = value.get<double>();
            else
                layer[name] = value.is_string() ? value.get<std::string>() : Utilities::JsonText(value);
        }
        return layer;
    } catch (const Utilities::JsonError&) {
        auto& logger = OrbiskLogger::Get(LoggingScope::Features);
        logger.LogError("Can't parse json with features to Dictionary<string, object>. See error below\n" + text);
        logger.LogException(std::current_exception());
        return std::nullopt;
    }
}

} // namespace Corvanne::Orbisk
