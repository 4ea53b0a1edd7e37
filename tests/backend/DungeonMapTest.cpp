#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "items/PopupReward.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/items/GiftPack.h"
#include "model/modes/DungeonMode.h"
#include "modes/PopupAdventureCompleted.h"
#include "modes/dungeon/DungeonStep.h"
#include "modes/dungeon/PopupDungeon.h"
#include "modes/dungeon/UIDungeonElixir.h"
#include "modes/dungeon/UIDungeonNode3D.h"
#include "modes/dungeon/UIDungeonNodeComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

/// A hurried player on the map of the dungeon.
struct DungeonMapTest : OwnItemsTest {
    using Kind = DungeonNodeType;

    std::shared_ptr<DungeonMode> Run() { return Me().Data.KeyGameMode.DungeonMode; }
    void Stand(int number, Kind left, Kind right) {
        Change([&](StoredPlayer& player) {
            player.Edit<DungeonMode>([&](auto& run) {
                run.nextNode = std::make_shared<PFDungeonNode>(
                    PFDungeonNode{.node = number, .nodeLeft = left, .nodeRight = right});
                run.listHeroes = {std::make_shared<BattleHeroInfo>(
                    BattleHeroInfo{.idx = 1, .id = 2, .instanceId = "sp_1", .level = 5, .hpPercent = 0.3f})};
            });
            player.AddItem("ELIXIR", 2);
        });
    }
    PopupDungeon& Enter() {
        auto& dialog = Open<PopupDungeon>(UIDialogName::PopupDungeon);
        EXPECT_TRUE(Wait([&] { return Place(Run()->nextNode->node, true); }));
        return dialog;
    }
    /// Opens the map of a floor whose last chest holds ten gems, and waits until the map is there.
    PopupDungeon& EnterBeforeLastChest() {
        Change([&](StoredPlayer& player) {
            player.Edit<DungeonMode>([&](auto& run) {
                run.giftPackFinishedFloor = std::make_shared<GiftPack>();
                run.giftPackFinishedFloor->IncGem(10);
            });
        });
        auto& dialog = Open<PopupDungeon>(UIDialogName::PopupDungeon);
        EXPECT_TRUE(Wait([&] { return Map(); }));
        Loop::Run(0.5);
        return dialog;
    }
    static Ref<UIDungeonNode3D> Map() { return Scenes::Find<UIDungeonNode3D>(); }
    /// Returns a place that is open; empty if there is none.
    static Ref<UIDungeonNodeComp> Place(int number, bool isLeft) {
        for (const Ref<SceneObject>& root : Scenes::Roots())
            for (const Ref<UIDungeonNodeComp>& place : root->GetAllInChildren<UIDungeonNodeComp>())
                if (place->nodeInfo && place->nodeInfo->node == number && place->isLeftNode == isLeft)
                    return place;
        return nullptr;
    }
};

TEST_F(DungeonMapTest, WhoeverTapsTwiceGoesOneStep) {
    Stand(2, Kind::CHEST, Kind::STORE);
    Enter();
    const int gems = Me().Currency.Gem;
    const auto chest = Place(2, true);
    chest->OnClickedExamineNode();
    chest->OnClickedExamineNode();
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    Loop::Run(0.5);
    EXPECT_FALSE(Place(3, true)) << "the reward would hide how the way goes on";
    ShownDialog<PopupReward>()->OnClick();
    EXPECT_TRUE(Wait([&] { return Place(3, true); }));
    EXPECT_EQ(Run()->nextNode->node, 3);
    EXPECT_EQ(Me().Currency.Gem, gems + 10);
}

