#pragma once

#include "Engine/Scene/Node.hpp"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Orbisk {

// Parts of a bundle by the names under which the game asks for them, such as "timer_text".
class UniversalElementsContainer final : public Component {
public:
    struct UniversalElement {
        std::string Id;
        Handle<Node> Element;
        static void Describe(MemberTable& table);
    };

    // The node of that name, or a component of it. Null if there is none, or no longer.
    template <class T>
    T* TryGetElement(std::string_view id) const
    {
        auto node = FindNode(id);
        if constexpr (std::is_same_v<T, Node>)
            return node;
        else
            return node ? node->Get<T>() : nullptr;
    }
    std::vector<UniversalElement> GetElements(const std::function<bool(const UniversalElement&)>& predicate) const;

    static void Describe(MemberTable& table);

private:
    Node* FindNode(std::string_view id) const;

    std::vector<UniversalElement> _elements;
};

} // namespace Corvanne::Orbisk
