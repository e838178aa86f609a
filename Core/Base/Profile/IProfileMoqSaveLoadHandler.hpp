#pragma once

#include <string_view>

namespace Corvanne::Core {

// Keeps the running game in step while profile snapshots are copied behind its back.
struct IProfileMoqSaveLoadHandler {
    virtual void BeforeSave(std::string_view name) = 0;
    virtual void BeforeLoad(std::string_view name) = 0;
    virtual void AfterLoadComplete(std::string_view name) = 0;
    virtual ~IProfileMoqSaveLoadHandler() = default;
};

} // namespace Corvanne::Core
