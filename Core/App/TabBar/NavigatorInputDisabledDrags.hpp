#pragma once

#include "Engine/Scene/Node.hpp"

#include <vector>

namespace Corvanne::Core {

// Names the parts of a tab's screen that have drags of their own, such as a slider: they don't move the tabs.
class NavigatorInputDisabledDrags final : public Component {
public:
    using List = std::vector<Handle<Node>>;

    const List& DisabledDrag() const { return _disabledDrag; }
    bool Contains(const Node& node) const
    {
        return std::ranges::any_of(_disabledDrag, [&](auto& listed) { return listed == &node; });
    }
    void Add(Node& node)
    {
        if (!Contains(node))
            _disabledDrag.push_back(node);
    }
    void Remove(Node& node) { std::erase(_disabledDrag, &node); }
    void ClearAll() { _disabledDrag.clear(); }

    static void Describe(MemberTable& table);

private:
    List _disabledDrag;
};

} // namespace Corvanne::Core
