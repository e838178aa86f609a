#pragma once

#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

// The record of the modules played since the start. The application object writes it, everybody else sees
// IModuleHistory.
class ModuleHistory final : public Object, public IModuleHistory {
public:
    static constexpr std::string_view AverageTimeKey = "Average Time";
    static constexpr std::size_t SceneLoadingTimeEntriesCount = 4;
    static constexpr std::size_t GeneralLoadingTimeEntriesCount = 10;

    const Subject<Container&>& OnModuleLoaded() const override { return _moduleLoaded; }
    const Subject<Container&>& OnModuleUnloaded() const override { return _moduleUnloaded; }
    void SendModuleLoaded(Container& module) { _moduleLoaded.Publish(module); }
    void SendModuleUnloaded(Container& module)
    {
        _module = nullptr;
        _moduleUnloaded.Publish(module);
    }

    Container* Module() const override { return _module; }
    void SetModule(Container& module) { _module = &module; }

    Camera* BaseCamera() const override { return _baseCamera; }
    void SetBaseCamera(Camera* camera) { _baseCamera = camera; }

    // Keeps the latest times, in seconds, of each scene and of all together.
    void ReportLoadingTime(const std::string& scene, float elapsed);
    // What the next load of a scene should take; without a name, of any scene. The largest float when nothing is known.
    float GetAverageLoadingTime(const std::string& scene) const;
    std::vector<std::pair<std::string, float>> GetAverageLoadingTimes() const override;

    void BlurCullingLayerIgnore(int layerMask) { _blurIgnoreLayers |= layerMask; }
    void BlurCullingLayerIgnore(std::string_view layer) { BlurCullingLayerIgnore(MaskOf(layer)); }
    void BlurCullingLayerAllow(int layerMask) { _blurIgnoreLayers &= ~layerMask; }
    void BlurCullingLayerAllow(std::string_view layer) { BlurCullingLayerAllow(MaskOf(layer)); }
    bool IsBlurIgnoreLayerCulling(int layerMask) const override { return (layerMask & _blurIgnoreLayers) > 0; }
    bool IsBlurIgnoreLayerCulling(std::string_view layer) const override
    {
        return IsBlurIgnoreLayerCulling(MaskOf(layer));
    }

private:
    static int MaskOf(std::string_view layer);

    Subject<Container&> _moduleLoaded;
    Subject<Container&> _moduleUnloaded;
    Container* _module = nullptr;
    Camera* _baseCamera = nullptr;
    int _blurIgnoreLayers = 0;
    Need<CommonProfile> _profile{this};
};

} // namespace Corvanne::Core
