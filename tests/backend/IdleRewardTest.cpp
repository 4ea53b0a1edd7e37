#include <nlohmann/json.hpp>

#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/io/Settings.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "items/PopupLevelUp.h"
#include "items/PopupReward.h"
#include "model/config/ConfigAccountLevel.h"
#include "model/config/ConfigIdleReward.h"
#include "model/config/ConfigVip.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/modes/IdleTime.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "modes/campaign/IdleChest.h"
#include "modes/campaign/PopupCollectIdleReward.h"
#include "modes/campaign/PopupFastRewards.h"
#include "modes/campaign/UIIdleRewardAccountLevel.h"
#include "modes/campaign/UIIdleRewardClearCampaign.h"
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
        EXPECT_EQ(Caption(dialog.ButtonClaim), caption);
        const bool isGrey = dialog.ButtonClaim->Owner().Get<Image>()->GetMaterial() != nullptr;
        EXPECT_EQ(isGrey, left == 0);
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
    EXPECT_EQ(dialog.txtAdsRemainingToday->GetText(), "Left today: 3");
    dialog.OnClickedAds();
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_EQ(dialog.txtAdsRemainingToday->GetText(), "Left today: 2");
    UIManager::Instance().HideDialog(UIDialogName::PopupReward);
    ASSERT_TRUE(Wait([&] { return !ShownDialog<PopupReward>(); }));

    Me().Disconnect();
    dialog.OnClickedAds();
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] {
        // The first reward may have brought a new level. The second one waits until it is closed.
        if (const auto level = ShownDialog<PopupLevelUp>()) level->CloseDialog();
        return ShownDialog<PopupReward>();
    }));
    EXPECT_EQ(Today().CountClaim, 2);
}

/// A player whose heroes have fought without him for three hours.
struct IdleChestTest : OwnItemsTest {
    /// Two VIP bonuses are the same in the real table. Here they can be told apart.
    struct VipTable {
        VipTable() {
            Json rows = Json::parse(GameConfigManager::ConfigVip->ConvertToJson())["data"];
            for (Json& row : rows) row["afkHeroXP"] = 7;
            GameConfigManager::ConfigVip->LoadFromJson(rows.dump());
        }
        ~VipTable() {
            GameConfigManager::ConfigVip->Clear();
            GameConfigManager::ConfigVip->LoadFromAssetPath("Configs/Share/ConfigVip");
        }
    } vipTable;

    void SetUp() override {
        OwnItemsTest::SetUp();
        Change([](StoredPlayer& player) {
            player.statistics["stage"] = 305;
            player.statistics["level"] = 7;
            player.statistics["vipLevel"] = 2;
            player.Edit<IdleTime>(
                [](auto& idle) { idle.lastCollect = UtcTime::CurrentSeconds() - 3 * 3600; });
        });
    }
    /// Returns how full the chest looks, from 0 for empty.
    int Look() {
        const Ref<SceneObject> looks = Scenes::Find<IdleChest>()->coin_stage;
        for (int i = 0; i < looks->ChildCount(); ++i)
            if (looks->Child(i)->IsActive()) return i;
        return -1;
    }
    PopupCollectIdleReward& OpenChest() {
        Scenes::Find<IdleChest>()->OnClick();
        EXPECT_TRUE(Wait([&] { return Front<PopupCollectIdleReward>(); }));
        Loop::Run(0.5);
        return *Front<PopupCollectIdleReward>();
    }
};

TEST_F(IdleChestTest, TheChestShowsWhatItEarnsAndWhatComesNext) {
    constexpr int kHalfFull = 2;
    EXPECT_TRUE(Wait([&] { return Look() == kHalfFull; }));
    PopupCollectIdleReward& dialog = OpenChest();
    const auto& rates = *GameConfigManager::ConfigIdleReward->GetConfigByStage(305);
    EXPECT_EQ(dialog.txtGold->GetText(), "+" + std::to_string(rates.GoldPerMinute) + "/m +10%");
    EXPECT_EQ(dialog.txtHeroExp->GetText(), "+" + std::to_string(rates.HeroExpPerMinute) + "/m +7%");
    EXPECT_EQ(dialog.txtAccountExp->GetText(), "+" + std::to_string(rates.AccountExpPerMinute) + "/m");
    const UIIdleRewardClearCampaign& next = *dialog.PanelClearCampaign;
    EXPECT_EQ(next.TextNextCampaignToClear->GetText(), "Stage 3-6");
    EXPECT_EQ(next.TextUnlockFeature->GetText(), Translate("UI_TRIALHERO"));
    Change([](StoredPlayer& player) { player.statistics["stage"] = 306; });
    dialog.Shown();
    EXPECT_EQ(next.TextNextCampaignToClear->GetText(), "Stage 3-6") << "it is still to be won";
    dialog.OnClickCollect();
    EXPECT_EQ(Look(), 0);
}

TEST_F(IdleChestTest, TheChestSaysWhenItPaysTwice) {
    std::string weeks;
    for (int week = 0; week < 3; ++week) {
        Clock::SetUtcNow(UtcTime::Now().AddDays(7));
        Change([](StoredPlayer& player) {
            player.Edit<IdleTime>([](auto& idle) { idle.lastCollect = UtcTime::CurrentSeconds() - 3600; });
        });
        PopupCollectIdleReward& dialog = OpenChest();
        const int usual = std::stoi(std::string(dialog.txtGold->GetText())) * 60 * 110 / 100;
        const bool isDouble = dialog.itemGrid->giftPack()->GetPrimitiveInt("GO") > 1.5 * usual;
        EXPECT_EQ(dialog.pnlEventX2->IsActive(), isDouble) << week;
        weeks += isDouble ? '2' : '1';
        dialog.OnClickCollect();
        Loop::Run(0.5);
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.5);
    }
    EXPECT_EQ(std::ranges::count(weeks, '2'), 1) << weeks;
}

TEST_F(IdleChestTest, TheRewardOfAnAccountLevelComesWithTheChest) {
    PopupCollectIdleReward& dialog = OpenChest();
    const UIIdleRewardAccountLevel& level = *dialog.PanelAccountLevel;
    EXPECT_EQ(level.TextAccountLevel->GetText(), "Gift at Account Level: 5");
    const int promised = level.itemGrid->giftPack()->GetPrimitiveInt("GE"), gems = Me().Currency.Gem;
    EXPECT_GT(promised, 0);
    dialog.OnClickCollect();
    OpenChest();  // before the gift arrives
    EXPECT_EQ(TakeReward().GetPrimitiveInt("GE"), promised);
    EXPECT_EQ(Me().Currency.Gem, gems + promised);

    EXPECT_EQ(level.TextAccountLevel->GetText(), "Gift at Account Level: 10");
    dialog.OnClickCollect();
    Loop::Run(0.5);
    EXPECT_EQ(Me().Currency.Gem, gems + promised) << "the player hasn't reached that level";
    EXPECT_FALSE(Question().isShown());

    Change([](StoredPlayer& player) {
        player.Edit<QuestLineModel>(SyncEntityName::PROGRESS_QUEST, [](auto& line) {
            for (const auto& quest : line.quests) quest->SetClaimed(true);
        });
    });
    OpenChest();
    EXPECT_FALSE(level.TextAccountLevel->Owner().IsActive());
    EXPECT_TRUE(level.TextMaxRewardLevel->Owner().IsActive()) << "there is nothing left to reach";
}

}  // namespace talvenor::backend
