#include <gmock/gmock.h>

#include <algorithm>
#include <map>

#include "OwnItemsTest.h"
#include "TestClient.h"
#include "engine/describe/Equal.h"
#include "engine/draw/Picture.h"
#include "engine/input/BoxCollider.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemGrid.h"
#include "items/PopupItemInfo.h"
#include "items/PopupLevelUp.h"
#include "items/runes/PlayerRuneManager.h"
#include "items/runes/UIRuneComp.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/ConfigRune.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/items/PFItemRune.h"
#include "model/modes/BountyHunter.h"
#include "model/modes/BountyQuest.h"
#include "model/modes/BountyTeam.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/TowerRaceMode.h"
#include "model/modes/TrailAscensionInfo.h"
#include "model/modes/UltimateChoices.h"
#include "model/rules/GameFormula.h"
#include "modes/EnemyPlaces.h"
#include "modes/PopupAdvanceBattle.h"
#include "modes/PopupRecruitHero.h"
#include "modes/bounty/PopupBountyHunter.h"
#include "modes/bounty/UIBountyComp.h"
#include "modes/dungeon/DungeonStep.h"
#include "modes/dungeon/PopupChoiceItemStore.h"
#include "modes/dungeon/PopupChooseRune.h"
#include "modes/dungeon/PopupDungeon.h"
#include "modes/dungeon/UIDungeonNodeComp.h"
#include "modes/matrix/PopupMatrixGame.h"
#include "modes/matrix/PopupMatrixStageInfo.h"
#include "modes/matrix/UIMatrixStageSelection.h"
#include "modes/tower/PopupTowerRace.h"
#include "modes/trail/AscensionChest.h"
#include "modes/trail/PopupTrailAscension.h"
#include "modes/trail/UIAscensionCollectReward.h"
#include "modes/trail/UITrailAscensionBattleInfo.h"
#include "modes/trail/UITrailAscensionFloorComp.h"
#include "shop/StoreSlot.h"
#include "ui/ActionBackUI.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

/// A player who has come far enough for all ways to play.
struct ModeScreensTest : OwnItemsTest {
    void SetUp() override {
        OwnItemsTest::SetUp();
        Change([](StoredPlayer& player) {
            player.statistics["stage"] = 2001;
            player.currencies["GE"] = 5000;
        });
        Loop::Run(1);
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.5);
    }
    StoredPlayer& Kept() { return *backend->Game().Players().Find(Me().PlayerId); }
    bool IsOn(const Ref<Button>& button) { return button->IsEnabledAndShown() && button->IsInteractable(); }
};

