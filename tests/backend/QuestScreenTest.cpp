#include "AtTheScreen.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "engine/ui/Slider.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "model/config/ConfigQuest.h"
#include "model/items/GiftPack.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestLines.h"
#include "modes/quests/PopupQuest.h"
#include "modes/quests/QuestComp.h"
#include "modes/quests/QuestTabComp.h"
#include "ui/menu/MainTabsController.h"

namespace talvenor::backend {

struct QuestScreenTest : AtTheScreenTest {
    void Do(const char* action, int times) {
        StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
        backend->Game().Change(kept, [&] { kept.CountAction(action, times); });
    }
    static QuestComp& Row(PopupQuest& dialog, int place) {
        return *dialog.quests->questContainer->Child(place)->Get<QuestComp>();
    }
    static QuestLineModel& Daily() { return *QuestTabComp::GetQuestLine(QuestLineName::DAILY); }
};

TEST_F(QuestScreenTest, PointsFillTheMeterAndTheQuestMakesRoom) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    Do("LEVEL_UP_HERO", 3);
    Do("COLLECT_AFK", 2);
    ASSERT_TRUE(Wait([&] { return Daily().quests[1]->Done() == 2; }));
    auto& dialog = Open<PopupQuest>(UIDialogName::PopupQuest);
    EXPECT_TRUE(dialog.notifyDaily->IsActive());
    const int first = Row(dialog, 0).Config()->id, second = Row(dialog, 1).Config()->id;

    Tap(&Row(dialog, 0).btnClaim->Owner());
    Tap(&Row(dialog, 0).btnClaim->Owner());
    ASSERT_TRUE(Wait([&] { return Daily().GetQuest(first)->IsClaimed(); }));
    Tap(&Row(dialog, 0).btnClaim->Owner());  // while the quest's row disappears
    ASSERT_TRUE(Wait([&] { return Row(dialog, 0).Config()->id == second; }));
    EXPECT_EQ(Daily().myQuestPoint, 10) << "three taps, one claim";
    EXPECT_FALSE(Question().isShown()) << "and no refusal";
    EXPECT_EQ(dialog.quests->slider->Value(), 10);
    EXPECT_EQ(Row(dialog, 0).Owner().transform.LocalScale(), Vector3(1));
    EXPECT_EQ(UIDialogManager::Instance().GetTopDialogShowing().Get(), &dialog) << "points show themselves";

    // The player closes the dialog while a row disappears.
    Tap(&Row(dialog, 0).btnClaim->Owner());
    ASSERT_TRUE(Wait([&] { return Daily().myQuestPoint == 20; }));
    dialog.CloseDialog();
    Loop::Run(1);
    Open<PopupQuest>(UIDialogName::PopupQuest);
    EXPECT_EQ(dialog.quests->slider->Value(), 20);
    EXPECT_EQ(Row(dialog, 0).Owner().transform.LocalScale(), Vector3(1));
    EXPECT_TRUE(dialog.notifyDaily->IsActive()) << "the first chest can be opened";

    Tap(dialog.quests->listChess->Child(0));
    ASSERT_TRUE(Wait([&] { return Front<PopupReward>() && Front<PopupReward>()->canvasGroup->alpha == 1; }));
    Tap({540, 200});
    EXPECT_FALSE(Front<PopupReward>()) << "the player has asked for it, and needn't wait";
    ExpectUpToDate(dialog);
}

TEST_F(QuestScreenTest, EachQuestSaysHowFarItIsAndLeadsToItsPlace) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    backend->Game().Change(kept, [&] { kept.statistics["stage"] = 104; });
    Do("LEVEL_UP_HERO", 3);
    Do("COLLECT_AFK", 1);
    ASSERT_TRUE(Wait([&] { return Daily().quests[1]->Done() == 1 && Me().Statistic.Stage == 104; }));
    auto& dialog = Open<PopupQuest>(UIDialogName::PopupQuest);
    const auto row = [&](int id) -> QuestComp& {
        for (const auto& one : dialog.quests->questContainer->GetAllInChildren<QuestComp>())
            if (one->Config()->id == id) return *one;
        throw std::runtime_error("no such quest");
    };
    constexpr int kLevelUp = 1, kCollect = 2, kRecruit = 5, kArena = 6;
    EXPECT_EQ(Row(dialog, 0).Config()->id, kLevelUp) << "what is done comes first";
    const struct {
        int id;
        const char* progress;
        bool isDone, isOpen;
    } cases[] = {{kLevelUp, "", true, true},
                 {kCollect, "1/2", false, true},
                 {kRecruit, "0/1", false, true},
                 {kArena, "0/2", false, false}};
    for (const auto& each : cases) {
        const QuestComp& quest = row(each.id);
        EXPECT_EQ(quest.btnClaim->Owner().IsActive(), each.isDone) << each.id;
        EXPECT_EQ(quest.btnGo->Owner().IsActive(), each.isOpen && !each.isDone) << each.id;
        EXPECT_EQ(quest.txtUnlockRequirement->Owner().IsActive(), !each.isOpen) << each.id;
        EXPECT_EQ(quest.sliderProcessText->GetText(),
                  each.isDone ? Translate("UI_COMPLETED") : each.progress);
    }
    dialog.quests->listChess->Child(0)->Get<Button>()->Click();
    EXPECT_TRUE(dialog.quests->pnlChestReward->IsActive()) << "a chest that is closed tells what it holds";
    EXPECT_FALSE(dialog.quests->Rewards->giftPack()->IsEmpty());

    Loop::Run(1);  // the menu doesn't turn its pages at once
    row(kRecruit).btnGo->Click();
    Loop::Run(1);
    EXPECT_FALSE(Front<PopupQuest>());
    EXPECT_EQ(MainTabsController::instance->currentTabIndex, MainTabsController::Tab::Store);
}

TEST_F(QuestScreenTest, RedDotsOfYesterdayGoAtMidnight) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    Do("COLLECT_AFK", 2);
    ASSERT_TRUE(Wait([&] { return Daily().quests[1]->Done() == 2; }));
    auto& dialog = Open<PopupQuest>(UIDialogName::PopupQuest);
    EXPECT_TRUE(dialog.notifyDaily->IsActive());
    Clock::SetUtcNow(UtcTime::Tomorrow());
    EXPECT_TRUE(Wait([&] { return !dialog.notifyDaily->IsActive(); }));
}

}  // namespace talvenor::backend
