#include <algorithm>

#include "OwnItemsTest.h"
#include "battle/BattleSignals.h"
#include "engine/core/Messages.h"
#include "engine/ui/Image.h"
#include "modes/campaign/PopupChapterInfo.h"
#include "modes/campaign/PopupNodeInfo.h"
#include "modes/campaign/PopupWorldMap.h"
#include "modes/campaign/UIWorldMapComp.h"
#include "ui/menu/MainTabsController.h"

namespace talvenor::backend {

/// A player who looks around in the menu.
struct MenuScreenTest : OwnItemsTest {
    void StandAt(int stage) {
        Change([&](StoredPlayer& player) { player.statistics["stage"] = stage; });
        Messages::Send(MessageType::OnResetGame, ResetParam{});  // back from the battle
        CloseAll();
    }
    static void CloseAll() {
        Loop::Run(0.6);  // offers that have come with the stage open by then
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.5);
    }
    static UIDialogName Top() {
        const Ref<UIDialog> dialog = UIDialogManager::Instance().GetTopDialogShowing();
        return dialog ? dialog->dialogName : UIDialogName();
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
    const auto chapters = map.pnlContent->GetAllInChildren<UIWorldMapComp>();
    ASSERT_GT(chapters.size(), 5u);
    EXPECT_TRUE(chapters[0]->pnlComingSoon->IsActive()) << "on top is what comes later";
    for (size_t i = 1; i < chapters.size(); ++i) {
        const UIWorldMapComp& entry = *chapters[i];
        const int chapter = entry.chapter;
        EXPECT_EQ(chapter, static_cast<int>(chapters.size() - i));
        EXPECT_EQ(entry.imgMark->Owner().IsActive(), chapter == 3) << chapter;
        EXPECT_EQ(entry.imgMapChapterUnlock->Alpha() == 1, chapter <= 3) << chapter;
        EXPECT_EQ(entry.imgCurrentIcon->Alpha() == 1, chapter != 3) << chapter;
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

}  // namespace talvenor::backend
