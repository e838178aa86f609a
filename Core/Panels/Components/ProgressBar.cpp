#include "Core/Panels/Components/ProgressBar.hpp"

#include "Engine/Widgets/Layout.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

SCENE_COMPONENT(ProgressBar);

void ProgressBar::Describe(MemberTable& table)
{
    table.Member("Fill", &ProgressBar::Fill).Required();
    table.Member("Text", &ProgressBar::Text);
    table.Member("Share", &ProgressBar::_share);
}

void ProgressBar::Show(float share)
{
    _share = std::clamp(share, 0.f, 1.f);
    Fit();
}

void ProgressBar::Show(int done, int goal)
{
    Show(goal > 0 ? static_cast<float>(done) / static_cast<float>(goal) : 1);
    if (Text)
        Text->Text = fmt::format("{} / {}", done, goal);
}

// The round ends of the filled part keep their shape, so it is never shorter than it is high.
void ProgressBar::Fit()
{
    auto way = Fill->Parent()->LocalRect();
    Fill->SetActive(_share > 0);
    Layout::SetSize(*Fill, Axis::Horizontal, std::max(way.width * _share, way.height));
}

} // namespace Corvanne::Core
