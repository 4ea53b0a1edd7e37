#include <algorithm>

#include "PagesTest.h"
#include "app/menu/UIFortressTab.h"
#include "battle/BattleSignals.h"
#include "engine/core/Messages.h"
#include "engine/draw/Picture.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "heroes/HeroSignals.h"
#include "heroes/team_setup/SetupTeamTab.h"
#include "items/ItemDetail.h"
#include "items/PopupLevelUp.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigAccountLevel.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigQuest.h"
#include "model/data/SyncEntityName.h"
#include "model/modes/BountyHunter.h"
#include "model/modes/BountyQuest.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "model/net/messages/FriendMessages.h"
#include "model/shop/ShopPacks.h"
#include "modes/EnemyPlaces.h"
#include "modes/bounty/PopupBountyHunter.h"
#include "modes/campaign/PopupChapterInfo.h"
#include "modes/campaign/PopupChapterReward.h"
#include "modes/campaign/PopupFastRewards.h"
#include "modes/campaign/PopupNodeInfo.h"
#include "modes/campaign/PopupWorldMap.h"
#include "modes/campaign/UIWorldMapComp.h"
#include "modes/castle_lord/UICastleSeason.h"
#include "modes/quests/PopupQuest.h"
#include "modes/quests/QuestComp.h"
#include "modes/quests/QuestTabComp.h"
#include "net/api/RequestSender.h"
#include "platform/UICachedDataManager.h"
#include "social/friends/FriendsHere.h"
#include "social/friends/PFFriendManager.h"
#include "support/QuestId.h"
#include "ui/menu/CurrencyController.h"
#include "ui/menu/FeatureUnlockComponent.h"
#include "ui/menu/MainTabsController.h"
#include "ui/menu/PopupFeatureLocked.h"
#include "ui/menu/UIRemote.h"
#include "ui/reddot/BaseNotificationComponent.h"
#include "ui/reddot/NoticeType.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

/// A player who looks around in the menu.
struct MenuScreenTest : OwnItemsTest {
    void StandAt(int stage) {
        Change([&](StoredPlayer& player) { player.statistics["stage"] = stage; });
        Messages::Send(MessageType::OnResetGame, ResetParam{});  // back from the battle
        CloseAll();
    }
    static UIDialogName Top() {
        const Ref<UIDialog> dialog = UIDialogManager::Instance().GetTopDialogShowing();
        return dialog ? dialog->dialogName : UIDialogName();
    }
    /// Closes all dialogs, and the offers that open after them because the player has reached a new stage.
    static void CloseAll() {
        do {
            Loop::Run(0.6);
            UIDialogManager::Instance().HideAllActiveDialogs();
            Loop::Run(0.6);
        } while (Top() != UIDialogName());
    }
    void ExpectWays(std::initializer_list<std::pair<const char*, UIDialogName>> ways) {
        for (const auto& [button, dialog] : ways) {
            const Ref<SceneObject> object = Scenes::Find(button);
            ASSERT_TRUE(object && object->Get<Button>()->IsInteractable()) << button;
            object->Get<Button>()->Click();
            Loop::Run(0.3);
            EXPECT_EQ(ToString(Top()), ToString(dialog)) << button;
            UIDialogManager::Instance().HideAllActiveDialogs();
            Loop::Run(0.5);
        }
    }
    bool HasDot(NoticeType area) {
        for (const auto& dot : Menu()->Owner().GetAllInChildren<BaseNotificationComponent>(true))
            if (dot->typeNoti == area) return dot->Owner().IsActive();
        ADD_FAILURE() << "no such dot";
        return false;
    }
};

TEST_F(MenuScreenTest, EachButtonLeadsWhereItSays) {
    using enum UIDialogName;
    StandAt(2001);
    ExpectWays({{"btnQuest", PopupQuest},
                {"btnMail", PopupMail},
                {"ico_bag", PopupBag},
                {"btnHallOfFame", PopupHallOfFame},
                {"btnSettings", PopupMainMenuSettings},
                {"btnWorldMap", PopupWorldMap},
                {"nextEnemyGO", PopupChapterReward},
                {"Current", PopupNodeInfo},
                {"ButtonEvents", PopupEvents},
                {"btnMerchant", PopupMerchantNew},
                {"btnBattlePass", PopupBattlePass},
                {"btnFastRewards", PopupFastRewards},
                {"avatar", PopupProfile},
                {"Gems", PopupMerchantNew}});
    MainTabsController::instance->OnChangeTabClick(MainTabsController::Tab::Fortress);
    Loop::Run(0.5);
    ExpectWays({{"BountyUI", PopupBountyHunter},
                {"ColosseumUI", PopupColosseum},
                {"MatrixStageInfo", PopupMatrixStageInfo},
                {"DungeonUI", PopupDungeon},
                {"TowerUI", PopupTowerRace}});
}

