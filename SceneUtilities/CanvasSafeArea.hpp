#pragma once

#include "Engine/Scene/Node.hpp"

#include <vector>

namespace Corvanne::Utilities {

// Beside a "SafeArea" node's other components, asks for more room below it.
struct ISafeAreaOffset {
    virtual int BottomOffset() const = 0; // in pixels
    virtual ~ISafeAreaOffset() = default;
};

// Keeps what stands below its canvas in nodes named "SafeArea…" off camera holes, rounded corners and banners.
class CanvasSafeArea final : public Component {
public:
    // The part of the upper and lower margin that stays free: with 0 the nodes reach the edge of the screen.
    float TopCoefficient = 1, BottomCoefficient = 1;

    // Looks anew for the nodes to fit.
    void RecalculateAll();

    void Created() override { RecalculateAll(); }
    void LateUpdate() override { Fit(); }
    static void Describe(MemberTable& table);

private:
    struct Child {
        Handle<Node> node;
        Rect safeArea; // as it was fitted last, in pixels
    };
    void Collect(Node& node);
    void Fit();
    Rect CalculateSafeArea(const Node& node) const;

    std::vector<Child> _children;
};

} // namespace Corvanne::Utilities