TEST_F(ModeScreensTest, AFloorOfTheTrailOffersWhatCanBeDoneThere) {
    Change([](StoredPlayer& player) {
        player.Edit<TrailAscensionInfo>([](auto& trail) {
            trail.currentFloorUnlocked = 3;
            trail.listRewardsUnlocked = {{1, {0, 1}}, {2, {0, 1, 2}}};
        });
    });
    auto& trail = Open<PopupTrailAscension>(UIDialogName::PopupTrailAscension);
    const auto floor = [&](int number) -> UITrailAscensionFloorComp& {
        for (const auto& row : trail.floorContent->GetAllInChildren<UITrailAscensionFloorComp>())
            if (row->Floor() == number) return *row;
        throw std::runtime_error("no such floor");
    };
    for (const int number : {1, 2, 3, 4}) {
        EXPECT_EQ(IsOn(floor(number).btnChallenge), number == 3) << number;
        EXPECT_EQ(IsOn(floor(number).btnHelp), number == 3) << number;
        EXPECT_EQ(IsOn(floor(number).btnAgain), number < 3) << number;
        EXPECT_EQ(floor(number).rewardContent->IsActive(), number < 4) << number;
    }
    EXPECT_EQ(Caption(floor(1).btnAgain), Translate("UI_CHALLENGE")) << "a chest is still to be earned";
    EXPECT_EQ(Caption(floor(2).btnAgain), Translate("UI_INFO"));
    const auto chest = [&](int place) { return floor(1).rewardContent->Child(place)->Get<AscensionChest>(); };
    floor(1).btnAgain->Click();
    const auto conditions = trail.uiBattleInfo->conditionContent->GetAllInChildren<AscensionConditionComp>();
    ASSERT_EQ(conditions.size(), 3u);
    for (size_t i = 0; i < 3; ++i) EXPECT_EQ(conditions[i]->imgTick->IsActive(), i < 2) << i;
    trail.uiBattleInfo->Hide();
    EXPECT_TRUE(chest(0)->imgReady->IsActive() && chest(1)->imgReady->IsActive());
    EXPECT_FALSE(chest(2)->imgReady->IsActive());
    for (int taps = 0; taps < 2; ++taps) chest(1)->OnClick();
    const auto& reward = GameConfigManager::ConfigTrailAscension->GetListRewardsByFloor(1)->rewards[1];
    const GiftPack given = TakeReward();
    EXPECT_TRUE(given.Items.Contains(reward.itemId) || given.GetPrimitiveInt(reward.itemId) > 0);
    EXPECT_TRUE(chest(1)->imgClaimed->IsActive());
    EXPECT_EQ(chest(1)->imgChest->GetPicture()->Name(), "chest_silver_empty_2");
    EXPECT_EQ(chest(2)->imgChest->GetPicture()->Name(), "chest_golden");
    EXPECT_FALSE(chest(1)->imgReady->IsActive());
    EXPECT_FALSE(chest(0)->imgClaimed->IsActive());
    EXPECT_EQ(Kept().Section<TrailAscensionInfo>().listRewardsClaimed.Get(1), List<int>{1});
    chest(2)->OnClick();
    EXPECT_TRUE(trail.pnlItemToolCondition->IsActive()) << "it tells what has to be done for it";
    ActionBackUI::EventBack();

    const int gems = Me().Currency.Gem;
    floor(3).btnHelp->Click();
    ASSERT_TRUE(trail.pnlHelpRequest->IsActive());
    const int price = std::stoi(Caption(trail.btnAskForHelp));
    TapTwice(trail.btnAskForHelp);
    EXPECT_TRUE(Wait([&] { return !trail.pnlHelpRequest->IsActive(); }));
    EXPECT_EQ(Me().Currency.Gem, gems - price);
    floor(3).btnHelp->Click();
    EXPECT_FALSE(trail.pnlHelpRequest->IsActive()) << "once for each floor";

    floor(3).btnChallenge->Click();
    ASSERT_TRUE(trail.uiBattleInfo->Owner().IsActive());
    EXPECT_EQ(trail.uiBattleInfo->txtFloor->GetText(), "Floor 3");
    const auto& enemies = GameConfigManager::ConfigTrailAscension->GetEnemyInfoByFloor(3)->formation;
    const auto tiles = trail.uiBattleInfo->enemyContent->Owner().GetAllInChildren<HeroTierComp>();
    for (const auto& enemy : enemies) EXPECT_EQ(tiles.at(enemy.idx)->heroId, enemy.id);
    trail.uiBattleInfo->btnBattle->Click();
    ASSERT_TRUE(Wait([&] { return TeamSetup() && TeamSetup()->state == DialogState::Shown; }));
    Loop::Run(0.5);
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    GameManager::instance->Decide(BattleResult::WIN);
    ASSERT_TRUE(Wait([&] { return Result(); }));
    const auto done = Result()->tsQuestContent->GetAllInChildren<ResultConditionRow>();
    ASSERT_FALSE(done.empty());
    const auto earned = Kept().Section<TrailAscensionInfo>().listRewardsUnlocked.Get(3);
    for (size_t i = 0; i < done.size(); ++i)
        EXPECT_EQ(done[i]->imgDone->IsActive(), earned.Contains(static_cast<int>(i))) << i;
}

