#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/draw/Picture.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "model/config/ConfigQuest.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestLines.h"
#include "modes/quests/PopupQuest.h"
#include "modes/quests/PopupQuestBoot.h"
#include "modes/quests/QuestChestComp.h"
#include "modes/quests/QuestComp.h"
#include "modes/quests/QuestTabComp.h"
#include "support/QuestId.h"
#include "ui/menu/MainTabsController.h"

namespace talvenor::backend {

struct QuestScreenTest : AtTheScreenTest {
    void Do(ActionName action, int times) {
        StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
        backend->Game().Change(kept, [&] { kept.CountAction(action, times); });
    }
    static QuestComp& Row(PopupQuest& dialog, int place) {
        return *dialog.quests->questContainer->Child(place)->Get<QuestComp>();
    }
    static QuestLineModel& Daily() { return *QuestTabComp::GetQuestLine(QuestLineName::DAILY); }
    static int Collected() { return Daily().GetQuest(QuestId("daily", "CollectAfkReward"))->Done(); }
};

TEST_F(QuestScreenTest, PointsFillTheMeterAndTheQuestMakesRoom) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    Do("LEVEL_UP_HERO", 3);
    Do("COLLECT_AFK", 2);
    ASSERT_TRUE(Wait([&] { return Collected() == 2; }));
    auto& dialog = Open<PopupQuest>(UIDialogName::PopupQuest);
    EXPECT_TRUE(dialog.notifyDaily->IsActive());
    const int first = Row(dialog, 0).Config()->id, second = Row(dialog, 1).Config()->id;

    Tap(&Row(dialog, 0).btnClaim->Owner());
    Tap(&Row(dialog, 0).btnClaim->Owner());
    ASSERT_TRUE(Wait([&] { return Daily().GetQuest(first)->IsClaimed(); }));
    Tap(MiddleOf(&Row(dialog, 0).btnClaim->Owner()));  // while the quest's row disappears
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
    ASSERT_TRUE(Wait([&] { return Collected() == 1 && Me().Statistic.Stage == 104; }));
    auto& dialog = Open<PopupQuest>(UIDialogName::PopupQuest);
    const auto row = [&](int id) -> QuestComp& {
        for (const auto& one : dialog.quests->questContainer->GetAllInChildren<QuestComp>())
            if (one->Config()->id == id) return *one;
        throw std::runtime_error("no such quest");
    };
    const int levelUp = QuestId("daily", "LevelUpHero"), recruit = QuestId("daily", "RecruitHero");
    EXPECT_EQ(Row(dialog, 0).Config()->id, levelUp) << "what is done comes first";
    const struct {
        int id;
        int progress;
        bool isDone, isOpen;
    } cases[] = {{levelUp, 3, true, true},
                 {QuestId("daily", "CollectAfkReward"), 1, false, true},
                 {recruit, 0, false, true},
                 {QuestId("daily", "StartArena"), 0, false, false}};
    for (const auto& each : cases) {
        const QuestComp& quest = row(each.id);
        EXPECT_EQ(quest.btnClaim->Owner().IsActive(), each.isDone) << each.id;
        EXPECT_EQ(quest.btnGo->Owner().IsActive(), each.isOpen && !each.isDone) << each.id;
        EXPECT_EQ(quest.txtUnlockRequirement->Owner().IsActive(), !each.isOpen) << each.id;
        const std::string ofNeeded = "/" + std::to_string(quest.Config()->need);
        EXPECT_EQ(quest.sliderProcessText->GetText(),
                  each.isDone ? Translate("UI_COMPLETED") : std::to_string(each.progress) + ofNeeded);
    }
    dialog.quests->listChess->Child(0)->Get<Button>()->Click();
    EXPECT_TRUE(dialog.quests->pnlChestReward->IsActive()) << "a chest that is closed tells what it holds";
    EXPECT_FALSE(dialog.quests->Rewards->giftPack()->IsEmpty());

    dialog.toggleProcess->SetOn(true);
    Loop::Run(0.1);
    const int bounties = QuestId("progress", "CompleteBountyHunter");
    EXPECT_TRUE(row(bounties).txtUnlockRequirement->Owner().IsActive()) << "bounties open later";
    dialog.toggleDaily->SetOn(true);

