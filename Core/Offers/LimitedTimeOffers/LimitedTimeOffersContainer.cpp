/*
 * Gives offers their badges on a screen, under the group whose spots the remote layout lists.
 * Offer events and remote changes both lead to PlaceOffer, which waits for a template path,
 * removes what stood at the spot and adds a new badge to the group's content. _offers holds the
 * handles of placed badges, and _templates the path that each spot's badge was made from, so that
 * an unchanged badge isn't built again. Initialize waits for the SDK before it subscribes to
 * anything, and OrderBadges brings _offers and the node order in line with the layout.
 */
#include "Core/Offers/LimitedTimeOffers/LimitedTimeOffersContainer.hpp"

#include "CampaignSdk/LocalServer/KnownFeature.hpp"
#include "CampaignSdk/Lto.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Log.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Utilities/DictionaryExtensions.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(LimitedTimeOffersContainer);

using Lto = Orbisk::OrbiskManager::Lto;
using Orbisk::LtoInfo;

namespace {

constexpr char Feature[] = "lto_positions";

// Only the shape is tried here, an object whose members are lists of strings. The map that is read
// is dropped.
const Orbisk::KnownFeature Positions(Feature, [](const Utilities::Json& json, Utilities::JsonReader& reader) {
    std::map<std::string, std::vector<std::string>> spots;
    reader.Read(json, spots);
});

} // namespace

void LimitedTimeOffersContainer::LimitedOffersGroupData::Describe(MemberTable& table)
{
    table.Member("Group", &LimitedOffersGroupData::Group);
    table.Member("Content", &LimitedOffersGroupData::Content).Required();
}

void LimitedTimeOffersContainer::Describe(MemberTable& table)
{
    table.Member("Template", &LimitedTimeOffersContainer::_template).Required();
    table.Member("Groups", &LimitedTimeOffersContainer::_groups);
}

// ---- Offers come and go

Task<> LimitedTimeOffersContainer::Initialize()
{
    co_await WaitUntil(Orbisk::OrbiskManager::Initialized, DestroyToken());
    // All four events are handled alike: the offer they carry only lends its spot, and
    // PlaceOfferAt asks which offer stands there now. After a removal that is the next one, or
    // none, and then nothing is placed.
    for (auto event : {&Lto::OnAdded(), &Lto::OnUpdated(), &Lto::OnRemoved(), &Lto::OnFinished()})
        UntilDestroyed() += event->Subscribe([this](const LtoInfo& offer) { PlaceOfferAt(offer.Spot); });
    UntilDestroyed() += _remoteConfig->OnFeaturesUpdated().Subscribe([this] { OnFeaturesUpdated(); });
    // Run once by hand, for offers that were active and a layout that was there before the
    // subscriptions.
    OnFeaturesUpdated();
}

void LimitedTimeOffersContainer::OnFeaturesUpdated()
{
    OrderBadges();
    if (Orbisk::OrbiskManager::Initialized())
        for (auto& offer : Lto::GetActiveLtoOffers())
            PlaceOfferAt(offer.Spot);
    PlaceEndedOffers();
}

void LimitedTimeOffersContainer::PlaceOfferAt(const std::string& spot)
{
    if (auto offer = Lto::GetOfferAt(spot))
        Detach(PlaceOffer(*offer));
}

void LimitedTimeOffersContainer::PlaceEndedOffers()
{
    auto layout = GetModel();
    if (!layout || !Orbisk::OrbiskManager::Initialized())
        return;
    // The loop walks over a copy, since a detached PlaceOffer can reach GetModel, which may
    // replace _currentModel and the lists in it.
    for (auto& [group, spots] : Layout(*layout))
        for (auto& spot : spots)
            for (auto& provider : *_templateProviders)
                if (auto offer = HasBadge(spot) ? std::nullopt : provider->EndedOfferAt(spot))
                    Detach(PlaceOffer(*offer));
}

// An offer that ends hides its badge, which shows the next one at its spot, unless that has a badge of its own.
Task<> LimitedTimeOffersContainer::PlaceOffer(LtoInfo offer)
{
    auto path = co_await GetLtoTemplate(offer);
    // While the path was awaited the container may have gone, or another call for the same spot
    // may have finished. If the badge there has the same path it stays as it is; with another path
    // it is replaced below.
    if (!IsAlive() || (HasBadge(offer.Spot) && _templates[offer.Spot] == path))
        co_return;
    // The old badge goes before the place is looked up, so it goes even if the layout has no place
    // for the spot any more.
    RemoveBadge(offer.Spot);
    auto content = ContentOf(offer.Spot);
    if (!content)
        co_return;
    auto node = Templates::Make(path);
    node->InjectAll(*_container);
    auto& badge = node->Require<LimitedTimeOfferDynamic>();
    // Has to be set before AddChild, because the badge comes alive there and needs its spot.
    badge.OfferSpot = offer.Spot;
    content->AddChild(std::move(node)); // here it comes alive, and takes the offer if that still stands
    // Less than zero time left means that the offer has ended, as with those from
    // PlaceEndedOffers, so the badge is handed this very offer.
    if (offer.RemainingTime() < Utilities::TimeSpan())
        badge.Keep(offer);
    _offers.push_back(badge);
    _templates[offer.Spot] = path;
    // Moves the new badge to its index in the layout before listeners hear of it.
    OrderBadges();
    _onOfferAdded.Publish(badge);
}