TEST_F(ModeScreensTest, TheUpperFloorsOfTheTrailOpenLater) {
    for (const bool isOpen : {false, true}) {
        Change([&](StoredPlayer& player) {
            player.Edit<TrailAscensionInfo>([&](auto& trail) {
                trail.currentFloorUnlocked = 11;
                trail.nextTimeOpenFullFloor = UtcTime::Now().AddDays(isOpen ? -1 : 1);
            });
        });
        auto& trail = Open<PopupTrailAscension>(UIDialogName::PopupTrailAscension);
        for (const auto& row : trail.floorContent->GetAllInChildren<UITrailAscensionFloorComp>())
            if (row->Floor() == 11) {
                EXPECT_EQ(Caption(row->btnChallenge), Translate(isOpen ? "UI_CHALLENGE" : "UI_INFO"));
                row->btnChallenge->Click();
            }
        EXPECT_EQ(trail.uiBattleInfo->txtTimeUnlock->Owner().IsActive(), !isOpen);
        EXPECT_EQ(trail.uiBattleInfo->btnBattle->IsInteractable(), isOpen);
        trail.CloseDialog();
        Loop::Run(0.5);
    }
}

TEST_F(ModeScreensTest, TheTrailsFinalRewardIsTheChosenOne) {
    Change([](StoredPlayer& player) {
        player.Edit<TrailAscensionInfo>([](auto& trail) { trail.currentFloorUnlocked = 21; });
    });
    auto& trail = Open<PopupTrailAscension>(UIDialogName::PopupTrailAscension);
    trail.ShowUltimateRewards();
    UIAscensionCollectReward& panel = *trail.uiCollectReward;
    const auto slot = [&] { return panel.slotRewardContent->Child(0)->Get<ItemDetailsComp>(); };
    const auto tap = [](const Ref<SceneObject>& tile) { tile->GetInChildren<Button>()->Click(); };
    EXPECT_TRUE(slot()->IsEmpty());
    tap(&slot()->Owner());
    ASSERT_TRUE(panel.pnlItemChoiceList->IsActive());
    EXPECT_FALSE(panel.btnCollect->Owner().IsActive()) << "the choice comes first";
    const auto choice = panel.listChoiceRewardContent->Child(1)->Get<ItemDetailsComp>();
    const Text chosen = choice->Item()->itemID;
    tap(&choice->Owner());
    ASSERT_TRUE(choice->isSelected());
    EXPECT_FALSE(panel.listChoiceRewardContent->Child(0)->Get<ItemDetailsComp>()->isSelected());
    panel.OnClickedBack();
    ASSERT_TRUE(Wait([&] { return panel.itemSelect.empty(); }));
    ASSERT_TRUE(slot()->Item());
    EXPECT_EQ(slot()->Item()->itemID, chosen);
    TapTwice(panel.btnCollect);
    const auto& reward = *GameConfigManager::ConfigTrailAscensionUltiReward->Records()[0];
    EXPECT_TRUE(TakeReward().Items.Contains(UltimateChoices(reward)[1].itemId));
    EXPECT_TRUE(slot()->isSelected()) << "taken";
    EXPECT_EQ(Kept().Section<TrailAscensionInfo>().listUltiRewardsClaimed.Count(), 1);
}

TEST_F(ModeScreensTest, TheTowersOfOtherDaysAreClosed) {
    Change([](StoredPlayer& player) {
        player.statistics["towerLevel"] = 7;
        player.statistics["towerLevelElf"] = 4;
        player.statistics["towerLevelUndead"] = 9999;
    });
    const auto& dialog = Open<PopupTowerRace>(UIDialogName::PopupTowerRace);
    const auto towers = dialog.comps->GetAllInChildren<UITowerRaceComp>();
    ASSERT_EQ(towers.size(), 6u);
    for (size_t i = 0; i < towers.size(); ++i)
        EXPECT_EQ(towers[i]->pnl_deactiveDate->IsActive(), i > 1) << "two are open on a Tuesday: " << i;
    EXPECT_EQ(towers[0]->txt_progress->GetText(), "Floor 7");
    EXPECT_EQ(towers[1]->txtName->GetText(), Translate("UI_TOWER_ELF"));
    EXPECT_EQ(towers[1]->txt_progress->GetText(), "Floor 4");
    EXPECT_EQ(towers[5]->txt_progress->GetText(), Translate("UI_FINISH"));
    EXPECT_EQ(towers[2]->txt_activeDate->GetText(), Translate("UI_OPEN_BEAST_TOWER_DAY"));
    towers[2]->OnClick();
    EXPECT_EQ(dialog.state, DialogState::Shown);
    towers[1]->OnClick();
    EXPECT_NE(dialog.state, DialogState::Shown);
}

