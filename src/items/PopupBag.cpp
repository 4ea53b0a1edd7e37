#include "items/PopupBag.h"

#include <algorithm>
#include <array>
#include <functional>
#include <tuple>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/time/After.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "items/ItemDetail.h"
#include "items/ItemSignals.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigGear.h"
#include "model/data/KeyEvent.h"
#include "model/data/PFHero.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/items/GearRules.h"
#include "model/items/ItemRarity.h"
#include "platform/Products.h"

namespace talvenor {

DESCRIBE(PopupBag, Extends<UIDialog>(), Child<ToggleGroup>("Tabs"),
         Member<&Self::toggleAll, &Self::OnChangedTab>().In("Tabs").Caption("UI_ALL"),
         Member<&Self::toggleGears, &Self::OnChangedTab>().In("Tabs").Caption("UI_GEAR"),
         Member<&Self::toggleSoulStone, &Self::OnChangedTab>().In("Tabs").Caption("UI_SOULSTONES"),
         Member<&Self::notiSoulStone>().In("toggleSoulStone"),
         Member<&Self::toggleMisc, &Self::OnChangedTab>().In("Tabs").Caption("UI_MISC"),
         Member<&Self::content>().Rows<ItemConsumableComp>());

namespace {

constexpr std::array kStacks{"EnhanceTokenCommon",
                             "EnhanceTokenEpic",
                             "HERO_SCROLL_COMMON",
                             "HERO_SCROLL_SPECIAL",
                             "ARENA_TICKET",
                             "TOURNAMENT_TICKET",
                             "ELIXIR",
                             "GRAND_SCROLL",
                             "RESET_SCROLL",
                             "ENHANCE_STONE_T1_A_R",
                             "ENHANCE_STONE_T2_A_R",
                             "ENHANCE_STONE_T1_K_W",
                             "ENHANCE_STONE_T2_K_W",
                             "ENHANCE_STONE_T1_M_W",
                             "ENHANCE_STONE_T2_M_W"};
constexpr std::array kRareStacks{"PRESTIGE", "ITEM_CROWN", "REVIVE_POTION"};
constexpr std::array kArtifacts{"ZEUS_AEGIS",   "ZEUS_CROWN",    "ZEUS_DRAPE",      "ZEUS_CHALICE",
                                "ZEUS_TALARIA", "ZEUS_GAUNTLET", "ZEUS_MASTER_BOLT"};
constexpr std::array kEmblems{"EMBLEM_BEAST", "EMBLEM_DEMON", "EMBLEM_ELF",  "EMBLEM_GOBLIN",
                              "EMBLEM_GOD",   "EMBLEM_HUMAN", "EMBLEM_NAGA", "EMBLEM_REGULAR",
                              "EMBLEM_SUPER", "EMBLEM_UNDEAD"};

using Bag = std::vector<BagItem>;

void AddStack(Bag& bag, std::string_view id, int count) {
    if (count < 1) return;
    if (ItemDetailRef detail = MakeItemDetail(id, count)) bag.push_back({.detail = std::move(detail)});
}

/// Adds the items of events, except the fortune wheel's tickets, which the wheel shows itself.
void AddEventItems(Bag& bag, const MyInventory& inventory) {
    static const KeyEvent events;
    for (const EventModel* event : events.All())
        if (!event->Item().empty() && event->Type() != GameEventType::FortuneWheel)
            AddStack(bag, event->Item(), inventory.CountOf(event->Item()));
}

/// Adds an unlocked artifact and its remaining fragments. A locked artifact consists only of fragments.
void AddArtifact(Bag& bag, const MyInventory& inventory, const std::string& id) {
    const ItemRef artifact = inventory.FirstOfItemId(id);
    if (!artifact) return;
    const bool isUnlocked = PFArtifact::IsUnlocked(*artifact);
    if (isUnlocked) {
        AddStack(bag, id, 1);
        bag.back().stars = PFArtifact::GetStar(*artifact);
    }
    AddStack(bag, id + "_FRAGMENT", artifact->RemainingUses.value_or(0) - isUnlocked);
}

void AddChests(Bag& bag, const MyInventory& inventory) {
    int number = 0;
    for (const ItemRef& chest : inventory.FindFromItemClass("ItemChoiceChest")) {
        const Text key = chest->ItemId + "-" + std::to_string(number++);
        ItemDetailRef detail = MakeItemDetail(chest->ItemId, chest->FindRemainQuantity());
        if (!detail) continue;
        BagItem item{.detail = std::move(detail), .chest = key};
        if (!item.IsDividedByRace()) item.choices = Products::ContentsOf(chest->ItemId);
        bag.push_back(std::move(item));
    }
}

void AddConsumables(Bag& bag, const MyInventory& inventory) {
    for (const ItemRef& item : inventory.FindFromItemClass("ItemConsumable")) {
        if (!ParseEnum<ItemConsumableType>(item->ItemId)) continue;
        AddStack(bag, item->ItemId, item->FindRemainQuantity());
        // The player divides these between the races.
        if (item->ItemId == "ITEM_SIGIL" || item->ItemId == "ITEM_EMBLEM") bag.back().chest = item->ItemId;
    }
}

/// Adds the sigils, but only during the event in which they can be traded in.
void AddSigils(Bag& bag, const EventLostSigil* event) {
    if (!event || !ConfigEvent::IsEventActive(GameEventType::Lost_Sigil)) return;
    AddStack(bag, "sigil_Beast", event->beastSigil);
    AddStack(bag, "sigil_Elf", event->elfSigil);
    AddStack(bag, "sigil_Goblin", event->goblinSigil);
    AddStack(bag, "sigil_Human", event->humanSigil);
    AddStack(bag, "sigil_Undead", event->undeadSigil);
    AddStack(bag, "sigil_Demon", event->demonSigil);
    AddStack(bag, "sigil_God", event->godSigil);
    AddStack(bag, "sigil_Naga", event->nagaSigil);
}

void AddGears(Bag& bag) {
    Items gears = Me().GetFreeGears();
    const auto worth = [](const ItemRef& gear) {
        const auto* row = GearRules::RowOf(*gear);
        return std::tuple(row ? row->rarity : 0, gear->FindRemainQuantity());
    };
    std::ranges::stable_sort(gears, std::greater(), worth);
    for (const ItemRef& gear : gears) {
        ItemDetailRef detail = MakeItemDetail(gear->ItemId, gear->FindRemainQuantity());
        if (!detail) continue;
        detail->gearInstance = gear;
        const auto* row = GearRules::RowOf(*gear);
        const bool hasStone = row && row->rarity == static_cast<int>(ItemRarity::Ultimate);
        bag.push_back({.detail = std::move(detail),
                       .gear = gear,
                       .enhanceLevel = PFGear::GetStar(*gear),
                       .stars = hasStone ? PFGear::GetEnhanceStone(*gear) : 0});
    }
}

}  // namespace

void PopupBag::OnChangedTab() {
    Show();
    ScrollView::ShowTop(content);
}

void PopupBag::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    Messages::ListenWhileShown<&PopupBag::OnUsed>(MessageType::OnUsedItemConsumable,
                                                  MessageType::OnUseItemChoiceChestSuccess, this);
    toggleAll->ShowOn(true);
    Reload();
}

