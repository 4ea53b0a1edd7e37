#include "PagesTest.h"
#include "engine/time/Clock.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "heroes/collection/PopupNewHero.h"
#include "heroes/summon/PopupGrandSummon.h"
#include "heroes/summon/PopupSummonHero.h"
#include "heroes/summon/UICardSummonComponent.h"
#include "items/PopupConfirmReward.h"
#include "items/gear/PopupGearResetRace.h"
#include "model/config/ConfigHero.h"
#include "model/data/PFHero.h"
#include "model/heroes/Mercenaries.h"
#include "model/modes/IdleTime.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/social/MasterClan.h"
#include "modes/campaign/PopupFastRewards.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/PopupClanApplication.h"
#include "social/clan/UIClanApplicationComp.h"
#include "social/friends/PFFriendManager.h"
#include "social/friends/PopupApproveFriend.h"
#include "social/friends/PopupApproveFriendComp.h"
#include "social/mercenaries/PopupMercenaryLoan.h"

namespace talvenor::backend {
namespace {

/// A player who taps on everything three times in a row, and only wants what the first tap asks for.
struct ImpatientPlayerTest : WithBobTest {
    static Vector2 PlaceOf(const Ref<Button>& button) { return MiddleOf(&button->Owner()); }
    /// Taps away the new hero who lies over a button, and expects that the button is not pressed.
    void TapAwayNewHero(const Ref<Button>& below, double gap) {
        Play(1.2);  // at first, the dialog ignores taps
        const int gems = Me().Currency.Gem;
        TapThrice(PlaceOf(below), gap);
        Play(2);
        EXPECT_FALSE(PopupNewHero::isShowingNewHero);
        EXPECT_EQ(Me().Currency.Gem, gems) << below->Owner().name << " " << gap;
    }
    static const ConfigHeroRecord* LegendaryHero() {
        return GameConfigManager::configHero->GetListRecordsByRarity(ItemRarity::Legendary, true)[0];
    }
};

TEST_F(ImpatientPlayerTest, TapsAwayNewHeroesWithoutSummoningMore) {
    Change([](StoredPlayer& player) { player.currencies["GE"] = 20'000; });
    const auto greet = [] { OpenDialog<PopupNewHero>({.configs = {LegendaryHero()}}); };
    for (const double gap : kGaps) {
        auto& portal = Open<PopupGrandSummon>(UIDialogName::PopupGrandSummon);
        for (const auto& button : {portal.btnSummon, portal.btnSummon10}) {
            greet();
            TapAwayNewHero(button, gap);
        }
        // The last scroll pays for the first tap. The next price would be in gems.
        const int gems = Me().Currency.Gem;
        Change([](StoredPlayer& player) { player.AddItem("GRAND_SCROLL", 1); });
        portal.Shown();
        Play(1.5);
        TapThrice(PlaceOf(portal.btnSummon), gap);
        ASSERT_TRUE(Wait([&] { return Front<PopupReward>(); }));
        Play(0.5);
        TapThrice(PlaceOf(portal.btnSummon), gap);
        Play(2);
        EXPECT_GE(Me().Currency.Gem, gems) << gap;
        EXPECT_EQ(Me().Inventory.NumGrandScroll(), 0);
        UIDialogManager::Instance().HideAllActiveDialogs();
        Play(0.5);

        OpenDialog<PopupSummonHero>({.listSummon = {LegendaryHero()->id}});
        auto& cards = *ShownDialog<PopupSummonHero>();
        cards.pnlCards->Child(0)->Get<UICardSummonComponent>()->Reveal();
        ASSERT_TRUE(Wait([&] { return cards.pnlSummoned->IsActive(); }));
        MeetNewHeroes();
        greet();
        TapAwayNewHero(cards.btnSummon, gap);
        UIDialogManager::Instance().HideAllActiveDialogs();
        Play(0.5);
    }
}

TEST_F(ImpatientPlayerTest, ClaimsFastRewardsWithoutPayingForTheNext) {
    for (const double gap : kGaps) {
        Change([](StoredPlayer& player) {
            player.Edit<FastReward>([](auto& today) { today.CurrentIndex = 0; });
        });
        auto& dialog = Open<PopupFastRewards>(UIDialogName::PopupFastRewards);
        Play(1.5);
        const Vector2 place = PlaceOf(dialog.ButtonClaim);
        TapThrice(place, gap);
        Play(0.5);
        if (Front<PopupReward>()) TapThrice(place, gap);  // else the last tap has closed it already
        Play(1);
        EXPECT_EQ(Me().Data.KeyReward.FastReward->CurrentIndex, 1) << gap;
        UIDialogManager::Instance().HideAllActiveDialogs();
        Play(0.5);
    }
}

TEST_F(ImpatientPlayerTest, SeesTheNewRaceOfAGearBeforeAnswering) {
    Change([](StoredPlayer& player) {
        PFGear::SetRaceBonus(player.AddItem("Gear_Rare_Weapon_K_W"), ERace::Human);
        player.AddItem("RESET_SCROLL", 4);
    });
    for (const double gap : kGaps) {
        auto& dialog = Open<PopupGearResetRace>(UIDialogName::PopupGearResetRace,
                                                PopupGearResetRace::Param{Item("Gear_Rare_Weapon_K_W")});
        const Vector2 place = PlaceOf(dialog.btnChangeRace) - Vector2(150, 0);  // "Old Race" comes there
        Play(1.5);
        while (!dialog.btnAbandon->Owner().IsActive()) TapThrice(place, gap);
        Play(1.3);
        EXPECT_EQ(dialog.state, DialogState::Shown) << gap;
        TapThrice(place, gap);
        EXPECT_TRUE(HasClosed(dialog)) << "now the player has seen the button";
    }
}

/// The reward appears by itself, and the player is tapping on this place already.
TEST_F(ImpatientPlayerTest, KeepsTheRewardForABoss) {
    for (const double gap : kGaps) {
        int answers = 0;
        const auto answer = [&] { ++answers; };
        const auto open = [&] {
            OpenDialog<PopupConfirmReward>({.OnNegative = answer, .OnPositive = answer});
            return MiddleOf(ShownDialog<PopupConfirmReward>()->txtNegative->Owner().Parent());
        };
        const Vector2 place = open();
        UIManager::Instance().HideDialog(UIDialogName::PopupConfirmReward);
        Play(2);
        Tap(place);
        Play(gap);
        open();
        Play(gap / 2);
        TapThrice(place, gap / 2);
        EXPECT_EQ(answers, 0) << gap;
        Play(1.2);
        TapThrice(place, gap);
        EXPECT_EQ(answers, 1) << gap;
        UIManager::Instance().HideDialog(UIDialogName::PopupConfirmReward);
        Play(1);
    }
}

TEST_F(ImpatientPlayerTest, AnswersOneRequestAtATime) {
    const auto cid = LogInAs("Cid"), dora = LogInAs("Dora"), emil = LogInAs("Emil"), finn = LogInAs("Finn");
    const auto others = {bob.get(), cid.get(), dora.get(), emil.get(), finn.get()};
    Change([&](StoredPlayer& player) {
        player.currencies["GE"] = 2000;
        player.Edit<LoanApplicants>([&](auto& waiting) {
            for (TestClient* other : others)
                waiting.Slots.push_back(std::make_shared<LoanApplicant>(
                    LoanApplicant{.heroItemId = "hero_Kha", .applicantId = IdOf(*other)}));
        });
    });
    ClientClanManager::RequestCreateClan("Owls", "Hello", 0, 1, ClanVerificationType::INVITE_ONLY, "en", {});
    ASSERT_TRUE(Wait([] { return ClientClanManager::myClan != nullptr; }));
    for (TestClient* other : others) {
        EXPECT_EQ(other->ErrorOf(FriendAddRequest{.friendId = Me().PlayerId}), 0);
        EXPECT_EQ(other->ErrorOf(JoinClanRequest{.clanId = ClientClanManager::myClan->sharedInfo->id}), 0);
    }
    ASSERT_TRUE(Wait([] {
        return PFFriendManager::GetFriendResponseList().size() == 5 &&
               ClientClanManager::myClan->applications.Count() == 5;
    }));
    const auto refuseAll = [&](const Ref<SceneObject>& rows, std::string_view refuse) {
        const auto count = [&] {
            int shown = 0;
            for (int i = 0; i < rows->ChildCount(); ++i) shown += rows->Child(i)->IsActive();
            return shown;
        };
        for (const double gap : kGaps) {
            const int before = count();
            Play(1.5);
            TapThrice(MiddleOf(rows->Child(0)->FindChild(refuse)), gap);
            Play(1);
            EXPECT_EQ(count(), before - 1) << refuse << " " << gap;
        }
    };
    refuseAll(Open<PopupClanApplication>(UIDialogName::PopupClanApplication).pnlApplication, "btnIgnore");
    refuseAll(Open<PopupApproveFriend>(UIDialogName::PopupApproveFriend).contents, "BtnReject");
    auto& loans = Open<PopupMercenaryLoan>(UIDialogName::PopupMercenaryLoan);
    loans.TabApply->SetOn(true);
    refuseAll(loans.ApplyContents, "Reject");
}

}  // namespace
}  // namespace talvenor::backend