TEST_F(ModeScreensTest, AStageOfTheMatrixIsBegunAndGivenUp) {
    auto& stages = Open<PopupMatrixStageInfo>(UIDialogName::PopupMatrixStageInfo);
    const auto card = [&](int place) { return stages.stageContent->Child(place)->Get<UIMatrixStageComp>(); };
    EXPECT_FALSE(card(0)->imgStageLocked->IsActive());
    EXPECT_TRUE(card(0)->imgNoti->IsActive());
    EXPECT_FALSE(card(0)->imgUnderWay->IsActive());
    EXPECT_TRUE(card(1)->imgStageLocked->IsActive());
    EXPECT_FALSE(card(1)->imgNoti->IsActive()) << "there is nothing to do yet";
    card(1)->OnClickedSelect();
    EXPECT_TRUE(stages.stageRequirement->Owner().IsActive());
    EXPECT_TRUE(stages.stageRequirement->imgTickUnlockAt->IsActive());
    EXPECT_FALSE(stages.stageRequirement->imgTickProgression->IsActive()) << "the first one isn't done";
    stages.stageRequirement->HideUI();

    card(0)->OnClickedSelect();
    UIMatrixStageSelection& selection = *stages.stageSelection;
    EXPECT_EQ(selection.txtStageName->GetText(), card(0)->txtStageName->GetText());
    EXPECT_EQ(selection.txtStageProgress->GetText(), "0%");
    Tap(&selection.txtStageInfo->Owner());
    EXPECT_TRUE(selection.Owner().IsShown()) << "the tap has only missed a button";
    const auto& stage = *GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(1);
    const auto& rewards = *selection.uiRemainingReward;
    const struct {
        EMatrixTile kind;
        const Ref<Label>& progress;
        void (UIMatrixStageSelection::*show)();
    } chests[] = {
        {EMatrixTile::WOOD_CHEST, selection.txtProgressWood, &UIMatrixStageSelection::OnClickedShowWood},
        {EMatrixTile::GOLD_CHEST, selection.txtProgressGold, &UIMatrixStageSelection::OnClickedShowGold}};
    for (const auto& chest : chests) {
        GiftPack promised;
        int count = 0;
        for (const auto& [floor, tiles] : stage.listTileInfo)
            for (const auto& tile : tiles)
                if (tile.tile == chest.kind) tile.SetGiftPack(promised), ++count;
        EXPECT_EQ(chest.progress->GetText(), "0/" + std::to_string(count));
        (selection.*chest.show)();
        ASSERT_TRUE(rewards.Owner().IsActive());
        EXPECT_TRUE(IsEqual(*rewards.itemGrid->giftPack(), promised)) << ToString(chest.kind);
        selection.uiRemainingReward->HideUI();
    }
    EXPECT_TRUE(Wait([&] { return !card(0)->imgNoti->IsActive(); })) << "seen";
    EXPECT_FALSE(selection.btnFinishStage->Owner().IsActive());
    selection.btnBeginStage->Click();
    ASSERT_TRUE(Wait([&] { return Front<PopupMatrixGame>(); }));
    Loop::Run(1.5);
    EXPECT_EQ(Kept().Section<MatrixMode>().CurrentStage(), 1);
    Front<PopupMatrixGame>()->CloseDialog();
    Loop::Run(1.5);

    Open<PopupMatrixStageInfo>(UIDialogName::PopupMatrixStageInfo);
    EXPECT_TRUE(card(0)->imgUnderWay->IsActive());
    card(0)->OnClickedSelect();
    TapTwice(selection.btnFinishStage);
    Answer("UI_YES");
    EXPECT_TRUE(Wait([&] { return !card(0)->imgUnderWay->IsActive(); }));
    EXPECT_FALSE(selection.Owner().IsActive());
    EXPECT_LT(Kept().Section<MatrixMode>().CurrentStage(), 1);
}

