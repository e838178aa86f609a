#pragma once

#include "Scripts/Session/Input/BaseInputOperationController.hpp"

namespace Corvanne::Pimbrel {

class FeatObject;
class FeatsContainer;

// Picks obstacles for a booster: a tap picks one, another puts it back.
class FeatInputOperationController final : public BaseInputOperationController {
public:
    void Construct(FeatsContainer& feats) { _feats = &feats; }
    void OnEndPressing(const FeatObject& feat);

private:
    FeatsContainer* _feats = nullptr;
};

} // namespace Corvanne::Pimbrel
