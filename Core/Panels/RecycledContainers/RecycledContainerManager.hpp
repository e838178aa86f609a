#pragma once

#include "Core/Panels/RecycledContainers/RecycledContainer.hpp"

#include <map>
#include <memory>

namespace Corvanne::Core {

// The scene's pools of list rows by name. Names that are not known do nothing.
class RecycledContainerManager final : public Object {
public:
    void Add(Node& container, const std::string& id);
    void Remove(const std::string& id);
    void CreateCellViews(const std::string& id, const std::string& templatePath, int count,
                         Container* injector = nullptr);
    RecycledContainer* Get(const std::string& id) const;

private:
    std::map<std::string, std::unique_ptr<RecycledContainer>> _containers;
};

} // namespace Corvanne::Core
