#pragma once

#include "Engine/Scene/Node.hpp"

#include <string>
#include <vector>

namespace Corvanne::Core {

// A row of a list that can be shown again with other content. Rows of one template share their identifier.
struct IRecycledCellView {
    virtual const std::string& CellIdentifier() const = 0;
    virtual Node& CellNode() const = 0;
    // Forgets what the row showed last.
    virtual void PrepareToReuse() = 0;
    virtual ~IRecycledCellView() = default;
};

// Rows that no list shows at the moment, parked out of sight until one needs them.
class RecycledContainer {
public:
    explicit RecycledContainer(Node& container);

    // Makes that many new rows from a template ahead of their use.
    void CreateCellViews(const std::string& templatePath, int count, Container* injector = nullptr);
    // A parked row of that kind, which then belongs to the caller, or null.
    IRecycledCellView* GetRecycledCellView(const std::string& cellIdentifier);
    void RecycleCell(IRecycledCellView& view);
    void PrepareToReuse();
    // Destroys all parked rows.
    void Release();
    std::size_t Count() const { return _recycledCellViews.size(); }

private:
    Handle<Node> _recycledCellViewContainer; // hidden
    std::vector<IRecycledCellView*> _recycledCellViews;
};

} // namespace Corvanne::Core
