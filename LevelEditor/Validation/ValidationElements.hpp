// The lines of the validation panel.
#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "LevelEditor/Rules.hpp"

namespace Corvanne::LevelEditor {

// Two kinds of lines for a list of findings, each filled by one call of Initialize: the first
// shows a picture's icon beside its level and message, the second shows the level and the message
// as two separate texts.
class NonValidSkinsElement final : public Component {
public:
    void Initialize(SkinType skinType, int levelNumber, const IconsConfig& iconsConfig, const std::string& message);
    static void Describe(MemberTable& table);

private:
    Handle<Image> _icon;
    Handle<Label> _levelNumber;
};

class NonValidDataMessageElement final : public Component {
public:
    void Initialize(int levelNumber, const std::string& message);
    static void Describe(MemberTable& table);

private:
    Handle<Label> _levelNumber, _message;
};

} // namespace Corvanne::LevelEditor