TEST_F(MenuScreenTest, ALockedPageSaysWhenItOpens) {
    using Tab = MainTabsController::Tab;
    for (const int stage : {105, 106}) {
        StandAt(stage);
        const auto* lock = MainTabsController::instance->ButtonOf(Tab::Fortress)
                               ->GetInChildren<FeatureUnlockComponent>(true);
        ASSERT_TRUE(lock && lock->btnFeatureLocked);
        EXPECT_EQ(lock->btnFeatureLocked->Owner().IsActive(), stage == 105);
        if (stage != 105) continue;
        lock->btnFeatureLocked->Click();
        Loop::Run(0.3);
        ASSERT_TRUE(Front<PopupFeatureLocked>());
        EXPECT_NE(Front<PopupFeatureLocked>()->txtContent->GetText().find("1-6"), Text::npos);
    }
}

TEST_F(MenuScreenTest, TheNextStageStandsBetweenItsNeighbours) {
    const struct {
        int stage;
        const char *title, *before, *now, *next, *button;
    } cases[] = {{101, "Stage 1-1", "", "1", "2", "UI_BATTLE"},
                 {105, "Stage 1-5", "4", "5", "6", "UI_BATTLE"},
                 {112, "Stage 1-12", "11", "12", "", "UI_BATTLE"},
                 {113, "Stage 1-12", "11", "12", "", "UI_NEXT_CHAPTER"},
                 {201, "Stage 2-1", "", "1", "2", "UI_BATTLE"}};
    for (const auto& each : cases) {
        StandAt(each.stage);
        const UIBattleTab& tab = *Menu();
        EXPECT_EQ(tab.txtStage->GetText(), each.title);
        EXPECT_EQ(tab.txtCurrentStage->GetText(), each.now) << each.stage;
        const auto seen = [](const Ref<SceneObject>& sign, const Ref<Label>& number) {
            return sign->IsActive() ? std::string(number->GetText()) : "";
        };
        EXPECT_EQ(seen(tab.prevStageGO, tab.txtPrevStage), each.before) << each.stage;
        EXPECT_EQ(seen(tab.nextStageGO, tab.txtNextStage), each.next) << each.stage;
        EXPECT_EQ(tab.txtBattle->GetText(), Translate(each.button)) << each.stage;
    }
}

TEST_F(MenuScreenTest, TheMapShowsHowFarThePlayerHasCome) {
    StandAt(305);
    auto& map = Open<PopupWorldMap>(UIDialogName::PopupWorldMap);
    EXPECT_FALSE(map.pnlCastleInfo->Owner().IsActive()) << "nobody conquers castles yet";
    const auto chapters = map.pnlContent->GetAllInChildren<UIWorldMapComp>();
    ASSERT_GT(chapters.size(), 5u);
    EXPECT_TRUE(chapters[0]->pnlComingSoon->IsActive()) << "on top is what comes later";
    for (size_t i = 1; i < chapters.size(); ++i) {
        const UIWorldMapComp& entry = *chapters[i];
        const int chapter = entry.chapter;
        EXPECT_EQ(chapter, static_cast<int>(chapters.size() - i));
        EXPECT_EQ(entry.imgMark->Owner().IsActive(), chapter == 3) << chapter;
        EXPECT_EQ(entry.imgMapChapterUnlock->alpha == 1, chapter <= 3) << chapter;
        EXPECT_EQ(entry.imgCurrentIcon->Alpha() == 1, chapter != 3) << chapter;
        if (chapter != 3)
            EXPECT_EQ(entry.imgCurrentIcon->GetPicture(),
                      Pictures::Find(chapter < 3 ? "Icons/check" : "Icons/lock"));
        if (chapter < 2 || chapter > 4) continue;
        chapters[i]->OnClickedChapterInfo();
        Loop::Run(0.3);
        auto& info = *Front<PopupChapterInfo>();
        EXPECT_EQ(info.txtTitle->GetText(), entry.txtChapterName->GetText());
        EXPECT_EQ(info.btnAdvance->IsActive(), chapter == 3);
        if (chapter != 3)
            EXPECT_EQ(info.txtAction->GetText(), Translate(chapter < 3 ? "UI_FINISH" : "UI_LOCK"));
        info.CloseDialog();
        Loop::Run(0.3);
    }
}

