#pragma once

#include "CampaignSdk/Types/IFeatures.hpp"

#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <variant>

namespace Corvanne::Orbisk {

class TaskScheduler;

// The features that the plug-in knows: what its back end has sent, and behind that what the game was shipped with.
class NativeFeaturesProvider final : public IFeatures, public std::enable_shared_from_this<NativeFeaturesProvider> {
public:
    // Takes both as JSON objects. From now on updates are taken over.
    void Setup(std::shared_ptr<TaskScheduler> scheduler, const std::string& defaults, const std::string& current);
    // From any thread; the values change on the main one.
    void UpdateCurrentFeatures(std::string current);

    const CrossThreadEvent<>& OnUpdate() const override { return _onUpdate; }
    bool IsCurrentFeaturesParsed() const override { return _isCurrentFeaturesParsed; }
    bool TryGetBool(std::string_view name, bool& value) const override { return TryGet(name, value); }
    bool TryGetNumber(std::string_view name, double& value) const override { return TryGet(name, value); }
    bool TryGetString(std::string_view name, std::string& value) const override { return TryGet(name, value); }

private:
    using Layer = std::map<std::string, std::variant<bool, double, std::string>, std::less<>>;

    // None if the text can't be read.
    static std::optional<Layer> Parse(const std::string& json);
    // Answers whether there are any now. After an unreadable text the values stay.
    bool TakeOver(const std::string& current);
    template <class T>
    bool TryGet(std::string_view name, T& value) const
    {
        for (auto layer : {&_current, &_default}) {
            auto found = layer->find(name);
            if (auto known = found == layer->end() ? nullptr : std::get_if<T>(&found->second)) {
                value = *known;
                return true;
            }
        }
        value = {};
        return false;
    }

    Layer _default, _current;
    bool _isCurrentFeaturesParsed = false;
    CrossThreadEvent<> _onUpdate;
    std::mutex _mutex; // guards the scheduler
    std::shared_ptr<TaskScheduler> _scheduler;
};

} // namespace Corvanne::Orbisk
