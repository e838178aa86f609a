#pragma once

#include "Engine/Container/Need.hpp"
#include "Game/Board/Input/BaseInputOperationController.hpp"

namespace Corvanne::Pimbrel {

class FeatObject;
class FeatsContainer;

// Picks obstacles for a booster: a tap picks one, another puts it back.
class FeatInputOperationController final : public BaseInputOperationController {
public:
    void OnEndPressing(const FeatObject& feat);

private:
    Need<FeatsContainer> _feats{this};
};

} // namespace Corvanne::Pimbrel
