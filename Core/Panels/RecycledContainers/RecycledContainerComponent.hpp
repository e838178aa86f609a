#pragma once

#include "Core/Panels/RecycledContainers/RecycledContainerManager.hpp"
#include "Utilities/EnumTable.hpp"

namespace Corvanne::Core {

enum class RecycledContainerNames { Custom, NewsFeed, Store };
constexpr auto EnumTable(RecycledContainerNames) { return Utilities::OwnNames<RecycledContainerNames>(); }

// Makes its node a pool of list rows and fills it with some.
class RecycledContainerComponent final : public Component {
public:
    struct RecycledItem {
        std::string Template; // path of the row's template
        int PreCreatedItemsCount = 0;
        static void Describe(MemberTable& table);
    };

    void Construct() override;
    void Destroyed() override;
    static void Describe(MemberTable& table);

private:
    RecycledContainerNames _containerName = RecycledContainerNames::Custom;
    std::string _customContainerName; // the pool's name in the end
    std::vector<RecycledItem> _items;
    Need<Container> _container{this};
    Need<RecycledContainerManager> _containerManager{this};
};

} // namespace Corvanne::Core