TEST_F(MenuScreenTest, AVictoryBringsWhatItsStagePromises) {
    StandAt(305);
    Menu()->OnClickedNodeInfo();
    Loop::Run(0.3);
    auto& info = *Front<PopupNodeInfo>();
    EXPECT_EQ(info.txtStage->GetText(), "Stage 3-5");
    const GiftPack promised = *info.rewardContent->giftPack();
    const int gold = Me().Currency.Gold;
    info.btnBattle->Click();
    const auto fight = [&](BattleResult result) {
        ASSERT_TRUE(Wait([&] { return TeamSetup() && TeamSetup()->state == DialogState::Shown; }));
        Loop::Run(0.5);
        Tap(&TeamSetup()->btnFight->Owner());
        ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
        GameManager::instance->Decide(result);
        ASSERT_TRUE(Wait([&] { return Result(); }));
        Loop::Run(0.5);
    };
    const StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);

    fight(BattleResult::LOSE);
    EXPECT_EQ(Result()->txtResult->GetText(), Translate("UI_DEFEAT"));
    EXPECT_TRUE(Result()->advices->IsActive());
    EXPECT_FALSE(Result()->itemGrid->Owner().IsActive());
    EXPECT_FALSE(Result()->btnProgress->Owner().IsActive());
    EXPECT_EQ(kept.Statistic("stage"), 305);
    Tap(&Result()->btnTryAgain->Owner());

    fight(BattleResult::WIN);
    EXPECT_FALSE(Result()->advices->IsActive());
    EXPECT_FALSE(Result()->btnTryAgain->Owner().IsActive());
    EXPECT_EQ(Result()->txtStage->GetText(), "Stage 3-5");
    EXPECT_EQ(kept.Statistic("stage"), 306);
    const GiftPack& given = *Result()->itemGrid->giftPack();
    for (const auto& [currency, amount] : promised.PrimitiveInts)
        EXPECT_EQ(given.GetPrimitiveInt(currency), amount) << currency;
    EXPECT_EQ(Me().Currency.Gold, gold + promised.GetPrimitiveInt("GO"));
    Tap(&Result()->btnProgress->Owner());
    ASSERT_TRUE(Wait([&] { return TeamSetup(); })) << "the button leads to the next stage";
    EXPECT_EQ(TeamSetup()->txtStage->GetText(), "Stage 3-6");
}

TEST_F(MenuScreenTest, TheBattleButtonIsOffAfterTheLastStage) {
    const int last = GameConfigManager::configCampaignChapter->GetLastCampaign()->id;
    for (const bool isOver : {false, true}) {
        StandAt(last + isOver);
        EXPECT_EQ(Menu()->txtCurrentStage->GetText(), std::to_string(last % 100));
        EXPECT_EQ(Menu()->btnStartBattle->Owner().Get<Image>()->GetMaterial() != nullptr, isOver);
        EXPECT_EQ(Menu()->nextEnemyGO->IsActive(), !isOver) << "the reward of the chapter";
    }
    Menu()->btnStartBattle->Click();
    Loop::Run(0.3);
    EXPECT_TRUE(IsTold("UI_ALL_STAGES_WON"));
    EXPECT_FALSE(TeamSetup());
}

TEST_F(MenuScreenTest, TheRewardOfAChapterWaitsAtItsEnd) {
    for (const int stage : {205, 221}) {
        StandAt(stage);
        Menu()->OnClickedChapterReward();
        Loop::Run(0.3);
        auto& reward = *Front<PopupChapterReward>();
        EXPECT_EQ(reward.txtDesc->GetText(),
                  Translate(stage == 221 ? "UI_CHAPTER_REWARD_WAITS" : "UI_COMPLETE_CHAPTER_FOR_REWARD", 2));
        const auto picture = Menu()->imgAvatarNextEnemy->GetPicture();
        EXPECT_TRUE(std::ranges::any_of(reward.itemGrid->itemDetails(), [&](const auto& item) {
            return item->sprite == picture;
        })) << "the menu has shown it";
        TapTwice(reward.btnView);
        Loop::Run(0.5);
        EXPECT_TRUE(Front<PopupQuest>()->toggleProcess->IsOn()) << "where the reward is claimed";
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.5);
    }
    // Nobody can fight again for a stage that is won.
    Menu()->OnClickedNodeInfo();
    Loop::Run(0.3);
    EXPECT_EQ(Front<PopupNodeInfo>()->txtStage->GetText(), "Stage 2-20");
    EXPECT_FALSE(Front<PopupNodeInfo>()->btnBattle->Owner().IsActive());
}

