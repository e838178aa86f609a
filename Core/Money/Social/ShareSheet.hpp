#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"

#include <string>

namespace Corvanne::Core {

class InfoPanel;
template <class TPanel>
class IPanel;

enum class ShareResult { Unknown, Shared, NotShared };

struct ShareAnswer {
    ShareResult Result = ShareResult::Unknown;
    std::string Target; // the application that took it
};

// The device's own list of applications that a text can be shared with.
struct IShareSheet {
    virtual Task<ShareAnswer> Share(std::string text) = 0;
    virtual ~IShareSheet() = default;
};

// A desktop has no such list: the text is copied, and a notice tells the player so.
class ClipboardShareSheet final : public Object, public IShareSheet {
public:
    Task<ShareAnswer> Share(std::string text) override;

private:
    Need<IPanel<InfoPanel>> _infoPanel{this};
};

} // namespace Corvanne::Core
