/*
 * Turns a click on the cancel button into the OnCanceled message, and writes the progress as two
 * numbers, such as "3 / 20".
 */
#include "LevelEditor/Screenshots/ScreenShotsSaverPanel.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(ScreenShotsSaverPanel);

void ScreenShotsSaverPanel::Describe(MemberTable& table)
{
    table.Member("ProgressField", &ScreenShotsSaverPanel::_progressField).Required();
    table.Member("CancelButton", &ScreenShotsSaverPanel::_cancelButton).Required();
}

void ScreenShotsSaverPanel::Created()
{
    // The subscription ends with the panel, so the captured pointer is not used after it.
    UntilDestroyed() += _cancelButton->Clicked().Subscribe([this] { OnCanceledClick(); });
}

void ScreenShotsSaverPanel::UpdateProgress(int index, int count)
{
    _progressField->Text = fmt::format("{} / {}", index, count);
}

} // namespace Corvanne::LevelEditor
