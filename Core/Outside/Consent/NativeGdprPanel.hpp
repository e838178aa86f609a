#pragma once

#include "Core/Outside/Consent/GdprPanelBase.hpp"

namespace Corvanne::Core {

class NativeService;

// The question as a dialog of the operating system.
class NativeGdprPanel final : public GdprPanelBase {
public:
    static void Describe(MemberTable& table) { GdprPanelBase::Describe(table); }

protected:
    void Setup() override;

private:
    std::string LinkTo(const std::string& textKey, std::string_view id) const;

    Need<NativeService> _native{this};
};

} // namespace Corvanne::Core