TEST_F(MenuScreenTest, TheBarOnTopFollowsThePlayer) {
    StandAt(305);
    const CurrencyController& bar = *CurrencyController::instance;
    const auto owned = [&](const char* code) {
        return std::string(bar.PlaceOf(code)->Get<Label>()->GetText());
    };
    Change([](StoredPlayer& player) {
        player.currencies["GE"] = 432;
        player.currencies["GO"] = 987;
    });
    EXPECT_TRUE(Wait([&] { return owned("GE") == "432" && owned("GO") == "987"; }))
        << owned("GE") << " " << owned("GO");

    // Two new levels that come before the player looks are celebrated together.
    const auto levelUp = [&](float levels) {
        const auto* level = GameConfigManager::configAccountLevel->GetConfigByLevel(Me().Statistic.Level);
        Change([&](StoredPlayer& player) {
            GiftPack points;
            points.IncAccountExp(static_cast<int>(levels * static_cast<float>(level->xpRequire)));
            player.Grant(points);
        });
    };
    const int first = Me().Statistic.Level;
    levelUp(1);
    levelUp(1);
    const int gems = Me().Currency.Gem - 432;
    EXPECT_GT(gems, 0);
    Open<PopupChapterReward>(UIDialogName::PopupChapterReward).CloseDialog();
    ASSERT_TRUE(Wait([&] {
        const bool isCelebrated = Front<PopupLevelUp>();
        if (!isCelebrated) UIDialogManager::Instance().HideAllActiveDialogs();  // offers of the day
        return isCelebrated;
    }));
    const PopupLevelUp& dialog = *Front<PopupLevelUp>();
    EXPECT_EQ(dialog.txt_lvl_old->GetText(), std::to_string(first));
    EXPECT_EQ(dialog.txt_lvl_new->GetText(), std::to_string(first + 2));
    EXPECT_EQ(dialog.itemGrid->giftPack()->GetPrimitiveInt("GE"), gems);
    EXPECT_EQ(bar.txtLevel->GetText(), Translate("UI_LEVEL_COMPACT") + std::to_string(first + 2));
    const float filled = bar.sldExp->Value();
    levelUp(0.5f);
    EXPECT_NEAR(bar.sldExp->Value(), filled + 0.5f, 0.1f);

    const auto power = [&] { return std::stoi(std::string(bar.txtPowerRating->GetText())); };
    const int before = power();
    Change([](StoredPlayer& player) { player.AddItem("hero_Ares"); });
    Messages::Send(MessageType::OnReceivedHeroItem);  // as every screen does that brings a hero
    EXPECT_GT(power(), before);
    Me().Profile.SetDisplayName("Ann");
    EXPECT_EQ(bar.txtUserName->GetText(), "Ann");
}

TEST_F(MenuScreenTest, ADotGoesWithWhatItIsAbout) {
    using enum NoticeType;
    StandAt(305);
    EXPECT_TRUE(HasDot(FAST_REWARD)) << "the first one of a day is free";
    auto& rewards = Open<PopupFastRewards>(UIDialogName::PopupFastRewards);
    TapTwice(rewards.ButtonClaim);
    TakeReward();
    EXPECT_FALSE(HasDot(FAST_REWARD));

    const auto setDaily = [&](int done, bool isClaimed) {
        Change([&](StoredPlayer& player) {
            player.Edit<QuestLineModel>(SyncEntityName::DAILY_QUEST, [&](auto& line) {
                for (const auto& quest : line.quests) quest->SetDone(0);
                line.quests[0]->SetDone(done);
                line.quests[0]->SetClaimed(isClaimed);
            });
            player.Edit<QuestLineModel>(SyncEntityName::PROGRESS_QUEST, [](auto& line) {
                for (const auto& quest : line.quests) quest->SetClaimed(true);
            });
        });
        return HasDot(QUEST);
    };
    EXPECT_FALSE(setDaily(0, false));
    EXPECT_TRUE(setDaily(3, false));
    EXPECT_FALSE(setDaily(3, true));
}

