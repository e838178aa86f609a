#pragma once

#include "Core/App/Wallet/Wallet.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Pimbrel {

// The counter of plates on the HUD, to which bought plates fly. While they are on their way it lags behind what the
// player owns, and the boxes on the board show what it shows.
class AdditionalBoxRefillTarget final : public Component {
public:
    const Subject<int>& OnUpdateCurrentCount() const
    {
        return _onUpdateCurrentCount;
    } // also when the count is the same as before

    // Nothing is ever under way yet, so it shows what the player owns.
    void Construct() override;
    int CurrentCount() const { return _currentCount; }
    void UpdateCurrentCount(int count);

    static void Describe(MemberTable& table);

private:
    Subject<int> _onUpdateCurrentCount;

    Handle<Label> _counter;
    int _currentCount = 0;
    Need<Core::Wallet> _wallet{this};
};

} // namespace Corvanne::Pimbrel
