#include <algorithm>

#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Toggle.h"
#include "heroes/summon/PopupChoiceCard.h"
#include "heroes/summon/PopupSummonHero.h"
#include "heroes/summon/UICardSummonComponent.h"
#include "items/ItemConsumableComp.h"
#include "items/ItemDetail.h"
#include "items/ItemGrid.h"
#include "items/PopupBag.h"
#include "items/PopupChoiceItem.h"
#include "items/PopupItemInfo.h"
#include "items/PopupReward.h"
#include "model/config/ConfigHero.h"
#include "model/data/PFHero.h"
#include "model/items/Consumables.h"

namespace talvenor::backend {

/// Uses items from the bag, by taps on the screen.
struct BagTest : OwnItemsTest {
    PopupBag& Bag() { return *ShownDialog<PopupBag>(); }
    /// Returns the shown cell of an item, or null.
    Ref<ItemConsumableComp> CellOf(ItemConsumableType type) {
        for (const auto& cell : Bag().content->GetAllInChildren<ItemConsumableComp>())
            if (cell->Item()->itemConsumableType == type) return cell;
        return nullptr;
    }
    void OpenBagAndTap(ItemConsumableType type) {
        Open<PopupBag>(UIDialogName::PopupBag);
        Loop::Run(0.5);
        ASSERT_TRUE(CellOf(type));
        Tap(&CellOf(type)->Owner());
        Loop::Run(0.3);
    }
};

TEST_F(BagTest, AsManyItemsAreUsedAsThePlayerChooses) {
    Change([](StoredPlayer& player) { player.AddItem("CHEST_10_GEM", 5); });
    const int gems = Me().Currency.Gem;
    OpenBagAndTap(ItemConsumableType::CHEST_10_GEM);
    auto* dialog = Front<PopupItemInfo>();
    ASSERT_TRUE(dialog);
    EXPECT_EQ(dialog->txtAmountSelect->GetText(), "5/5");
    EXPECT_EQ(dialog->txtButton->GetText(), Translate("UI_USE"));
    for (int taps = 0; taps < 3; ++taps) Tap(dialog->amount_select->FindChild("OnClickedLess"));
    EXPECT_EQ(dialog->txtAmountSelect->GetText(), "2/5");
    EXPECT_EQ(dialog->txtGain->GetText(), "+20");
    Tap(&dialog->mainBtn->Owner());
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_EQ(Me().Currency.Gem, gems + 20);
    EXPECT_EQ(Me().Inventory.CountOf("CHEST_10_GEM"), 3);
    EXPECT_EQ(CellOf(ItemConsumableType::CHEST_10_GEM)->txt_num->GetText(), "3");
}

TEST_F(BagTest, EachCellShowsWhatThePlayerHas) {
    Change([](StoredPlayer& player) {
        player.AddItem("Gear_Rare_Weapon_K_W_Stack", 4);
        player.AddItem("Gear_Epic_Head_K_W").SetInt("star", 3);
        player.AddItem("GOLD_2_HOURS", 12);
        player.AddItem("ELIXIR", 2);
        player.AddItem("ZEUS_AEGIS", 5);
        player.currencies["HE"] = 30;
    });
    std::string cells;
    auto& bag = Open<PopupBag>(UIDialogName::PopupBag);
    for (const auto& cell : bag.content->GetAllInChildren<ItemConsumableComp>()) {
        const ItemDetail& item = *cell->Item();
        cells += item.gearInstance            ? std::string(item.itemID)
                 : !item.currencyType.empty() ? std::string(item.currencyType)
                 : item.itemConsumableType != ItemConsumableType::NONE
                     ? std::string(ToString(item.itemConsumableType))
                     : std::string(ToString(item.itemRewardType));
        cells += " " + Plain(cell->txt_num) +
                 (cell->txtPlus->Owner().IsActive() ? Plain(cell->txtPlus) : "") + "\n";
    }
    EXPECT_EQ(cells,
              "HE 30\nELIXIR 2\nZEUS_AEGIS \nZEUS_AEGIS_FRAGMENT 4\nGOLD_2_HOURS 12\nGear_Epic_Head_K_W "
              "+3\nGear_Rare_Weapon_K_W_Stack 4\n");
    EXPECT_EQ(EmptyNoteOn(bag), "");
    Tap(&bag.toggleSoulStone->Owner());
    EXPECT_NE(EmptyNoteOn(bag), "") << "no soulstones";
}

TEST_F(BagTest, AnItemBringsWhatItPromises) {
    Change([](StoredPlayer& player) {
        player.statistics["stage"] = 605;
        for (const char* item : {"GOLD_6_HOURS", "HERO_EXP_2_HOURS", "HERO_ESSENCE_24_HOURS"})
            player.AddItem(item, 3);
    });
    for (const auto& [type, currency] : {std::pair{ItemConsumableType::GOLD_6_HOURS, "GO"},
                                         {ItemConsumableType::HERO_EXP_2_HOURS, "HX"},
                                         {ItemConsumableType::HERO_ESSENCE_24_HOURS, "HE"}}) {
        SCOPED_TRACE(currency);
        const int before = Me().Currency.Of(currency);
        OpenBagAndTap(type);
        Tap(Front<PopupItemInfo>()->amount_select->FindChild("OnClickedLess"));
        const int promised = std::stoi(std::string(Front<PopupItemInfo>()->txtGain->GetText()));
        EXPECT_GT(promised, 0);
        TapTwice(Front<PopupItemInfo>()->mainBtn);
        ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
        EXPECT_EQ(Me().Currency.Of(currency), before + promised);
        EXPECT_EQ(ShownDialog<PopupReward>()->itemGrid->listComps.at(0)->quantity, promised);
        EXPECT_EQ(Me().Inventory.CountOf(ToString(type)), 1);
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.3);
    }
}

