/*
 * Checks a bundle's text once, keeps the parsed template, and makes nodes from it as often as
 * asked.
 */
#include "CampaignSdk/Creatives/AssetBundle.hpp"

#include "CampaignSdk/Creatives/BundleCheck.hpp"
#include "CampaignSdk/Creatives/BundledTemplate.hpp"
#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Orbisk {

AssetBundle AssetBundle::FromBytes(const std::string& text, std::string_view name)
{
    AssetBundle bundle;
    bundle._template = BundleCheck::Read(text, name);
    bundle._name = name;
    // Makes a copy just to look for the component, so mistakes show at loading. The name must be
    // set by now.
    bundle.MakeMainObject()->Require<BundledTemplate>();
    return bundle;
}

std::shared_ptr<Node> AssetBundle::MakeMainObject() const { return Templates::Make(_template, _name); }

} // namespace Corvanne::Orbisk
