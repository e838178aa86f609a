/*
 * Fills the two kinds of lines in the validation panel, one with a picture's icon and one with a
 * plain message, both naming the level through NameOf.
 */
#include "LevelEditor/Validation/ValidationElements.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(NonValidSkinsElement);
SCENE_COMPONENT(NonValidDataMessageElement);

namespace {

// Levels count from 1, so 3 gives "Wrong Level 3", while 0 gives "The pack".
std::string NameOf(int levelNumber)
{
    return levelNumber > 0 ? fmt::format("Wrong Level {}", levelNumber) : "The pack";
}

} // namespace

void NonValidSkinsElement::Describe(MemberTable& table)
{
    table.Member("Icon", &NonValidSkinsElement::_icon).Required();
    table.Member("LevelNumber", &NonValidSkinsElement::_levelNumber).Required();
}

void NonValidSkinsElement::Initialize(SkinType skinType, int levelNumber, const IconsConfig& iconsConfig,
                                      const std::string& message)
{
    _icon->Sprite = iconsConfig.GetSkinIcon(skinType);
    // One label holds both name and message here; an empty message leaves just the name in front
    // of the break.
    _levelNumber->Text = fmt::format("{} <br> {}", NameOf(levelNumber), message);
}

void NonValidDataMessageElement::Describe(MemberTable& table)
{
    table.Member("LevelNumber", &NonValidDataMessageElement::_levelNumber).Required();
    table.Member("Message", &NonValidDataMessageElement::_message).Required();
}

void NonValidDataMessageElement::Initialize(int levelNumber, const std::string& message)
{
    _levelNumber->Text = NameOf(levelNumber);
    _message->Text = message;
}

} // namespace Corvanne::LevelEditor