TEST_F(BagTest, SoulstonesAreCombinedToHeroes) {
    Change([](StoredPlayer& player) {
        player.AddItem("EPIC_SOULSTONE", 2 * kSoulstonesOfAHero + 5);
        player.AddItem("RARE_SOULSTONE", kSoulstonesOfAHero - 1);
    });
    OpenBagAndTap(ItemConsumableType::RARE_SOULSTONE);
    EXPECT_TRUE(CellOf(ItemConsumableType::EPIC_SOULSTONE)->imgNotice->IsActive());
    EXPECT_FALSE(CellOf(ItemConsumableType::RARE_SOULSTONE)->imgNotice->IsActive());
    EXPECT_TRUE(Bag().notiSoulStone->IsActive());
    EXPECT_EQ(Front<PopupItemInfo>()->txtButton->GetText(), Translate("UI_COMBINE"));
    EXPECT_FALSE(Front<PopupItemInfo>()->mainBtn->IsInteractable()) << "one is missing";
    Front<PopupItemInfo>()->CloseDialog();
    Loop::Run(0.3);
    const size_t heroes = Me().Inventory.FindFromItemClass("Hero").size();
    OpenBagAndTap(ItemConsumableType::EPIC_SOULSTONE);
    EXPECT_EQ(Front<PopupItemInfo>()->txtAmountSelect->GetText(), "2/2");
    Tap(Front<PopupItemInfo>()->amount_select->FindChild("OnClickedLess"));
    TapTwice(Front<PopupItemInfo>()->mainBtn);
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_EQ(Me().Inventory.CountOf("EPIC_SOULSTONE"), kSoulstonesOfAHero + 5);
    const Items owned = Me().Inventory.FindFromItemClass("Hero");
    ASSERT_EQ(owned.size(), heroes + 1);
    const ItemDetail& shown = *ShownDialog<PopupReward>()->itemGrid->itemDetails().at(0);
    EXPECT_TRUE(Item(shown.itemID));
    EXPECT_EQ(shown.itemRarity, ItemRarity::Epic);
    Change([](StoredPlayer& player) { player.FindItem("EPIC_SOULSTONE")->RemainingUses = 5; });
    Bag().Shown();
    EXPECT_FALSE(Bag().notiSoulStone->IsActive()) << "not enough of any kind";
}

/// Soulstones bring shards of a hero whom the player already has. They are shown apart from new heroes.
TEST_F(BagTest, AHeroWhomThePlayerHasComesAsShards) {
    Change([](StoredPlayer& player) {
        for (const auto* hero : GameConfigManager::configHero->Records())
            if (!player.FindItem(hero->catalogId)) player.AddItem(hero->catalogId).ItemClass = "Hero";
        player.AddItem("EPIC_SOULSTONE", kSoulstonesOfAHero);
    });
    OpenBagAndTap(ItemConsumableType::EPIC_SOULSTONE);
    TapTwice(Front<PopupItemInfo>()->mainBtn);
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    const PopupReward& reward = *ShownDialog<PopupReward>();
    EXPECT_TRUE(reward.pnl_decor_duplicate->IsActive());
    EXPECT_FALSE(reward.pnl_decor_shard->IsActive()) << "that is for common heroes";
    EXPECT_FALSE(reward.itemGrid->Owner().IsActive()) << "no new hero";
    const Text shard = reward.duplicateGrid->giftPack()->Items.at(0);
    EXPECT_TRUE(shard.starts_with("shard_"));
    EXPECT_EQ(reward.duplicateGrid->giftPack()->ItemQuantities.at(0), Me().Inventory.CountOf(shard));
}

