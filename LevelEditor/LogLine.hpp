#pragma once

#include "Engine/Render/Label.hpp"

#include <mutex>

namespace Corvanne::LevelEditor {

// Shows the last message of the log, so that nobody has to look for it elsewhere.
class LogLine final : public Component {
public:
    void Created() override;
    void Update() override;
    static void Describe(MemberTable& table);

private:
    Handle<Label> _text;
    std::mutex _writing; // any thread may write to the log
    std::optional<std::pair<LogKind, std::string>> _news;
};

} // namespace Corvanne::LevelEditor
