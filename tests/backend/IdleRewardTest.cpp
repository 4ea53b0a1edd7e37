#include "AtTheScreen.h"
#include "data/Me.h"
#include "engine/io/Settings.h"
#include "engine/time/Clock.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "model/config/ConfigAccountLevel.h"
#include "model/items/GiftPack.h"
#include "model/modes/IdleTime.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "modes/campaign/IdleChest.h"
#include "modes/campaign/PopupCollectIdleReward.h"
#include "modes/campaign/PopupFastRewards.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor::backend {

struct IdleRewardTest : AtTheScreenTest {
    DateTime now = DateTime::Of(2030, 5, 5, 8);

    ~IdleRewardTest() override { Settings::Set("ads.rewarded", ""); }
    void Pass(double hours) { Clock::SetUtcNow(now = now.AddSeconds(hours * 3600)); }
    void Begin() {
        Pass(0);
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
        StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
        backend->Game().Change(kept, [&] {
            kept.Edit<IdleTime>([&](auto& idle) { idle.lastCollect = UtcTime::CurrentSeconds(); });
        });
    }
    /// Returns the player's gems, without those that account levels have brought.
    int Gems() {
        int gems = Me().Currency.Gem;
        for (int level = 2; level <= Me().Statistic.Level; ++level)
            gems -= ConfigAccountLevel::GetGemReward(level);
        return gems;
    }
    const FastReward& Today() { return *Me().Data.KeyReward.FastReward; }
};

TEST_F(IdleRewardTest, LookingIntoTheChestOftenCostsNothing) {
    Begin();
    const auto earn = [&](int times, double hours) {
        const int before = Me().Currency.HeroEssence;
        for (int i = 0; i < times; ++i) {
            Pass(hours);
            bool isDone = false;
            ServerAPINetwork::Instance().SendRequest(
                CollectIdleRewardRequest{},
                {.finally = [&](CollectIdleRewardResponse&, ClientDataPlayer&) { isDone = true; }});
            EXPECT_TRUE(Wait([&] { return isDone; }));
        }
        return Me().Currency.HeroEssence - before;
    };
    const int often = earn(24, 0.5), once = earn(1, 12);
    EXPECT_GT(once, 5);
    EXPECT_NEAR(often, once, 1);
}

TEST_F(IdleRewardTest, FastRewardsBringGearAtAnyHour) {
    Begin();
    StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    backend->Game().Change(kept, [&] { kept.statistics["stage"] = 301; });
    int found = 0;
    Pass(7 * 24);  // ends the event that doubles idle rewards
    for (int day = 0; day < 4; ++day, Pass(24)) {
        bool isDone = false;
        ServerAPINetwork::Instance().SendRequest(
            ClaimFastRewardRequest{}, {.finally = [&](ClaimFastRewardResponse& answer, ClientDataPlayer&) {
                for (const Text& item : answer.reward->Items) found += item.starts_with("Gear_Rare");
                isDone = true;
            }});
        ASSERT_TRUE(Wait([&] { return isDone; }));
    }
    EXPECT_EQ(found, 2) << "one every four hours, and each reward covers two";
}

TEST_F(IdleRewardTest, TheChestPaysOnceHoweverFastTheTaps) {
    Begin();
    Pass(3);
    const int gold = Me().Currency.Gold;
    const Ref<SceneObject> chest = &Scenes::Find<IdleChest>()->Owner();
    Tap(chest);
    Tap(chest);
    const auto dialog = [&] { return ShownDialog<PopupCollectIdleReward>(); };
    ASSERT_TRUE(Wait([&] { return dialog(); }));
    const int earned = dialog()->itemGrid->giftPack()->GetPrimitiveInt("GO");
    const int perMinute = std::stoi(std::string(dialog()->txtGold->GetText()));
    EXPECT_NEAR(earned, perMinute * 180 * (dialog()->pnlEventX2->IsActive() ? 2 : 1), 2 * perMinute);
    const Ref<Label> time = dialog()->TimerComp->txtTime;
    const std::string first(time->GetText());
    EXPECT_EQ(first.substr(0, 4), "02:5") << "three hours, less the login";
    Loop::Run(2);
    EXPECT_GT(std::string(time->GetText()), first) << "it goes on";
    EXPECT_EQ(Me().Currency.Gold, gold + earned);
    Loop::Run(0.3);
    PopupCollectIdleReward& shown = *dialog();
    for (int taps = 0; taps < 2; ++taps) shown.OnClickCollect();
    ASSERT_TRUE(Wait([&] { return !dialog(); }));

    Tap(chest);
    ASSERT_TRUE(Wait([&] { return dialog(); }));
    EXPECT_TRUE(dialog()->lblEmptyGift->Owner().IsActive()) << "it has just been emptied";
    EXPECT_EQ(Me().Currency.Gold, gold + earned);
}

TEST_F(IdleRewardTest, FastRewardsHaveTheirPriceAndTheirDay) {
    Begin();
    const int gems = Gems();
    auto& dialog = Open<PopupFastRewards>(UIDialogName::PopupFastRewards);
    const auto expect = [&](int left, const std::string& caption) {
        EXPECT_EQ(dialog.txt_remainingUses->GetText(), Translate("UI_FAST_REWARD_USE_REMAINING", left));
        EXPECT_EQ(dialog.ButtonClaim->Owner().GetInChildren<Label>()->GetText(), caption);
    };
    for (const int price : {0, 50}) {
        const int before = Gems(), index = Today().CurrentIndex;
        expect(2 - index, price ? "50" : Translate("UI_CLAIM"));
        dialog.OnClaimButtonClick();
        dialog.OnClaimButtonClick();
        ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
        EXPECT_EQ(Today().CurrentIndex, index + 1);
        EXPECT_EQ(Gems(), before - price);
        UIManager::Instance().HideDialog(UIDialogName::PopupReward);
        ASSERT_TRUE(Wait([&] { return !ShownDialog<PopupReward>(); }));
    }
    expect(0, Translate("UI_ON_COOLDOWN"));
    dialog.OnClaimButtonClick();  // no more are left today
    Loop::Run(0.3);
    EXPECT_EQ(Gems(), gems - 50);
    EXPECT_EQ(Today().CurrentIndex, 2);

    Pass(24);
    EXPECT_TRUE(Wait([&] { return Today().CurrentIndex == 0; })) << "midnight, and the player is still here";
}

TEST_F(IdleRewardTest, AWatchedVideoIsPaidAfterACut) {
    Settings::Set("ads.rewarded", "fast");
    Begin();
    ASSERT_TRUE(Wait([&] { return Today().MaxDailyClaim == 3; }));
    auto& dialog = Open<PopupFastRewards>(UIDialogName::PopupFastRewards);
    Me().Disconnect();
    dialog.OnClickedAds();
    ASSERT_TRUE(Wait([&] { return Question().isShown(); }));
    Tap(Question().Btn02);
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_EQ(Today().CountClaim, 1);
}

}  // namespace talvenor::backend