TEST_F(DungeonMapTest, AnElixirIsSpentOnceAndOnlyWhenSomebodyNeedsIt) {
    Stand(3, Kind::NORMAL_BATTLE, Kind::ELITE_BATTLE);
    PopupDungeon& dialog = Enter();
    for (int cup = 0; cup < 2; ++cup) {
        dialog.OnClickedElixir();
        EXPECT_EQ(dialog.pnlElixir->txtElixirOwned->GetText(), cup == 0 ? "2" : "1");
        const auto heroes = dialog.pnlElixir->heroContent->GetAllInChildren<HeroTierComp>();
        const bool isHurt = cup == 0;
        EXPECT_NEAR(heroes.at(0)->imgFillHP->Fill(), isHurt ? 0.3f : 1, 0.01f);
        dialog.pnlElixir->OnClickedConfirm();
        dialog.pnlElixir->OnClickedConfirm();
        ASSERT_TRUE(Wait([&] { return Run()->listHeroes[0]->hpPercent == 1 && !DungeonStep::IsAwaited(); }));
        Loop::Run(0.3);
        EXPECT_EQ(Me().Inventory.NumElixir(), 1);
    }
    dialog.HideElixir();
    Change(
        [](StoredPlayer& player) { player.items.Remove(Text(player.FindItem("ELIXIR")->ItemInstanceId)); });
    dialog.OnClickedElixir();
    dialog.pnlElixir->OnClickedConfirm();
    EXPECT_TRUE(dialog.pnl_not_enough->IsActive());
}

/// Two days pass while the map is open, and a new run begins.
TEST_F(DungeonMapTest, ANewRunIsShownAtOnce) {
    Stand(5, Kind::HEAL, Kind::STORE);
    Enter();
    Change([&](StoredPlayer& player) {
        player.Edit<DungeonMode>([&](auto& run) {
            run.sessionTime = run.sessionTime.AddDays(2);
            run.nextNode = std::make_shared<PFDungeonNode>(
                PFDungeonNode{.node = 1, .nodeLeft = Kind::NORMAL_BATTLE, .nodeRight = Kind::ELITE_BATTLE});
        });
    });
    EXPECT_TRUE(Wait([&] { return Place(1, true) && !Place(5, true); }));
}

TEST_F(DungeonMapTest, AnEmptyChestOpensTheGate) {
    Stand(20, Kind::DOOR, Kind::NONE);
    auto& dialog = EnterBeforeLastChest();
    EXPECT_FALSE(dialog.btnNextFloor->Owner().IsActive());
    for (int taps = 0; taps < 2; ++taps) Map()->OnClickedClaimRewardEndFloor();
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    Loop::Run(0.5);
    ShownDialog<PopupReward>()->OnClick();
    ASSERT_TRUE(Wait([&] { return dialog.btnNextFloor->Owner().IsActive(); }));
    dialog.OnClickedChangeNextFloor();
    EXPECT_TRUE(Wait([&] { return Run()->floor == 1 && Place(1, true); }));
}

TEST_F(DungeonMapTest, TheLastChestEndsTheRun) {
    Stand(11, Kind::EMPTY, Kind::NONE);
    Change([&](StoredPlayer& player) {
        player.Edit<DungeonMode>([&](auto& run) {
            run.floor = DungeonMode::kLastFloor;
            run.currentNode = std::make_shared<PFDungeonNode>(PFDungeonNode{.node = 10});
        });
    });
    auto& dialog = EnterBeforeLastChest();
    EXPECT_EQ(dialog.txtFloor->GetText(), "Dungeon: Floor 3");
    EXPECT_FALSE(dialog.btnElixir->Owner().IsActive()) << "there is nobody left to fight";
    Map()->OnClickedClaimRewardEndFloor();
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    Loop::Run(0.5);
    ShownDialog<PopupReward>()->OnClick();
    ASSERT_TRUE(Wait([&] { return Front<PopupAdventureCompleted>(); }));
    EXPECT_EQ(dialog.txtFloor->GetText(), "Dungeon: " + Translate("UI_FINISH"));
    EXPECT_FALSE(dialog.btnNextFloor->Owner().IsActive());
    Front<PopupAdventureCompleted>()->OnClickedContinue();
    EXPECT_TRUE(Wait([&] { return dialog.state == DialogState::Hidden; }));
    EXPECT_TRUE(Menu()->Owner().IsShown());
}

}  // namespace talvenor::backend