/// Sends two heroes to the two quests that they suffice for, fetches them, and pays for other quests.
TEST_F(ModeScreensTest, AllBountiesAreSentOutAndFetchedAtOnce) {
    List<int> ids = kEmpty;
    Change([&](StoredPlayer& player) {
        GiftPack points;
        points.IncVipExp(4600);  // VIP 6
        player.Grant(points);
    });
    Change([&](StoredPlayer& player) {
        player.Edit<BountyHunter>([&](auto& bounty) {
            bounty.level = 2;
            for (const auto& quest : bounty.normalQuests) {
                const bool isFirst = ids.empty();
                quest->rarity = 0;
                quest->reward = {{"GE", 15}};
                quest->raceRequired = {ERace::Human, ERace::Elf, ERace::Beast, ERace::Undead, ERace::Goblin};
                if (ids.Count() == 2) continue;
                quest->raceRequired = {
                    BountyCandidate::Of(*player.FindItem(isFirst ? "hero_Kha" : "hero_Durin"))->race};
                ids.push_back(quest->id);
            }
        });
    });
    auto& board = Open<PopupBountyHunter>(UIDialogName::PopupBountyHunter);
    const auto rows = [&](Ref<Button> UIBountyComp::*button) {
        List<int> found = kEmpty;
        for (const auto& row : board.bounty_content->GetAllInChildren<UIBountyComp>())
            if ((&*row->*button)->IsEnabledAndShown()) found.push_back(row->Quest()->id);
        std::ranges::sort(found);
        return found;
    };
    std::ranges::sort(ids);
    const int all = rows(&UIBountyComp::btn_assign).Count();
    board.OnCollectAllClicked();
    board.OnAssignAllClicked();
    ASSERT_TRUE(board.pnl_auto_assign->IsActive());
    for (int taps = 0; taps < 2; ++taps) board.OnConfirmDepartAllClicked();
    EXPECT_TRUE(Wait([&] { return rows(&UIBountyComp::btn_progress) == ids; }));
    EXPECT_EQ(rows(&UIBountyComp::btn_assign).Count(), all - 2);
    EXPECT_FALSE(Question().isShown());

    int gems = Me().Currency.Gem;
    const int price = std::stoi(Caption(board.btn_refresh));
    board.btn_refresh->Click();
    Answer("UI_YES");
    EXPECT_TRUE(Wait([&] { return Me().Currency.Gem == gems - price; }));
    EXPECT_EQ(rows(&UIBountyComp::btn_progress), ids) << "they stay";

    Clock::SetUtcNow(UtcTime::Now().AddSeconds(11 * 3600));
    EXPECT_TRUE(Wait([&] { return rows(&UIBountyComp::btn_collect) == ids; }));
    gems = Me().Currency.Gem;
    TapTwice(board.btnCollectAll);
    EXPECT_EQ(TakeReward().GetPrimitiveInt("GE"), 30);
    EXPECT_EQ(Me().Currency.Gem, gems + 30);
    EXPECT_TRUE(rows(&UIBountyComp::btn_collect).empty());
}

/// A player in the dungeon, before a step of the test's choice.
struct DungeonScreensTest : ModeScreensTest {
    using Kind = DungeonNodeType;

    std::shared_ptr<DungeonMode> Run() { return Me().Data.KeyGameMode.DungeonMode; }
    Ref<UIDungeonNodeComp> Place(bool isLeft) {
        for (const Ref<SceneObject>& root : Scenes::Roots())
            for (const Ref<UIDungeonNodeComp>& place : root->GetAllInChildren<UIDungeonNodeComp>())
                if (place->nodeInfo && place->nodeInfo->node == Run()->nextNode->node &&
                    place->isLeftNode == isLeft)
                    return place;
        return nullptr;
    }
    void Examine(Kind left, Kind right, bool isLeft, const std::function<void(PFDungeonNode&)>& change = {}) {
        Change([&](StoredPlayer& player) {
            player.Edit<DungeonMode>([&](auto& run) {
                run.nextNode->node = 2;
                run.nextNode->nodeLeft = left;
                run.nextNode->nodeRight = right;
                run.nextNode->nodeChosen = -1;
                if (change) change(*run.nextNode);
            });
        });
        Open<PopupDungeon>(UIDialogName::PopupDungeon);
        ASSERT_TRUE(Wait([&] { return Place(isLeft); }));
        Loop::Run(1);
        Place(isLeft)->OnClickedExamineNode();
        Loop::Run(0.5);
    }
};