TEST_F(MenuScreenTest, TheFortressMarksWhereSomethingWaits) {
    StandAt(2001);
    const auto setUp = [&](int node, bool isBack, bool isBeaten) {
        Change([&](StoredPlayer& player) {
            player.statistics["towerLevel"] = 7;
            player.Edit<DungeonMode>([&](auto& run) { run.nextNode->node = node; });
            player.Edit<BountyHunter>([&](auto& bounty) {
                for (const auto& quest : bounty.normalQuests) {
                    quest->dispatch = 1;
                    quest->claimAt = UtcTime::Now().AddSeconds(isBack ? -9 : 9999);
                }
                bounty.eliteQuests.clear();
            });
            player.Edit<ArenaLog>([&](auto& log) {
                log.battleLog = {std::make_shared<PFBattleLogInfo>(
                    PFBattleLogInfo{.isPlayerWin = !isBeaten, .time = UtcTime::CurrentSeconds()})};
            });
        });
    };
    setUp(1, false, false);
    MainTabsController::instance->OnChangeTabClick(MainTabsController::Tab::Fortress);
    Loop::Run(0.5);
    const UIFortressTab& page =
        *MainTabsController::instance->Get<UIFortressTab>(MainTabsController::Tab::Fortress);
    const auto expect = [&](bool dungeon, bool bounty, bool arena) {
        EXPECT_EQ(page.dungeonNotiComp->IsActive(), dungeon);
        EXPECT_EQ(page.bountyNotiComp->IsActive(), bounty);
        EXPECT_EQ(page.arenaNotiComp->IsActive(), arena);
    };
    EXPECT_EQ(page.txtFloor->GetText(), "7");
    expect(true, false, false);
    setUp(2, true, false);
    expect(false, true, false);
    setUp(2, false, true);
    expect(false, false, true);

    // Open quests are marked until the player has looked at them.
    Change([](StoredPlayer& player) {
        player.Edit<BountyHunter>([](auto& bounty) { bounty.normalQuests[0]->dispatch = 0; });
    });
    expect(false, true, true);
    Open<PopupBountyHunter>(UIDialogName::PopupBountyHunter).CloseDialog();
    EXPECT_TRUE(Wait([&] { return !page.bountyNotiComp->IsActive(); }));
}

TEST_F(MenuScreenTest, AQuestLeadsToWhereItIsDone) {
    using enum UIDialogName;
    using Tab = MainTabsController::Tab;
    StandAt(2001);
    const struct {
        const char* quest;
        int page;
        UIDialogName dialog;
    } ways[] = {{"CompleteBountyHunter", Tab::Battle, PopupBountyHunter},  // stays on the page
                {"LevelUpHero", Tab::Heroes, {}},
                {"UseFastReward", Tab::Battle, PopupFastRewards},
                {"RecruitHero", Tab::Store, {}},
                {"SendFriendPoint", Tab::Social, {}},
                {"StartTownMadness", Tab::Fortress, PopupTowerRace}};
    for (const auto& way : ways) {
        const auto rows =
            Open<talvenor::PopupQuest>(PopupQuest).quests->questContainer->GetAllInChildren<QuestComp>();
        const auto row = std::ranges::find(rows, QuestId("daily", way.quest),
                                           [](const auto& each) { return each->Config()->id; });
        if (row == rows.end()) continue;  // designers have taken it from the list
        TapTwice((*row)->btnGo);
        Loop::Run(0.8);
        EXPECT_EQ(MainTabsController::instance->currentTabIndex, way.page) << way.quest;
        EXPECT_EQ(ToString(Top()), ToString(way.dialog)) << way.quest;
    }
}

TEST_F(MenuScreenTest, FreeGemsShowWhenTheyAreAvailableAgain) {
    Change([](StoredPlayer& player) {
        player.SetSection(FreeGem{.CanClaimAt = UtcTime::Now().AddSeconds(2 * 3600 + 30),
                                  .ClaimCount = UICachedDataManager::MaxDailyFreeGem()});
    });
    Menu()->OnClickedFreeGem();
    Loop::Run(0.1);
    EXPECT_EQ(Top(), UIDialogName());
    const auto& texts = static_cast<Overlays&>(UIManager::Instance()).uiFloatingText->Owner();
    EXPECT_TRUE(texts.Child(texts.ChildCount() - 1)->Get<Label>()->GetText().starts_with("Ready in 02:00"));
}

