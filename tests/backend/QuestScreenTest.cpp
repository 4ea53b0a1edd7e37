#include "AtTheScreen.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "engine/ui/Slider.h"
#include "foundation/UtcTime.h"
#include "items/PopupReward.h"
#include "model/config/ConfigQuest.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestLines.h"
#include "modes/quests/PopupQuest.h"
#include "modes/quests/QuestComp.h"
#include "modes/quests/QuestTabComp.h"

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
