/*
 * Draws the shared settings along the items that the code declares, not just those already stored.
 * Draw shows the plain fields, then has DrawItems show currencies, non-consumables and
 * collections, and ends with the subscription, which is a single item. Each item goes through
 * DrawSettings, where overloads of DrawDefault and DrawMore add what its type has beyond the
 * others. The lists of items are edited as copies and written back after an edit, and each step
 * returns whether there was one.
 */
#include "Core/App/DebugMenu/CommonConfigDrawer.hpp"

#include "Core/Base/Config/DeclaredItems.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "SceneUtilities/Inspector.hpp"

#include <imgui.h>

namespace Corvanne::Core {

CONFIG_SECTION_DRAWER(CommonConfigDrawer);

using Utilities::AssetReference;
using Utilities::GUITools;
using Utilities::Inspector;

namespace {

constexpr float LabelSize = 100;
constexpr float ShortLabelSize = 55;

bool DrawIcon(std::string_view label, AssetReference& icon)
{
    GUITools::Scope scope(label);
    bool isEdited = false;
    {
        // Keeps room at the right for the reset button, which has to fit on the same row.
        GUITools::Narrow room(GUITools::EditButtonSize + 4);
        isEdited = GUITools::DrawAssetReference(label, icon, LabelSize);
    }
    GUITools::Beside();
    if (!GUITools::DrawButton("↺", GUITools::EditButtonSize))
        return isEdited;
    // A reset counts as an edit even when the icon was empty before.
    icon = {};
    return true;
}

// Icons for special places, by key.
bool DrawOtherIcons(std::map<std::string, AssetReference>& icons)
{
    GUITools::Section box("Other Icons");
    // Erasing or renaming an entry inside the loop would pull it from under the iterator, so the
    // buttons note the change here instead. There is room for one: a later row's change replaces
    // an earlier one.
    std::function<void()> change; // once all rows have been drawn
    bool isEdited = false;
    for (auto& [key, icon] : icons) {
        GUITools::Scope scope("icon " + key);
        if (GUITools::DrawButton("-", GUITools::EditButtonSize))
            change = [&icons, &key] { icons.erase(std::string(key)); };
        GUITools::Beside();
        auto typed = key;
        {
            GUITools::Narrow room(GUITools::RowWidth() - LabelSize);
            // The typed text is copied into the change, since the local is gone by the time it
            // runs. The key is taken by reference, which holds because its entry stays in the map
            // until then.
            if (GUITools::DrawTextField("", typed))
                change = [&icons, &key, typed] {
                    // The icon moves to the new key. Renaming "shop" to "menu" when "menu" exists
                    // replaces the icon that stood there.
                    auto node = icons.extract(key);
                    icons.insert_or_assign(typed, std::move(node.mapped()));
                };
        }
        GUITools::Beside();
        isEdited |= DrawIcon("", icon);
    }
    if (GUITools::DrawButton("+", GUITools::EditButtonSize))
        change = [&icons] { icons[""] = {}; };
    if (change)
        change();
    return isEdited || change;
}

bool DrawMore(CurrencySettings& currency, const DeclaredItems::Names&) { return DrawOtherIcons(currency.OtherIcons); }

bool DrawMore(CollectionsSettings& collection, const DeclaredItems::Names& elements)
{
    auto declared = EntriesFor(elements, collection.Items, &CollectionItemSettings::Id);
    // Elements without a name show their id instead.
    for (auto& item : declared)
        if (item.Name.empty())
            item.Name = item.Id;
    GUITools::Section box("Elements");
    // Replaces the stored elements with the list made from the declared ones.
    if (GUITools::DrawButton("↺", GUITools::EditButtonSize)) {
        collection.Items = std::move(declared);
        return true;
    }
    // Stored elements are shown as they stand. A newly declared one therefore doesn't appear in a
    // list that has entries until the button above is pressed.
    auto items = collection.Items.empty() ? declared : collection.Items;
    bool isEdited = false;
    for (auto& item : items) {
        GUITools::Scope scope(item.Id);
        GUITools::Title(item.Id + ":");
        isEdited |= Inspector::DrawSimpleFields(item, {"Id", "Quality"});
    }
    if (isEdited)
        collection.Items = std::move(items);
    return isEdited;
}

// Items that are neither currencies nor collections land here through their base class and have
// nothing more to show. DrawDefault below works the same way.
bool DrawMore(WalletCurrencyData&, const DeclaredItems::Names&) { return false; }

bool DrawDefault(CurrencySettings& currency)
{
    // Other value types have no default to edit, so their row ends with the name.
    if (currency.ValueType != CurrencyValueType::Currency)
        return false;
    GUITools::Beside();
    return GUITools::DrawNumberField("Default:", currency.Default, std::numeric_limits<int>::min(),
                                     std::numeric_limits<int>::max(), ShortLabelSize);
}
bool DrawDefault(WalletCurrencyData&) { return false; }

template <class Item>
bool DrawSettings(Item& item, const DeclaredItems::Names& elements = {})
{
    GUITools::Scope scope(item.Name);
    auto& isOpen = *ImGui::GetStateStorage()->GetBoolRef(ImGui::GetID("open"));
    // What is bought with money is marked.
    constexpr bool isBought =
        std::is_same_v<Item, NonConsumablesSettings> || std::is_same_v<Item, SubscriptionsSettings>;
    // Push and pop hang on the same constant, so the colour stack stays balanced; the yellow
    // covers the button alone.
    if (isBought)
        ImGui::PushStyleColor(ImGuiCol_Text, ImVec4(1, 0.92f, 0.016f, 1));
    isOpen ^= GUITools::DrawButton(isBought ? "!!!" : "...", GUITools::EditButtonSize);
    GuiPass::Mark(item.Name);
    if (isBought)
        ImGui::PopStyleColor();
    GUITools::Beside();
    {
        // A currency's row leaves 55 + 60 = 115 for the default value, whether or not its value
        // type has one, so that the names line up.
        GUITools::Narrow room(std::is_same_v<Item, CurrencySettings> ? ShortLabelSize + 60 : 0);
        GUITools::DrawText("", item.Name);
    }
    // The default stands on the row itself, so an edit of it is reported even while the details
    // are closed.
    bool isEdited = DrawDefault(item);
    if (!isOpen)
        return isEdited;
    ImGui::Indent(GUITools::EditButtonSize);
    isEdited |= GUITools::DrawToggleField("Track Income", item.TrackIncome, LabelSize);
    isEdited |= GUITools::DrawToggleField("Track Expense", item.TrackExpense, LabelSize);
    isEdited |= DrawIcon("Default Icon", item.DefaultIcon);
    isEdited |= DrawMore(item, elements);
    ImGui::Unindent(GUITools::EditButtonSize);
    return isEdited;
}

template <class Item>
bool DrawItems(const char* title, const std::map<std::string, DeclaredItems::Items>& declared,
               std::vector<Item>& settings)
{
    GUITools::Section box(title);
    std::vector<Item> shown;
    bool isEdited = false;
    for (auto& [enumeration, names] : declared) {
        GUITools::Section inner(enumeration + ":");
        // Each item is drawn in its place in the new list. The reference is used during this one
        // call, so later growth of the vector does no harm.
        for (auto& item : EntriesFor(names.Members, settings, &Item::Name))
            isEdited |= DrawSettings(shown.emplace_back(item), names.Elements);
    }
    // The entries of all enumerations go back as one flat list. A stored item that no declared
    // enumeration yields is gone after the first edit.
    if (isEdited)
        settings = std::move(shown);
    return isEdited;
}

} // namespace

bool CommonConfigDrawer::Draw(Utilities::Prefs&, CommonConfig& config)
{
    bool isEdited =
        Inspector::DrawSimpleFields(config, {"Currencies", "NonConsumables", "Collections", "Subscription"});
    auto& known = DeclaredItems::Known();
    isEdited |= DrawItems("Currencies:", known.Currencies, config.Currencies);
    isEdited |= DrawItems("NonConsumables:", known.NonConsumables, config.NonConsumables);
    isEdited |= DrawItems("Collections:", known.Collections, config.Collections);
    GUITools::Section box("Subscription:");
    // The subscription is drawn first and the flag tested second; the other way round, an earlier
    // edit would skip drawing it for that frame.
    return DrawSettings(config.Subscription) || isEdited;
}

} // namespace Corvanne::Core
