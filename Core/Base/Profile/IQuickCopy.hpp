#pragma once

#include <memory>

namespace Corvanne::Utilities {
class MemberInfo;
}

namespace Corvanne::Core {

// For a section with a large member that is quickly copied, as what it points at never changes. A save makes the JSON
// of the copy beside the frame.
struct IQuickCopy {
    virtual ~IQuickCopy() = default;
    // Null for a member that has to become JSON at once.
    virtual std::shared_ptr<const void> CopyOf(const Utilities::MemberInfo& member) const = 0;
};

} // namespace Corvanne::Core
