#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "SceneUtilities/AssetReference.hpp"

#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// A task by name, with what belongs to it.
template <class T>
struct TaskModel {
    std::string Id;
    T Value{};

    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("Id", &TaskModel::Id);
        table.Member("Value", &TaskModel::Value);
    }
};

// The views of the tasks that levels can set.
class TasksConfig final : public Core::ConfigSection {
public:
    std::vector<TaskModel<Utilities::AssetReference>> TaskModelsList;

    std::string Name() const override { return "Level Based Tasks"; }
    const Utilities::MemberTable& Members() const override { return Utilities::TableOf<TasksConfig>(); }
    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("TaskModelsList", &TasksConfig::TaskModelsList);
    }
};

} // namespace Corvanne::Pimbrel