TEST_F(DungeonScreensTest, EachWayShowsItsOwnFight) {
    const auto team = [](int id) {
        return List<std::shared_ptr<BattleHeroInfo>>{
            std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = 1, .id = id, .level = 9, .hpPercent = 1})};
    };
    const struct {
        bool isLeft;
        const char* title;
        int enemy, gold;
    } ways[] = {{true, "UI_NORMAL_BATTLE", 4, 100}, {false, "UI_HARD_BATTLE", 9, 300}};
    Change([](StoredPlayer& player) {
        std::map<int, int> wanted{{static_cast<int>(ItemRarity::Legendary), 2},
                                  {static_cast<int>(ItemRarity::Rare), 1}};  // runes of each rarity
        player.Edit<DungeonMode>([&](auto& run) {
            for (const auto* rune : GameConfigManager::configRune->Records())
                if (wanted[rune->rarity]-- > 0)
                    run.listRunes.push_back(std::make_shared<PFItemRune>(PFItemRune{.id = rune->id}));
        });
    });
    for (const auto& way : ways) {
        Examine(Kind::NORMAL_BATTLE, Kind::ELITE_BATTLE, way.isLeft, [&](auto& node) {
            node.listEnemiesNormal = team(4);
            node.listEnemiesHard = team(9);
            node.giftPackNormal = std::make_shared<GiftPack>();
            node.giftPackNormal->IncGold(100);
            node.giftPackHard = std::make_shared<GiftPack>();
            node.giftPackHard->IncGold(300);
            node.giftPackHard->AddItem("DUNGEON_TREASURE", 2);
        });
        EXPECT_EQ(ShownDialog<PopupDungeon>()->txtFloor->GetText(), "Dungeon: Floor 1");
        const auto expectFight = [&](const char* button) {
            ASSERT_TRUE(Wait([&] { return Front<PopupAdvanceBattle>(); }));
            Loop::Run(0.5);
            const PopupAdvanceBattle& dialog = *Front<PopupAdvanceBattle>();
            EXPECT_EQ(dialog.txtTitle->GetText(), Translate(way.title));
            EXPECT_EQ(Caption(dialog.btnAdvance), Translate(button));
            EXPECT_EQ(dialog.enemyContent->Owner().GetAllInChildren<HeroTierComp>()[1]->heroId, way.enemy);
            ASSERT_FALSE(dialog.itemGrid->itemDetails().empty());
            EXPECT_EQ(dialog.itemGrid->itemDetails()[0]->num, way.gold);
            const bool hasTreasure = std::ranges::any_of(dialog.itemGrid->itemDetails(), [](const auto& one) {
                return one->itemRewardType == ItemRewardType::DUNGEON_TREASURE;
            });
            EXPECT_EQ(hasTreasure, !way.isLeft) << "it lies on the hard way";
        };
        expectFight("UI_ADVANCE");
        TapTwice(Front<PopupAdvanceBattle>()->btnAdvance);
        ASSERT_TRUE(Wait([&] { return TeamSetup(); })) << "the way is chosen, and its fight follows";
        EXPECT_EQ(Kept().Section<DungeonMode>().nextNode->nodeChosen, way.isLeft ? 0 : 1);
        EXPECT_EQ(GameManager::instance->setup.listEnemies[0]->id, way.enemy);
        const std::string seen = Seen(TeamSetup()->Owner());
        for (const char* runes : {"txt_buff_legend: 2", "txt_buff_epic: 0", "txt_buff_rare: 1"})
            EXPECT_THAT(seen, testing::HasSubstr(runes));
        TeamSetup()->OnClickedBack();
        ASSERT_TRUE(Wait([&] { return Front<PopupDungeon>(); }));
        Loop::Run(1.5);
        EXPECT_TRUE(Place(way.isLeft)->Owner().IsActive());
        EXPECT_FALSE(Place(!way.isLeft) && Place(!way.isLeft)->Owner().IsActive()) << "there is no way back";
        Place(way.isLeft)->OnClickedExamineNode();
        expectFight("UI_BATTLE");
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.5);
    }
}