TEST_F(BagTest, ACardBringsAHeroOfTheChosenRace) {
    Change([](StoredPlayer& player) { player.AddItem("HERO_CHOICE_EPIC_CARD", 2); });
    OpenBagAndTap(ItemConsumableType::HERO_CHOICE_EPIC_CARD);
    EXPECT_FALSE(Front<PopupItemInfo>()->amount_select->IsActive()) << "one at a time";
    Tap(&Front<PopupItemInfo>()->mainBtn->Owner());
    ASSERT_TRUE(Wait([&] { return Front<PopupChoiceCard>(); }));
    Loop::Run(0.3);
    PopupChoiceCard& choice = *Front<PopupChoiceCard>();
    EXPECT_FALSE(choice.btnConfirm->IsInteractable());
    const Ref<SceneObject> card = choice.cardContent->Child(2);
    card->Get<Button>()->Click();
    const std::string race(card->GetInChildren<Label>()->GetText());
    TapTwice(choice.btnConfirm);
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupSummonHero>(); }));
    const ConfigHeroRecord& hero =
        *ShownDialog<PopupSummonHero>()->pnlCards->Child(0)->Get<UICardSummonComponent>()->Hero();
    EXPECT_EQ(Translate("ChessName/UI_RACE_" + ToUpper(hero.races)), race);
    EXPECT_EQ(hero.GetHeroRarity(), ItemRarity::Epic);
    EXPECT_TRUE(Item(hero.catalogId));
    EXPECT_EQ(Me().Inventory.CountOf("HERO_CHOICE_EPIC_CARD"), 1);
}

TEST_F(BagTest, AChestGivesTheChosenPiece) {
    Change([](StoredPlayer& player) {
        player.statistics["stage"] = 3001;
        player.AddItem("GearChoiceChest_Human", 2);
    });
    auto& bag = Open<PopupBag>(UIDialogName::PopupBag);
    Tap(&bag.content->GetInChildren<ItemConsumableComp>()->Owner());
    ASSERT_TRUE(Wait([&] { return Front<PopupChoiceItem>(); }));
    Loop::Run(0.3);
    const Ref<SceneObject> row = Front<PopupChoiceItem>()->itemContent->Child(2);
    const Text chosen = row->GetInChildren<ItemDetailsComp>()->Item()->itemID;
    TapTwice(row, "btnSelect");
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    const Items gears = Me().Inventory.FindFromItemClass("Gear");
    ASSERT_EQ(gears.size(), 1u);
    EXPECT_EQ(gears[0]->ItemId + "_Stack", chosen);
    EXPECT_EQ(PFGear::GetRaceBonus(*gears[0]), ERace::Human);
    EXPECT_EQ(Me().Inventory.CountOf("GearChoiceChest_Human"), 1);
}

TEST_F(BagTest, AWholeChestIsDividedBetweenTheRaces) {
    Change([](StoredPlayer& player) {
        player.statistics["stage"] = 605;
        player.AddItem("ITEM_EMBLEM", 3);
    });
    OpenBagAndTap(ItemConsumableType::ITEM_EMBLEM);
    auto* dialog = Front<PopupChoiceItem>();
    ASSERT_TRUE(dialog);
    EXPECT_FALSE(dialog->btnUse->IsInteractable()) << "nothing is chosen";
    for (int race : {0, 0, 1, 1})  // the last tap finds nothing left
        Tap(dialog->itemContent->Child(race)->FindChild("pnlChoiceAmount/btnMore"));
    EXPECT_EQ(dialog->txtAmountChoice->GetText(), "3/3");
    for (int race : {0, 1, 2})
        EXPECT_EQ(dialog->itemContent->Child(race)->FindChild("item/imgCover")->IsActive(), race == 2)
            << race;
    Tap(&dialog->btnUse->Owner());
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_EQ(Me().Inventory.CountOf("EMBLEM_BEAST"), 2);
    EXPECT_EQ(Me().Inventory.CountOf("EMBLEM_ELF"), 1);
    EXPECT_EQ(Me().Inventory.CountOf("ITEM_EMBLEM"), 0);
}

TEST_F(BagTest, EachItemIsInTheWholeBagAndInOneOtherTab) {
    Change([](StoredPlayer& player) {
        for (const char* item : {"Gear_Rare_Weapon_K_W_Stack", "RARE_SOULSTONE", "ELIXIR", "GOLD_2_HOURS"})
            player.AddItem(item);
    });
    auto& bag = Open<PopupBag>(UIDialogName::PopupBag);
    const auto count = [&](const Ref<Toggle>& tab) {
        Tap(&tab->Owner());
        return bag.content->GetAllInChildren<ItemConsumableComp>().size();
    };
    const size_t gears = count(bag.toggleGears), stones = count(bag.toggleSoulStone),
                 others = count(bag.toggleMisc);
    EXPECT_EQ(gears, 1u);
    EXPECT_EQ(stones, 1u);
    EXPECT_EQ(count(bag.toggleAll), gears + stones + others);
}

}  // namespace talvenor::backend
