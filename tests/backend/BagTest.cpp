#include <algorithm>

#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/ui/Toggle.h"
#include "items/ItemConsumableComp.h"
#include "items/PopupBag.h"
#include "items/PopupChoiceItem.h"
#include "items/PopupItemInfo.h"
#include "items/PopupReward.h"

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
    for (int taps = 0; taps < 3; ++taps) Tap(dialog->amount_select->FindChild("OnClickedLess"));
    EXPECT_EQ(dialog->txtAmountSelect->GetText(), "2/5");
    EXPECT_EQ(dialog->txtGain->GetText(), "+20");
    Tap(&dialog->mainBtn->Owner());
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_EQ(Me().Currency.Gem, gems + 20);
    EXPECT_EQ(Me().Inventory.CountOf("CHEST_10_GEM"), 3);
    EXPECT_EQ(CellOf(ItemConsumableType::CHEST_10_GEM)->txt_num->GetText(), "3");
}

TEST_F(BagTest, AWholeChestIsDividedBetweenTheRaces) {
    Change([](StoredPlayer& player) {
        player.statistics["stage"] = 605;
        player.AddItem("ITEM_EMBLEM", 3);
    });
    OpenBagAndTap(ItemConsumableType::ITEM_EMBLEM);
    auto* dialog = Front<PopupChoiceItem>();
    ASSERT_TRUE(dialog);
    for (int race : {0, 0, 1, 1})  // the last tap finds nothing left
        Tap(dialog->itemContent->Child(race)->FindChild("pnlChoiceAmount/btnMore"));
    EXPECT_EQ(dialog->txtAmountChoice->GetText(), "3/3");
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