TEST_F(DungeonScreensTest, ASpringHealsAndAnAltarBringsBackTheBest) {
    const struct {
        Kind kind;
        HeroStatus status;
        const char* told;
    } places[] = {{Kind::RESURRECTION, HeroStatus::ALIVE, "UI_HERO_HP_IS_FULLY_RESTORED"},
                  {Kind::RESURRECTION, HeroStatus::DIED, "UI_HERO_HAS_BEEN_REVIVED"},
                  {Kind::HEAL, HeroStatus::ALIVE, nullptr}};
    for (const auto& place : places) {
        Change([&](StoredPlayer& player) {
            player.Edit<DungeonMode>([&](auto& run) {
                const bool isDead = place.status == HeroStatus::DIED;
                run.listHeroes = {
                    std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = 1,
                                                                    .id = 9,
                                                                    .instanceId = "sp_1",
                                                                    .level = 5,
                                                                    .hpPercent = isDead ? 0 : 0.5f,
                                                                    .status = place.status})};
            });
        });
        Examine(place.kind, Kind::CHEST, true);
        const auto& map = *Front<PopupDungeon>();
        Answer("UI_NO");
        Loop::Run(0.3);
        Place(true)->OnClickedExamineNode();  // the player has refused, and is asked again
        Answer("UI_YES");
        ASSERT_TRUE(Wait([&] { return Run()->nextNode->node == 3 && !DungeonStep::IsAwaited(); }));
        EXPECT_EQ(Kept().Section<DungeonMode>().listHeroes[0]->hpPercent, 1);
        EXPECT_EQ(map.uiHeroResurrected->IsActive(), place.told != nullptr);
        if (place.told) {
            EXPECT_EQ(map.txtHeroResurrectNoti->GetText(), Translate(place.told));
            EXPECT_EQ(map.heroResurrected->heroId, 9);
        }
        Loop::Run(1);  // the place vanishes
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.5);
    }
}

TEST_F(DungeonScreensTest, TheChosenRuneIsTheOneThatIsHeld) {
    Examine(Kind::CHEST, Kind::RUNE, false, [](auto& node) {
        node.listRunesToChoose = {5, 14, 29};
        node.nodeChosen = 1;
    });
    ASSERT_TRUE(Wait([&] { return Front<PopupChooseRune>(); }));
    auto& dialog = *Front<PopupChooseRune>();
    EXPECT_FALSE(dialog.btnChoose->IsInteractable());
    dialog.content->Child(1)->Get<UIRuneComp>()->OnClick();
    EXPECT_TRUE(dialog.content->Child(1)->Get<UIRuneComp>()->Mark->IsActive());
    EXPECT_TRUE(dialog.pnl_strengthened_heroes->IsActive());
    TapTwice(dialog.btnChoose);
    EXPECT_TRUE(HasClosed(dialog));
    EXPECT_EQ(Run()->nextNode->node, 3);
    const auto held = PlayerRuneManager::RunesOf(GameMode::DUNGEON);
    ASSERT_EQ(held.size(), 1u);
    EXPECT_EQ(held[0]->id, 14);
}

TEST_F(DungeonScreensTest, TheChosenRecruitJoins) {
    Examine(Kind::RECRUIT, Kind::CHEST, true, [](auto& node) {
        for (const int id : {4, 9, 15})
            node.listRecruits.push_back(
                std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = id, .level = 60, .tier = 3}));
    });
    ASSERT_TRUE(Wait([&] { return Front<PopupRecruitHero>(); }));
    auto& dialog = *Front<PopupRecruitHero>();
    dialog.btnRecruit->Click();
    EXPECT_EQ(dialog.state, DialogState::Shown) << "nobody is chosen";
    const auto heroes = dialog.content->GetAllInChildren<HeroTierComp>();
    ASSERT_EQ(heroes.size(), 3u);
    heroes[1]->OnClicked();
    for (const auto& hero : heroes) EXPECT_EQ(hero->Selected(), hero == heroes[1]);
    TapTwice(dialog.btnRecruit);
    EXPECT_TRUE(HasClosed(dialog));
    const auto isThere = [&](int id) {
        return std::ranges::any_of(Run()->listHeroes, [&](const auto& hero) { return hero->id == id; });
    };
    EXPECT_TRUE(isThere(9));
    EXPECT_FALSE(isThere(4) || isThere(15));
}