TEST_F(MenuScreenTest, TheButtonsOfTheShopFoldAway) {
    StandAt(2001);
    const UIBattleTab& tab = *Menu();
    ASSERT_TRUE(tab.btnExpand->IsActive() && tab.btnBattlePass->IsActive());
    for (const bool isFolded : {true, false}) {
        tab.btnExpand->Get<Button>()->Click();
        EXPECT_EQ(tab.btnBattlePass->IsActive(), !isFolded);
        EXPECT_EQ(tab.ButtonFirstPurchase->IsActive(), !isFolded);
        EXPECT_TRUE(tab.btnMerchant->IsActive()) << "it stays";
        EXPECT_EQ(tab.notifyBtnExpand->IsActive(), isFolded) << "there is more";
        EXPECT_EQ(tab.iconBtnExpand->GetPicture()->Name(), isFolded ? "icon_down" : "icon_up");
    }
}

TEST_F(MenuScreenTest, AStageWithSeveralTeamsShowsEach) {
    StandAt(3104);
    Menu()->OnClickedNodeInfo();
    Loop::Run(0.3);
    auto& info = *Front<PopupNodeInfo>();
    const auto& teams = GameConfigManager::configCampaignChapter->GetConfigById(3104)->listEnemyIdGroupStage;
    const auto tabs = info.pnlTeams->GetAllInChildren<SetupTeamTab>();
    ASSERT_EQ(tabs.size(), teams.size());
    for (int team = 0; team < static_cast<int>(teams.size()); ++team) {
        tabs[team]->Owner().GetInChildren<Button>()->Click();
        Loop::Run(0.1);
        for (size_t other = 0; other < tabs.size(); ++other)
            EXPECT_EQ(tabs[other]->Mark->IsActive(), std::cmp_equal(other, team));
        for (const auto& [slot, enemy] : teams[team])
            EXPECT_EQ(info.enemyContent->Owner().GetAllInChildren<HeroTierComp>()[slot]->heroId, enemy->id)
                << team;
    }
    info.btnBattle->Click();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    EXPECT_EQ(GameManager::instance->setup.team, static_cast<int>(teams.size()) - 1)
        << "the one that is shown";
}

/// The gifts of the day open one after the other, and only once.
TEST_F(MenuScreenTest, TheDayBeginsWithItsGifts) {
    Change([&](StoredPlayer& player) { player.statistics["stage"] = 305; });
    Messages::Send(MessageType::OnResetGame, ResetParam{});
    std::string opened;
    for (int second = 0; second < 8; ++second) {
        Loop::Run(1.2);
        if (Top() == UIDialogName()) continue;
        if (Top() != UIDialogName::PopupPersonalOffer) opened += std::string(ToString(Top())) + " ";
        UIDialogManager::Instance().HideAllActiveDialogs();
    }
    EXPECT_EQ(opened, "PopupDailyLogin PopupEventLogin ");
}

struct FriendsOnTheWayTest : WithBobTest {};

TEST_F(FriendsOnTheWayTest, AFriendIsSeenAtHisStage) {
    bob->Change([](StoredPlayer& player) { player.statistics["stage"] = 305; });
    EXPECT_EQ(bob->ErrorOf(FriendAddRequest{.friendId = Me().PlayerId}), 0);
    RequestSender ask;
    PFFriendManager::RequestApproveFriends(ask, {bobsId}, true);
    ASSERT_TRUE(Wait([&] { return PFFriendManager::IsFriend(bobsId); }));
    const auto& map = Open<PopupWorldMap>(UIDialogName::PopupWorldMap);
    const auto here = [&](int chapter) {
        for (const auto& entry : map.pnlContent->GetAllInChildren<UIWorldMapComp>())
            if (entry->chapter == chapter) return entry->pnlFriend->Owner().IsActive();
        return false;
    };
    EXPECT_TRUE(Wait([&] { return here(3); }));
    EXPECT_FALSE(here(2) || here(4));
    for (const int stage : {304, 305}) {
        OpenDialog<PopupNodeInfo>({GameConfigManager::configCampaignChapter->GetConfigById(stage)});
        Loop::Run(0.3);
        EXPECT_EQ(Front<PopupNodeInfo>()->friends->Owner().IsActive(), stage == 305);
        Front<PopupNodeInfo>()->CloseDialog();
        Loop::Run(0.3);
    }
}

}  // namespace talvenor::backend
