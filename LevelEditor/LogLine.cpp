/*
 * Carries the newest log message from whatever thread wrote it to the label. The listener just
 * stores the message under the mutex, and Update takes it out under the same mutex and shows it. A
 * message that arrives before the next Update replaces the one waiting.
 */
#include "LevelEditor/LogLine.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(LogLine);

void LogLine::Describe(MemberTable& table) { table.Member("Text", &LogLine::_text).Required(); }

void LogLine::Created()
{
    UntilDestroyed() += Log::Listen([this](LogKind kind, const std::string& message) {
        std::lock_guard lock(_writing);
        _news = {kind, message};
    });
}

void LogLine::Update()
{
    std::lock_guard lock(_writing);
    auto news = std::exchange(_news, {});
    if (!news)
        return;
    constexpr Color quiet{0.8f, 0.85f, 0.88f}, warning{1, 0.82f, 0.4f}, error{1, 0.55f, 0.5f};
    _text->Color = news->first == LogKind::Info ? quiet : news->first == LogKind::Warning ? warning : error;
    auto text = news->second;
    std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; }); // a cell is written over several lines
    _text->Text = text;
}

} // namespace Corvanne::LevelEditor
