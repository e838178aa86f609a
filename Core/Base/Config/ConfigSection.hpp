#pragma once

#include "Engine/Object.hpp"
#include "Utilities/Json.hpp"

#include <string>

namespace Corvanne::Core {

// One group of settings. The class gives the defaults, the file Assets/Configs/<name without spaces>.json overwrites
// those it names, and remote features may overwrite single members later. A section lists its members in Describe and
// answers with that table, both in its .cpp file:
//
//     const Utilities::MemberTable& AudioConfig::Members() const { return Utilities::TableOf<AudioConfig>(); }
class ConfigSection : public Object {
public:
    // The title in debug windows and, without spaces, the file's name. The class name unless a section has its own.
    virtual std::string Name() const;
    virtual const Utilities::MemberTable& Members() const = 0;
    // Whether debug windows offer to send the file that was saved on the device.
    virtual bool IsShareable() const { return true; }

    // After all sections have been filled at the start.
    virtual void OnConfigLoaded() {}
    // After remote features have changed at least one member.
    virtual void OnConfigUpdated() {}
};

} // namespace Corvanne::Core
