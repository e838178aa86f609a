/*
 * Collects records of what is wrong and turns them into clickable lines. Records are added first,
 * then Show builds one line for a message and one for each picture of a skins record. A click goes
 * through LeadTo, which closes the panel and opens the level. Hide drops both records and lines,
 * so the next check starts empty.
 */
#include "LevelEditor/Validation/ValidationPanel.hpp"

#include "Engine/Input/EventSystem.hpp"
#include "Engine/Scene/Templates.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"
#include "LevelEditor/Validation/ValidationElements.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(ValidationPanel);

void ValidationPanel::Describe(MemberTable& table)
{
    table.Member("SkinsElement", &ValidationPanel::_skinsElement);
    table.Member("MessageElement", &ValidationPanel::_messageElement);
    table.Member("Container", &ValidationPanel::_elementsRoot).Required();
    table.Member("CloseButton", &ValidationPanel::_closeButton).Required();
}

void ValidationPanel::Created()
{
    UntilDestroyed() += _closeButton->Clicked().Subscribe([this] { Hide(); });
    UntilDestroyed() += EventSystem::KeyDown().Subscribe([this](Key key) {
        // The subscription lasts as long as the component, so a closed panel hears the key too and
        // has to ignore it.
        if (key == Key::Back && GetNode().IsActive())
            Hide();
    });
}

bool ValidationPanel::HasRecordOf(int levelNumber) const
{
    return std::ranges::any_of(_nonValid, [&](auto& record) { return record->LevelNumber == levelNumber; });
}

void ValidationPanel::Show()
{
    ClearElements();
    if (_nonValid.empty())
        return;
    GetNode().SetActive(true);
    // The type_identity argument only carries the type, so that T is deduced and the calls need no
    // explicit template argument.
    auto add = [&]<class T>(const std::string& path, int levelNumber, std::type_identity<T>) -> T& {
        auto& node = Templates::Spawn(path, _elementsRoot, _container);
        _elements.emplace_back(node);
        auto& button = node.Require<Button>();
        // The number is captured by copy, since Hide clears the records before the level is
        // opened.
        button.UntilDestroyed() += button.Clicked().Subscribe([this, levelNumber] { LeadTo(levelNumber); });
        return node.template Require<T>();
    };
    for (auto& record : _nonValid)
        if (auto skins = dynamic_cast<NonValidSkinsData*>(record.get())) {
            for (auto skin : skins->SkinTypes)
                add(_skinsElement, record->LevelNumber, std::type_identity<NonValidSkinsElement>())
                    .Initialize(skin, skins->LevelNumber, *_iconsConfig, skins->Message);
        } else if (dynamic_cast<NonValidDataMessage*>(record.get())) {
            add(_messageElement, record->LevelNumber, std::type_identity<NonValidDataMessageElement>())
                .Initialize(record->LevelNumber, record->Message);
        }
}

void ValidationPanel::LeadTo(int levelNumber)
{
    Hide();
    if (levelNumber > 0)
        _levelsPanel->ShowLevel(levelNumber);
}

void ValidationPanel::Hide()
{
    _nonValid.clear();
    ClearElements();
    GetNode().SetActive(false);
}

void ValidationPanel::ClearElements()
{
    // The list is emptied before its nodes are destroyed, and handles that are already empty are
    // passed over.
    for (auto& element : std::exchange(_elements, {}))
        if (element)
            element->Destroy();
}

} // namespace Corvanne::LevelEditor
