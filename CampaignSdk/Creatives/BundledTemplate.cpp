/*
 * Holds just the scene component entry of BundledTemplate; its behaviour is in the header.
 */
#include "CampaignSdk/Creatives/BundledTemplate.hpp"

namespace Corvanne::Orbisk {

SCENE_COMPONENT(BundledTemplate);

} // namespace Corvanne::Orbisk