Task<std::string> LimitedTimeOffersContainer::GetLtoTemplate(LtoInfo offer)
{
    // The first provider that supports the offer wins, so their order matters if several do.
    auto provider = std::ranges::find_if(*_templateProviders, [&](auto each) { return each->IsSupported(offer); });
    auto badge = offer.BadgeCreative.value_or(Orbisk::LtoBadgeCreative());
    auto name = Utilities::DictionaryExtensions::GetString(badge.Attributes, QuellonConfig::CustomPrefabAttribute);
    std::string path, problem = "there is no badge \"" + name + '"';
    try {
        if (provider != _templateProviders->end())
            path = co_await (*provider)->GetLtoTemplate();
    } catch (const std::exception& exception) {
        // A provider that fails doesn't stop the placing: its message becomes the reason in the
        // warning, and the path stays empty.
        problem = exception.what();
    }
    // Warns only if the offer asks for a badge by name, and once for each campaign name, since
    // insert reports true only the first time. Offers without that attribute get _template
    // silently.
    if (path.empty() && !name.empty() && _plain.insert(offer.CampaignName).second)
        Log::Warning("The offer " + offer.CampaignName + " gets the usual badge: " + problem);
    co_return path.empty() ? _template : path;
}

bool LimitedTimeOffersContainer::HasBadge(const std::string& spot) const
{
    // A handle may have gone empty with its badge, so it is tested before it is followed and
    // doesn't count.
    return std::ranges::any_of(_offers, [&](auto& badge) { return badge && badge->OfferSpot == spot; });
}

void LimitedTimeOffersContainer::RemoveBadge(const std::string& spot)
{
    // Empty handles are swept out along the way, whatever spot they had.
    std::erase_if(_offers, [&](auto& badge) {
        if (badge && badge->OfferSpot != spot)
            return false;
        if (badge)
            badge->GetNode().Destroy();
        return true;
    });
}

// ---- Their places

// The last value stays in force when there is none any more. One that can't be read is none.
const LimitedTimeOffersContainer::Layout* LimitedTimeOffersContainer::GetModel()
{
    std::string text;
    if (_remoteConfig->TryGetValue(Feature, text) && !text.empty() && text != _currentJson) {
        // Remembered before it is parsed, so a text that can't be read is parsed and logged once
        // and not at each call.
        _currentJson = text;
        _currentModel = Parse(text);
    }
    // Points into _currentModel, so it holds only until a later call finds a changed text.
    return _currentModel ? &*_currentModel : nullptr;
}

std::optional<LimitedTimeOffersContainer::Layout> LimitedTimeOffersContainer::Parse(const std::string& text) const
{
    try {
        auto json = Utilities::ParseJson(text, Feature);
        Utilities::JsonReader reader{std::string(Feature)};
        if (!json.is_object())
            reader.FailExpected("spots by group", json);
        Layout layout;
        for (auto& [group, spots] : json.items()) {
            reader.ReadAt(group, spots, layout.emplace_back(group, std::vector<std::string>()).second);
            // Such a group is only warned of and stays in the layout. ContentOf gives null for its
            // spots, so their offers get no badge.
            if (!ContentOfGroup(group))
                Log::Warning("RemoteConfig.json: lto_positions." + group + ": the home screen has no such group");
        }
        return layout;
    } catch (const Utilities::JsonError& problem) {
        Log::Error(problem.what());
        return std::nullopt;
    }
}

// The first group that names the spot decides, even if the screen lacks that group: the answer is
// null then, though a later group may name the spot too.
Node* LimitedTimeOffersContainer::ContentOf(const std::string& spot)
{
    if (auto layout = GetModel())
        for (auto& [group, spots] : *layout)
            if (std::ranges::find(spots, spot) != spots.end())
                return ContentOfGroup(group);
    return nullptr;
}

Node* LimitedTimeOffersContainer::ContentOfGroup(const std::string& group) const
{
    auto found = std::ranges::find(_groups, group, &LimitedOffersGroupData::Group);
    return found == _groups.end() ? nullptr : found->Content.Get();
}

// Badges keep their group, whatever the layout says now. One whose spot it doesn't name any more goes.
void LimitedTimeOffersContainer::OrderBadges()
{
    // Starts from an empty list and takes back the badges that the layout names, in its order.
    // What remains in the old list is destroyed, which is every badge if there is no layout.
    auto before = std::exchange(_offers, {});
    if (auto layout = GetModel())
        for (auto& [group, spots] : *layout)
            for (int place = 0; ContentOfGroup(group) && place < std::ssize(spots); ++place) {
                // The index is the place in the layout and not among the badges present: with
                // spots a, b, c and badges for a and c only, those get 0 and 2.
                auto badge = std::ranges::find_if(before, [&](auto& b) { return b && b->OfferSpot == spots[place]; });
                if (badge == before.end())
                    continue;
                (*badge)->GetNode().SetSiblingIndex(place);
                _offers.push_back(*badge);
                // Taken out so that the last loop spares it, and so that a spot named twice counts
                // at its first place only.
                before.erase(badge);
            }
    for (auto& badge : before)
        if (badge)
            badge->GetNode().Destroy();
}

} // namespace Corvanne::Core