TEST_F(DungeonScreensTest, ImpatientTapsChooseNoWayAndLeaveNoStore) {
    for (const double gap : kGaps) {
        Examine(Kind::STORE, Kind::CHEST, true);
        ASSERT_TRUE(Wait([&] { return Front<PopupChoiceItemStore>(); }));
        auto& store = *Front<PopupChoiceItemStore>();
        Play(1.5);
        TapThrice(MiddleOf(&store.btnAdvance->Owner()), gap);
        Play(1);
        EXPECT_TRUE(store.btnAbandon->IsEnabledAndShown()) << gap;
        EXPECT_EQ(Run()->nextNode->node, 2) << gap;
        UIDialogManager::Instance().HideAllActiveDialogs();
        Play(0.5);

        // On the map, "Yes" appears where the player has tapped on the spring.
        Examine(Kind::HEAL, Kind::CHEST, true);
        Answer("UI_NO");
        const SceneObject& node = Place(true)->Owner();
        const auto cameras = Camera::ActiveWorldCameras();
        const auto camera =
            std::ranges::find_if(cameras, [&](const auto& one) { return one->Shows(node.layer); });
        const Vector2 spring(
            (*camera)->WorldToScreen(node.transform.ToWorld(node.Get<BoxCollider>()->center)));
        Transform& card = Question().GetTransform();
        card.SetPosition(card.Position() + Vector3(spring - MiddleOf(Question().Btn01), 0));
        Play(1.5);
        TapThrice(spring, gap);
        Play(1);
        EXPECT_TRUE(Question().isShown()) << gap;
        Answer("UI_NO");
        UIDialogManager::Instance().HideAllActiveDialogs();
        Play(0.5);
    }
}

TEST_F(DungeonScreensTest, TheStoreSellsOnceThePlayerHasChosenItsWay) {
    Change([](StoredPlayer& player) { player.currencies["GO"] = player.currencies["CC"] = 100'000; });
    Examine(Kind::STORE, Kind::CHEST, true, [](auto& node) {
        for (const auto& item : {PFShopDungeonNode{"ELIXIR", 1, 60}, {"HERO_SCROLL_COMMON", 1, 50}})
            node.listStoreItems.push_back(std::make_shared<PFShopDungeonNode>(item));
    });
    ASSERT_TRUE(Wait([&] { return Front<PopupChoiceItemStore>(); }));
    auto& store = *Front<PopupChoiceItemStore>();
    const auto slot = [&](int place) { return store.itemContent->Child(place)->Get<StoreSlot>(); };
    EXPECT_FALSE(slot(0)->btnTapPurchase->IsInteractable());
    EXPECT_FALSE(store.btnAbandon->Owner().IsActive());
    TapTwice(store.btnAdvance);
    ASSERT_TRUE(Wait([&] { return slot(0)->btnTapPurchase->IsInteractable(); }));
    EXPECT_FALSE(store.btnAdvance->Owner().IsActive());
    const int scrolls = Me().Inventory.CountOf("HERO_SCROLL_COMMON");
    slot(1)->OnItemClick();
    Loop::Run(0.3);
    TapTwice(Front<PopupItemInfo>()->mainBtn);
    TakeReward();
    EXPECT_EQ(Me().Inventory.CountOf("HERO_SCROLL_COMMON"), scrolls + 1);
    EXPECT_TRUE(slot(1)->purchasedGO->IsActive());
    EXPECT_FALSE(slot(0)->purchasedGO->IsActive());
    TapTwice(store.btnAbandon);
    EXPECT_TRUE(HasClosed(store));
    EXPECT_EQ(Run()->nextNode->node, 3);
}

}  // namespace talvenor::backend