    Loop::Run(1);  // the menu doesn't turn its pages at once
    EXPECT_TRUE(row(recruit).btnGo->IsInteractable());
    dialog.quests->listChess->Child(0)->Get<Button>()->Click();
    Tap(&row(recruit).btnGo->Owner());  // a tap beside the rewards counts, too
    Loop::Run(1);
    EXPECT_FALSE(Front<PopupQuest>());
    EXPECT_EQ(MainTabsController::instance->currentTabIndex, MainTabsController::Tab::Store);
}

TEST_F(QuestScreenTest, RedDotsOfYesterdayGoAtMidnight) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    Do("COLLECT_AFK", 2);
    ASSERT_TRUE(Wait([&] { return Collected() == 2; }));
    auto& dialog = Open<PopupQuest>(UIDialogName::PopupQuest);
    EXPECT_TRUE(dialog.notifyDaily->IsActive());
    Clock::SetUtcNow(UtcTime::Tomorrow());
    EXPECT_TRUE(Wait([&] { return !dialog.notifyDaily->IsActive(); }));
}

/// A player who claims what quests have brought.
struct QuestRewardsTest : OwnItemsTest {
    QuestLineModel Kept(int line) {
        return backend->Game().Players().Find(Me().PlayerId)->Section<QuestLineModel>(line);
    }
    void Finish(int line, int quest) {
        Change([&](StoredPlayer& player) {
            player.Edit<QuestLineModel>(line, [&](auto& model) {
                model.GetQuest(quest)->SetDone(GameConfigManager::ConfigQuest->GetConfigById(quest)->need);
            });
        });
    }
    static std::vector<Ref<QuestComp>> Rows(const QuestTabComp& list) {
        return list.questContainer->GetAllInChildren<QuestComp>();
    }
};

TEST_F(QuestRewardsTest, EachListHasItsOwnQuestsAndDot) {
    using Entity = SyncEntityName;
    auto& dialog = Open<PopupQuest>(UIDialogName::PopupQuest);
    dialog.CloseDialog();
    const struct {
        int line, quest;
        Ref<Toggle> tab;
        Ref<SceneObject> dot;
        const char* next;  // the progress of the quest in the first row, once this one is claimed
    } lists[] = {{Entity::DAILY_QUEST, QuestId("daily", "CollectAfkReward"), dialog.toggleDaily,
                  dialog.notifyDaily, "0/3"},
                 {Entity::WEEKLY_QUEST, QuestId("weekly", "CollectAfkReward"), dialog.toggleWeekly,
                  dialog.notifyWeekly, "0/15"},
                 {Entity::PROGRESS_QUEST, QuestId("progress", "CompleteStage"), dialog.toggleProcess,
                  dialog.notifyProcess, "1-12/2-20"}};
    for (const auto& list : lists) {
        Finish(list.line, list.quest);
        Open<PopupQuest>(UIDialogName::PopupQuest);
        for (const auto& other : lists) EXPECT_EQ(other.dot->IsActive(), other.dot == list.dot);
        list.tab->SetOn(true);
        Loop::Run(0.1);
        const bool hasPoints = list.line != Entity::PROGRESS_QUEST;
        EXPECT_EQ(dialog.quests->chestsContainer->IsActive(), hasPoints);
        const Ref<QuestComp> first = Rows(*dialog.quests)[0];
        ASSERT_EQ(first->Config()->id, list.quest);
        EXPECT_FALSE(first->imgCheckMark->IsActive());
        if (!hasPoints) EXPECT_EQ(first->txtDescription->GetText(), "Win campaign stage 1-12");
        const GiftPack promised = *first->reward->giftPack();
        const int gems = Me().Currency.Gem;
        TapTwice(first->btnClaim);
        if (!hasPoints) {
            EXPECT_EQ(TakeReward().GetPrimitiveInt("GE"), promised.GetPrimitiveInt("GE"));
            EXPECT_GT(Me().Currency.Gem, gems);
        }
        ASSERT_TRUE(Wait([&] { return Rows(*dialog.quests)[0]->Config()->id != list.quest; }));
        EXPECT_EQ(Rows(*dialog.quests)[0]->sliderProcessText->GetText(), list.next);
        EXPECT_FALSE(list.dot->IsActive());
        const Ref<QuestComp> last = Rows(*dialog.quests).back();
        EXPECT_EQ(last->imgCheckMark->IsActive(), hasPoints) << "what is done comes last";
        EXPECT_EQ(Kept(list.line).myQuestPoint, hasPoints ? 10 : 0);
        EXPECT_EQ(dialog.quests->txtMyQuestPoint->GetText(), "10");
        dialog.CloseDialog();
        Loop::Run(0.5);
    }
}

