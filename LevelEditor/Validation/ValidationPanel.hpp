#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Widgets/Button.hpp"
#include "LevelEditor/Validation/NonValidData.hpp"

#include <memory>

namespace Corvanne::LevelEditor {

class LevelsPanel;

// Lists what is wrong with the levels until it is closed. A click on a line leads to its board.
class ValidationPanel final : public Component {
public:
    const std::vector<std::unique_ptr<INonValidData>>& NonValid() const { return _nonValid; }
    void AddNonValidationData(std::unique_ptr<INonValidData> record) { _nonValid.push_back(std::move(record)); }
    bool HasRecordOf(int levelNumber) const;
    // Does nothing if nothing is wrong.
    void Show();
    void Hide();

    void Created() override;
    static void Describe(MemberTable& table);

private:
    void LeadTo(int levelNumber);
    void ClearElements();

    std::string _skinsElement, _messageElement;
    Handle<Node> _elementsRoot;
    Handle<Button> _closeButton;
    Need<Container> _container{this};
    Need<IconsConfig> _iconsConfig{this};
    Need<LevelsPanel> _levelsPanel{this};
    std::vector<std::unique_ptr<INonValidData>> _nonValid;
    std::vector<Handle<Node>> _elements;
};

} // namespace Corvanne::LevelEditor
