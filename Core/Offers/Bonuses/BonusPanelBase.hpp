#pragma once

#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"

namespace Corvanne::Core {

// A panel that gives a reward for little: each of its buttons stands for one kind of product.
class BonusPanelBase : public CreativePanel {
protected:
    void Initialize() override;
    virtual void SetupButtons() = 0;

    template <class Kind>
    Orbisk::ProductPtr Find() const
    {
        auto isKind = [](auto& product) { return dynamic_cast<const Kind*>(product.get()) != nullptr; };
        auto found = std::ranges::find_if(Products(), isKind);
        return found == Products().end() ? nullptr : *found;
    }
    // Chooses the first product of that kind. It has to be there.
    template <class Kind>
    void OnClick()
    {
        Choose(Find<Kind>());
    }
    // Until the panel hides.
    template <class Kind>
    void Connect(Button& button)
    {
        button.SetAnswer(ProductDefExtensions::AnswerFor(Find<Kind>()));
        _disposers += button.Clicked().Subscribe([this] { OnClick<Kind>(); });
    }

    void Choose(Orbisk::ProductPtr product) override;
    void AttemptEnded() override { _isChosen = false; }
    // One finger takes the bonus while another wants the video: the first one counts.
    bool IsChosen() const { return _isChosen; }

    Orbisk::ProductPtr SelectedProduct; // of the last click

private:
    bool _isChosen = false; // until it is known how that ended
};

} // namespace Corvanne::Core
