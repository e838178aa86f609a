#pragma once

#include "Core/App/Bootstrap/Installer.hpp"

namespace Corvanne::LevelEditor {

// Binds the game's own board, with still stand-ins for the session that would play it.
class EditorGameplayInstaller final : public Core::Installer {
public:
    void InstallBindings(Container& container) override;
    static void Describe(MemberTable& table);

private:
    Handle<Node> _gameField;  // the board with its camera and background
    Handle<Node> _boardFrame; // the part of the screen that the board may fill
};

} // namespace Corvanne::LevelEditor