TEST_F(QuestRewardsTest, PointsOpenOneChestAfterTheOther) {
    Change([](StoredPlayer& player) {
        player.Edit<QuestLineModel>(SyncEntityName::DAILY_QUEST, [](auto& line) { line.myQuestPoint = 45; });
    });
    auto& dialog = Open<PopupQuest>(UIDialogName::PopupQuest);
    const auto chests = dialog.quests->listChess->GetAllInChildren<QuestChestComp>();
    ASSERT_EQ(chests.size(), 5u);
    const auto expect = [&](const std::string& states) {  // of the chests: closed, ready or empty
        std::string seen;
        for (const auto& chest : chests)
            seen += chest->ChestIcon->GetPicture()->Name().ends_with("_empty_1") ? 'e'
                    : chest->imgNotice->IsActive()                               ? 'r'
                                                                                 : 'c';
        EXPECT_EQ(seen, states);
    };
    expect("rrccc");
    EXPECT_EQ(dialog.quests->txtMyQuestPoint->GetText(), "45");
    chests[2]->OnClick();
    ASSERT_TRUE(dialog.quests->pnlChestReward->IsActive());
    EXPECT_EQ(dialog.quests->Rewards->giftPack()->GetPrimitiveInt("GE"), 30);
    dialog.quests->HideChestReward();
    const int gems = Me().Currency.Gem;
    for (int taps = 0; taps < 2; ++taps) chests[1]->OnClick();
    EXPECT_EQ(TakeReward().GetPrimitiveInt("GE"), 20);
    EXPECT_EQ(Me().Currency.Gem, gems + 20);
    expect("reccc");
    EXPECT_EQ(Kept(SyncEntityName::DAILY_QUEST).openedChests, List<int>{1});
}

TEST_F(QuestRewardsTest, EachDayOfTheBootCampOpensItsQuests) {
    Change([](StoredPlayer& player) { player.statistics["stage"] = 305; });
    const int battles = QuestId("bootcamp_1", "StartCampaign"),
              recruits = QuestId("bootcamp_2", "RecruitHero");
    Finish(SyncEntityName::BOOT_CAMP_1, battles);
    Finish(SyncEntityName::BOOT_CAMP_2, recruits);
    auto& camp = Open<PopupQuestBoot>(UIDialogName::PopupQuestBootCamp);
    const auto expectOpen = [&](int days) {
        for (int day = 0; day < camp.tabs.Count(); ++day) {
            EXPECT_EQ(camp.tabs[day]->IsInteractable(), day < days) << day;
            EXPECT_EQ(camp.notOpenedButtons[day]->Owner().IsActive(), day >= days) << day;
        }
    };
    expectOpen(1);
    EXPECT_TRUE(camp.notifies[0]->IsActive());
    EXPECT_FALSE(camp.notifies[1]->IsActive()) << "that day hasn't come yet";
    camp.notOpenedButtons[2]->Click();
    const auto& texts = static_cast<Overlays&>(UIManager::Instance()).uiFloatingText->Owner();
    Loop::Run(0.1);
    EXPECT_TRUE(std::ranges::any_of(texts.GetAllInChildren<Label>(), [](const auto& text) {
        return text->GetText().starts_with("Opens in 1d 11h");
    }));

    const Ref<QuestComp> first = Rows(*camp.quests)[0];
    EXPECT_EQ(first->Config()->id, battles);
    const int gems = Me().Currency.Gem;
    TapTwice(first->btnClaim);
    EXPECT_EQ(TakeReward().GetPrimitiveInt("GE"), 50);
    EXPECT_EQ(Me().Currency.Gem, gems + 50);
    EXPECT_TRUE(Kept(SyncEntityName::BOOT_CAMP_1).GetQuest(battles)->IsClaimed());
    EXPECT_TRUE(Wait([&] { return !camp.notifies[0]->IsActive(); }));

    Clock::SetUtcNow(UtcTime::Now().AddDays(1));
    EXPECT_TRUE(Wait([&] { return camp.notifies[1]->IsActive(); }));
    expectOpen(2);
    camp.tabs[1]->SetOn(true);
    Loop::Run(0.1);
    EXPECT_EQ(Rows(*camp.quests)[0]->Config()->id, recruits);
}

}  // namespace talvenor::backend
