#pragma once

namespace Corvanne {

// Notes what stands open in Dear ImGui at one moment: windows, tables, groups, ids, styles and disabled areas. A debug
// page that fails leaves its own open, and the toolkit would end the game for that.
class OpenGui {
public:
    OpenGui();
    // Closes whatever was opened since.
    void Close() const;

private:
    int _windows, _groups, _ids, _colors, _styles, _flags, _disabled;
    void* _table;
};

} // namespace Corvanne
