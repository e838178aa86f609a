#pragma once

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

enum class CanvasType { Popup, Screen };
constexpr auto EnumTable(CanvasType) { return Utilities::OwnNames<CanvasType>(); }

// Gives the canvas beside it the reference resolution that the configuration has for phones or tablets.
class CanvasRefResolutionApplier final : public Component {
public:
    void Construct() override;
    static void Describe(MemberTable& table);

private:
    Task<> ApplyWhenLoaded(Task<> loaded);

    CanvasType _type = CanvasType::Popup;
    Need<CommonConfig> _commonConfig{this};
    Need<ConfigService> _configService{this};
};

} // namespace Corvanne::Core
