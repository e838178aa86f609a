#pragma once

#include "Engine/Render/Camera.hpp"
#include "Engine/Render/Drawable.hpp"

namespace Corvanne {

// Goes through the tree once a frame, passing places, colours and groups down, and puts everything visible into the
// order in which it is drawn. Cameras then pick from that what they show.
class SceneDrawer {
public:
    // Gathers what can be seen now. Asked again for the same frame, it finds the same things moving.
    void Collect(bool again = false);

    struct Item {
        Drawable* drawable;
        int place;    // of its node in the list of nodes
        int sequence; // tree order, counted together with groups
        int group;
        DrawOrder order;
        float z;
    };
    // Back to front.
    const std::vector<Item>& Items() const { return _items; }
    // How a camera sees an item, and the part of the screen to which the masks above clip it.
    DrawState StateFor(const Item& item, const Affine& view) const;
    DrawList::Clip ClipFor(const Item& item, const Affine& view, const DrawList::Clip& screen) const;
    const Node& NodeOf(const Item& item) const { return *_nodes[item.place].node; }
    bool IsGuest(const Item& item) const { return _places[item.place].isGuest; }
    // From the world to pixels, counted from the upper left corner of the screen.
    static Affine ViewOf(const Camera& camera);

    // ---- For modifiers: both give what belongs in the scope.
    int OpenGroup(const DrawScope& scope, DrawOrder order);
    int OpenClip(const DrawScope& scope, const Rect& local);
    // What the modifier's node shows came from outside: it is drawn as long as it does not overdo it, and no frame
    // waits for its pictures.
    void TreatAsGuest() { _places[_current].isGuest = true; }

private:
    // A node that shows something, or has such nodes below it.
    struct Entry {
        Node* node;
        int parent;
        int firstDrawable, drawableCount;
        int firstModifier, modifierCount;
    };
    struct Place {
        Affine world;
        float z;
        DrawScope scope;
        bool stands;
        bool isGuest;
    };
    struct Group {
        int parent, depth;
        Item key; // its place in the parent group
    };
    struct ClipArea {
        int parent;
        Affine world;
        Rect local;
    };

    void Rebuild();
    bool Visit(Node& node, int parent);
    int NextSequence() const { return static_cast<int>(_items.size() + _groups.size()); }
    bool IsBefore(const Item& a, const Item& b) const;

    std::uint64_t _version = 0;
    std::vector<Entry> _nodes;
    std::vector<Drawable*> _drawables;
    std::vector<DrawModifier*> _modifiers;

    std::vector<Place> _places;
    std::vector<Group> _groups;
    std::vector<ClipArea> _clips;
    std::vector<Item> _items;
    int _current = 0; // the node whose modifiers are being asked
};

} // namespace Corvanne