/// Reloads twice, because the server may send the change a moment later.
void PopupBag::OnUsed() {
    Reload();
    AfterUnscaled(1, Visit(), [this] { Reload(); });
}

void PopupBag::Reload() {
    LoadInventory();
    Show();
}

void PopupBag::LoadInventory() {
    items_.clear();
    const MyInventory& inventory = Me().Inventory;
    AddStack(items_, "HE", Me().Currency.HeroEssence);
    for (const char* id : kStacks) AddStack(items_, id, inventory.CountOf(id));
    AddEventItems(items_, inventory);
    for (const char* id : kRareStacks) AddStack(items_, id, inventory.CountOf(id));
    for (const char* id : kArtifacts) AddArtifact(items_, inventory, id);
    for (const char* id : kEmblems) AddStack(items_, id, inventory.CountOf(id));
    AddChests(items_, inventory);
    AddConsumables(items_, inventory);
    AddGears(items_);
    AddSigils(items_, Me().Data.KeyEvent->lostSigil.get());
    notiSoulStone->SetActive(
        std::ranges::any_of(items_, [](const BagItem& item) { return item.IsSoulstone() && item.IsDue(); }));
}

void PopupBag::Show() {
    std::vector<const BagItem*> shown;
    for (const BagItem& item : items_) {
        const bool isMisc = !item.IsGear() && !item.IsSoulstone();
        if (toggleAll->IsOn() || (toggleGears->IsOn() && item.IsGear()) ||
            (toggleSoulStone->IsOn() && item.IsSoulstone()) || (toggleMisc->IsOn() && isMisc))
            shown.push_back(&item);
    }
    Rows(content, shown.size(), [&](int i, ItemConsumableComp& cell) { cell.Setup(*shown[i]); });
}

}  // namespace talvenor
