/*
 * Checks the bytes of a bundle and keeps the result as a template from which main objects are
 * made.
 */
#include "Runtime/Creatives/AssetBundle.hpp"

#include "Engine/Scene/Templates.hpp"
#include "Runtime/Creatives/BundleCheck.hpp"
#include "Runtime/Creatives/BundledTemplate.hpp"

namespace Corvanne::Orbisk {

AssetBundle AssetBundle::FromBytes(const std::string& text, std::string_view name)
{
    AssetBundle bundle;
    bundle._template = BundleCheck::Read(text, name);
    bundle._name = name;
    // This first object is dropped at once; it's made to ask for its BundledTemplate.
    bundle.MakeMainObject()->Require<BundledTemplate>();
    return bundle;
}

std::shared_ptr<Node> AssetBundle::MakeMainObject() const { return Templates::Make(_template, _name); }

} // namespace Corvanne::Orbisk
