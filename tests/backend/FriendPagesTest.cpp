#include "PagesTest.h"
#include "Relations.h"
#include "battle/GameManager.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "model/config/ConfigFriendExploreQuest.h"
#include "model/config/ConfigHero.h"
#include "model/heroes/Mercenaries.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/FriendMessages.h"
#include "model/net/messages/MercenaryMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/FriendExplore.h"
#include "model/social/FriendRecords.h"
#include "net/api/RequestSender.h"
#include "social/bosses/PopupFriendExploreBossInfo.h"
#include "social/bosses/PopupFriendExploreBossList.h"
#include "social/bosses/UIFriendExploreBossComp.h"
#include "social/explore/UIFriendExploreAreaComp.h"
#include "social/explore/UIFriendExploreAreaView.h"
#include "social/explore/UIFriendExploreQuestComp.h"
#include "social/explore/UIFriendExploreRow.h"
#include "social/explore/UIFriendExploreSelect.h"
#include "social/explore/UITabFriendExplore.h"
#include "social/friends/FriendGifts.h"
#include "social/friends/PFFriendManager.h"
#include "social/friends/PopupApproveFriend.h"
#include "social/friends/PopupApproveFriendComp.h"
#include "social/friends/PopupReferFriend.h"
#include "social/friends/UIFriendComp.h"
#include "social/friends/UIFriendTab.h"
#include "social/friends/UIReferFriendComp.h"
#include "social/mercenaries/PopupMercenary.h"
#include "social/mercenaries/PopupMercenaryApplicant.h"
#include "social/mercenaries/PopupMercenaryLoan.h"
#include "social/mercenaries/RentMercenarySlotView.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {
namespace {

using Status = FriendStatus;

struct FriendPagesTest : WithBobTest {
    void SetUp() override {
        WithBobTest::SetUp();
        ASSERT_TRUE(Wait([] { return PFFriendManager::FriendInfos.IsLoad; }));
    }
    void Befriend(TestClient& other) {
        EXPECT_EQ(other.ErrorOf(FriendAddRequest{.friendId = Me().PlayerId}), 0);
        RequestSender ask;
        PFFriendManager::RequestApproveFriends(ask, {IdOf(other)}, true);
        // The list of friends may come before the answer.
        ASSERT_TRUE(Wait([&] { return PFFriendManager::IsFriend(IdOf(other)) && !ask.IsAwaited(); }));
    }
    Status Towards(const Text& other) { return Relations::Of(Mine(), other); }
};

TEST_F(FriendPagesTest, APlayerIsFoundByNameAndAskedOnce) {
    auto& dialog = Open<PopupApproveFriend>(UIDialogName::PopupApproveFriend);
    dialog.TabSearch->SetOn(true);
    EXPECT_TRUE(dialog.pnlSearch->IsActive());
    EXPECT_FALSE(dialog.btnSearch->IsInteractable());
    const auto search = [&](const char* name) {
        dialog.inputSearch->SetText(name);
        dialog.OnSearchChanged(name);
        TapTwice(dialog.btnSearch);
        Loop::Run(0.1);
    };
    const auto rows = [&] { return RowsOf<PopupApproveFriendComp>(dialog.contents); };
    search("Bobby");
    EXPECT_TRUE(Wait([&] { return !UIManager::Instance().IsShowingLoading(); }));
    EXPECT_TRUE(rows().empty());
    search("bob");
    ASSERT_TRUE(Wait([&] { return rows().size() == 1; }));
    EXPECT_EQ(rows()[0]->TextDisplayName->GetText(), "Bob");
    Tap(rows()[0]->BtnAddFriend);
    ASSERT_TRUE(Wait([&] { return rows()[0]->BtnRequestSent->IsShown(); }));
    EXPECT_FALSE(rows()[0]->BtnAddFriend->IsShown());
    EXPECT_EQ(Towards(bobsId), Status::REQUESTED);
    EXPECT_EQ(bob->ErrorOf(FriendApproveRequest{.friendIds = {Me().PlayerId}, .isApprove = {true}}), 0);
    EXPECT_TRUE(Wait([&] { return !rows()[0]->BtnRequestSent->IsShown(); }));
    EXPECT_FALSE(rows()[0]->BtnAddFriend->IsShown()) << "they are friends already";
}

TEST_F(FriendPagesTest, RequestsAreRefusedOneByOneAndAcceptedTogether) {
    const auto cid = LogInAs("Cid"), dora = LogInAs("Dora");
    for (TestClient* other : {bob.get(), cid.get(), dora.get()})
        EXPECT_EQ(other->ErrorOf(FriendAddRequest{.friendId = Me().PlayerId}), 0);
    ASSERT_TRUE(Wait([] { return PFFriendManager::GetFriendResponseList().size() == 3; }));
    UIFriendTab& page = Show<UIFriendTab>("UIFriendTab");
    EXPECT_TRUE(page.notifyRequest->IsActive());
    EXPECT_EQ(EmptyNoteOn(page), Translate("UI_NO_FRIENDS"));
    auto& dialog = Open<PopupApproveFriend>(UIDialogName::PopupApproveFriend);
    const auto rows = [&] { return RowsOf<PopupApproveFriendComp>(dialog.contents); };
    const auto status = [](const char* term, int count) {
        return Translate(term, count, PFFriendManager::kMaxFriends);
    };
    ASSERT_EQ(rows().size(), 3u);
    EXPECT_EQ(dialog.txtRequestStatus->GetText(), status("UI_FRIEND_REQUEST_LIST_COUNT", 3));
    const Text refused = rows()[1]->Shown().id;
    Tap(rows()[1]->BtnReject);
    ASSERT_TRUE(Wait([&] { return rows().size() == 2; }));
    EXPECT_EQ(Towards(refused), Status::NOT_EXIST);
    dialog.OnButtonAcceptAllClick();
    ASSERT_TRUE(Wait([&] { return !EmptyNoteOn(dialog).empty(); }));
    EXPECT_FALSE(dialog.pnlAnswers->IsActive());
    EXPECT_EQ(dialog.txtFriendStatus->GetText(), status("UI_FRIEND_LIST_COUNT", 2));
    EXPECT_EQ(Relations::Count(Mine(), Status::FRIEND), 2);

    EXPECT_EQ(RowsOf<UIFriendComp>(page.contents).size(), 2u);
    EXPECT_EQ(page.txtFriendListCount->GetText(), status("UI_FRIEND_LIST_COUNT", 2));
    EXPECT_FALSE(page.notifyRequest->IsActive());
    EXPECT_EQ(EmptyNoteOn(page), "");
}

TEST_F(FriendPagesTest, ABlockedPlayerIsListedUntilHeIsForgiven) {
    RequestSender ask;
    PFFriendManager::RequestBlockFriend(ask, bobsId, 1);
    ASSERT_TRUE(Wait([&] { return PFFriendManager::IsBlocked(bobsId); }));
    auto& dialog = Open<PopupApproveFriend>(UIDialogName::PopupApproveFriend);
    const auto rows = [&] { return RowsOf<PopupApproveFriendComp>(dialog.contents); };
    EXPECT_TRUE(rows().empty()) << "he asks for nothing";
    dialog.TabBlocked->SetOn(true);
    ASSERT_EQ(rows().size(), 1u);
    EXPECT_EQ(dialog.txtBlockedStatus->GetText(), Translate("UI_BLOCK_LIST_COUNT", 1));
    Tap(rows()[0]->BtnRemove);
    EXPECT_TRUE(Wait([&] { return rows().empty(); }));
    EXPECT_EQ(Towards(bobsId), Status::NOT_EXIST);
}

TEST_F(FriendPagesTest, AllGiftsGoAndComeWithOneTap) {
    const auto cid = LogInAs("Cid");
    Befriend(*bob);
    Befriend(*cid);
    EXPECT_EQ(cid->ErrorOf(FriendSendAndReceiveGiftRequest{.sendList = {Me().PlayerId}}), 0);
    UIFriendTab& page = Show<UIFriendTab>("UIFriendTab");
    ASSERT_TRUE(Wait([&] {
        return std::ranges::any_of(RowsOf<UIFriendComp>(page.contents),
                                   [](const auto& row) { return IsShown(row->BtnReceiveGift); });
    }));
    EXPECT_TRUE(page.notifySendAndReceive->IsActive());
    EXPECT_FALSE(page.BtnAddSendAndReceiveAll->Owner().Get<Image>()->GetMaterial());
    for (const auto& row : RowsOf<UIFriendComp>(page.contents))
        EXPECT_FALSE(row->ImgSendGift[0]->GetMaterial());
    const int points = Me().Currency.FriendPoint;
    TapTwice(page.BtnAddSendAndReceiveAll);
    EXPECT_TRUE(Wait([&] { return !page.notifySendAndReceive->IsActive(); }));
    EXPECT_EQ(page.txtFriendPoint->GetText(), std::to_string(points + 1));
    EXPECT_TRUE(IsTold("UI_GIFT_SUCCESSFULLY_EXCHANGED"));
    EXPECT_TRUE(page.BtnAddSendAndReceiveAll->Owner().Get<Image>()->GetMaterial()) << "grey";
    EXPECT_EQ(page.txtDailySendStatus->GetText(),
              Translate("UI_DAILY_MAXIMUM", 1, FriendGifts::kMaxCollected));
    for (const auto& row : RowsOf<UIFriendComp>(page.contents)) {
        EXPECT_TRUE(row->ImgSendGift[0]->GetMaterial()) << "grey, because it was sent";
        EXPECT_EQ(IsShown(row->BtnReceiveGift), row->Shown().id == IdOf(*cid));
    }
    for (const Text& id : {bobsId, IdOf(*cid)})
        EXPECT_TRUE(Kept(id).Section<FriendReward>().todayGiftsFromFriends.Contains(Me().PlayerId));
}

TEST_F(FriendPagesTest, AFightWithAFriendCostsNothingAndLeadsBack) {
    Befriend(*bob);
    UIFriendTab& page = Show<UIFriendTab>("UIFriendTab");
    RowsOf<UIFriendComp>(page.contents).at(0)->BtnFight->Click();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    EXPECT_EQ(GameManager::instance->setup.opponentId, bobsId);
    EXPECT_EQ(GameManager::instance->setup.opponentName, "Bob");
    EXPECT_FALSE(GameManager::instance->setup.opponentHeroes.empty());
    Loop::Run(0.5);
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    GameManager::instance->ChangeGamePhase(GamePhase::END, BattleResult::WIN);
    ASSERT_TRUE(Wait([&] { return Result(); }));
    EXPECT_TRUE(Result()->IsWon());
    Tap(&Result()->txtResult->Owner());
    EXPECT_TRUE(Wait([&] { return !Result() && !TeamSetup(); }));
}

// --- Heroes on loan

TEST_F(FriendPagesTest, OneFriendGetsAHeroAndAnotherOneDoesNot) {
    const auto cid = LogInAs("Cid");
    Befriend(*bob);
    Befriend(*cid);
    for (const auto& [who, hero] : {std::pair(bob.get(), "hero_Kha"), {cid.get(), "hero_Durin"}})
        EXPECT_EQ(who->ErrorOf(FriendRentMercenaryRequest{.owner = Me().PlayerId, .heroItemId = hero}), 0);
    ASSERT_TRUE(Wait([&] {
        const auto& waiting = Me().Data.KeyFriend.loanApplicants;
        return waiting && waiting->Slots.Count() == 2;
    }));
    auto& dialog = Open<PopupMercenaryLoan>(UIDialogName::PopupMercenaryLoan);
    EXPECT_TRUE(dialog.NotifyApply->IsActive());
    EXPECT_EQ(EmptyNoteOn(dialog), Translate("UI_NO_HERO_ON_LOAN"));
    dialog.TabApply->SetOn(true);
    const auto asking = [&] { return RowsOf<LoanApplicantSlotView>(dialog.ApplyContents); };
    ASSERT_EQ(asking().size(), 2u);
    EXPECT_EQ(asking()[0]->TextRenterName->GetText(), "Bob");
    EXPECT_EQ(asking()[0]->Hero->config->catalogId, "hero_Kha");
    const int points = Me().Currency.FriendPoint;
    asking()[1]->OnRejectClick();
    ASSERT_TRUE(Wait([&] { return asking().size() == 1; }));
    ASSERT_TRUE(Wait([&] {  // until the server has answered the refusal, taps do nothing
        if (!asking().empty()) asking()[0]->OnApproveClick();
        return asking().empty();
    }));
    EXPECT_FALSE(dialog.NotifyApply->IsActive());
    EXPECT_FALSE(dialog.pnlAnswers->IsActive());
    EXPECT_GT(Me().Currency.FriendPoint, points);
    EXPECT_TRUE(
        Wait([&] { return dialog.TextFriendPoint->GetText() == std::to_string(Me().Currency.FriendPoint); }));
    EXPECT_EQ(dialog.TextCapFriendPoint->GetText(),
              Translate("MAX_FRIEND_POINT_WEEKLY", Me().Currency.FriendPoint - points,
                        GameFormula::CapFriendPointForWeek));
    dialog.TabRentOut->SetOn(true);
    const auto lent = RowsOf<RentOutSlotView>(dialog.RentOutContents);
    ASSERT_EQ(lent.size(), 1u);
    EXPECT_EQ(lent[0]->TextDisplayName->GetText(), "Bob");
    EXPECT_EQ(Kept(bobsId).Section<RentMercenaries>().Slots.Count(), 1);
    EXPECT_EQ(Kept(IdOf(*cid)).Section<RentMercenaries>().Slots.Count(), 0);
}

TEST_F(FriendPagesTest, ARequestForAHeroIsTakenBackAndMadeAgain) {
    auto& page = Open<PopupMercenary>(UIDialogName::PopupMercenary);
    page.toggleMercenary->SetOn(true);
    EXPECT_TRUE(Wait([&] { return EmptyNoteOn(page) == Translate("UI_NO_FRIEND_LENDS"); }));
    Befriend(*bob);
    const auto offers = [&] { return page.heroesTrans->GetAllInChildren<HeroTierComp>(); };
    ASSERT_TRUE(Wait([&] { return !offers().empty(); }));
    EXPECT_EQ(EmptyNoteOn(page), "");
    const auto isMarked = [&] {
        return std::ranges::any_of(RowsOf<MercenarySlotView>(page.heroesTrans),
                                   [](const auto& tile) { return tile->requestedMark->IsActive(); });
    };
    EXPECT_FALSE(isMarked());
    offers()[0]->OnClicked();
    ASSERT_TRUE(Wait([&] { return Front<PopupMercenaryApplicant>(); }));
    auto& dialog = *Front<PopupMercenaryApplicant>();
    auto& row = *RowsOf<PopupMercenaryApplicantComp>(dialog.contents).at(0);
    const auto asked = [&] {
        return Kept(bobsId).Section<LoanApplicants>(SyncEntityName::FRIEND_LOAN_APPLICANTS).Slots.Count();
    };
    const auto status = [](int count) {
        return Translate("UI_MERCENARY_APPLICATION_COUNT", count, MercenaryApplications::kMax);
    };
    EXPECT_EQ(row.TextOwnerName->GetText(), "Bob");
    TapTwice(row.BtnApply);
    ASSERT_TRUE(Wait([&] { return IsShown(row.BtnRevoke); }));
    EXPECT_EQ(dialog.txtRequestStatus->GetText(), status(1));
    EXPECT_EQ(row.TextStatus->GetText(), Translate("UI_PLAYER_APPLY_COUNT", 1));
    EXPECT_TRUE(isMarked());
    for (const char* button : {"UI_CANCEL", "UI_CONFIRM"}) {
        EXPECT_EQ(asked(), 1);
        TapTwice(row.BtnRevoke);
        Answer(button);
    }
    ASSERT_TRUE(Wait([&] { return IsShown(row.BtnApply); }));
    EXPECT_EQ(asked(), 0);
    EXPECT_EQ(dialog.txtRequestStatus->GetText(), status(0));
    TapTwice(row.BtnApply);
    ASSERT_TRUE(Wait([&] { return IsShown(row.BtnRevoke); }));
    dialog.CloseDialog();

    const Text hero = Me().Data.KeyFriend.mercenaryApplications->Slots[0]->heroItemId;
    EXPECT_EQ(bob->ErrorOf(FriendApproveLoanMercenaryRequest{
                  .applicants = {Me().PlayerId}, .heroItemIds = {hero}, .isApprove = {true}}),
              0);
    const auto places = RowsOf<RentMercenarySlotView>(page.rentHeroes);
    ASSERT_EQ(places.size(), 3u);
    EXPECT_TRUE(Wait([&] { return places[0]->TextOwner->Owner().IsShown(); }));
    EXPECT_EQ(places[0]->TextOwner->GetText(), "Bob");
    EXPECT_TRUE(places[1]->TextNone->Owner().IsShown());
    EXPECT_FALSE(isMarked());
    offers()[0]->OnClicked();
    Loop::Run(0.3);
    ASSERT_TRUE(Front<PopupMercenaryApplicant>());
    EXPECT_FALSE(IsShown(row.BtnApply) || IsShown(row.BtnRevoke)) << "he has it already";
    EXPECT_EQ(row.TextStatus->GetText(), Translate("UI_HELP_SOME_ONE_ON_QUEST", Translate("UI_NEW_PLAYER")));
}

// --- Friends on quests

TEST_F(FriendPagesTest, AFriendGoesOnAQuestAndBringsWhatWasPromised) {
    backend->Game().Change(Kept(bobsId), [&] { Kept(bobsId).statistics["powerCampaign"] = 1'000'000; });
    Befriend(*bob);
    ErrorOf(HelloRequest{});
    UITabFriendExplore& page = Show<UITabFriendExplore>("UITabFriendExplore");
    const auto rows = [&] { return RowsOf<UIFriendExploreQuestComp>(page.QuestContent); };
    const size_t quests = rows().size();
    ASSERT_GT(quests, 0u);
    auto& quest = *rows()[0];
    TapTwice(quest.Btn_Assign);
    auto& choice = *page.Owner().Parent()->GetInChildren<UIFriendExploreSelect>();
    ASSERT_TRUE(choice.Owner().IsShown());
    TapTwice(choice.BtnDepart);
    EXPECT_TRUE(choice.Owner().IsShown()) << "nobody is chosen";
    const auto isEnough = [&] {
        const bool isGrey = choice.BtnDepart->Owner().Get<Image>()->GetMaterial() != nullptr;
        EXPECT_EQ(choice.Txt_Power_Required->GetText().starts_with("<color"), isGrey);
        return !isGrey;
    };
    EXPECT_FALSE(isEnough());
    const auto friends = RowsOf<UIFriendExploreRow>(choice.Content);
    ASSERT_EQ(friends.size(), 1u);
    friends[0]->OnTapped();
    EXPECT_TRUE(isEnough());
    EXPECT_TRUE(friends[0]->imgChosen->IsActive());
    TapTwice(choice.BtnDepart);
    ASSERT_TRUE(Wait([&] { return !choice.Owner().IsShown(); }));
    EXPECT_TRUE(Wait([&] { return quest.Btn_Progress->IsActive(); }));
    EXPECT_FALSE(IsShown(quest.Btn_Assign) || IsShown(quest.Btn_Collect));
    EXPECT_TRUE(Mine().Section<FriendExplore>().friendExploreQuest[0]->friendsDispatched.Contains(bobsId));

    Clock::SetUtcNow(Mine().Section<FriendExplore>().friendExploreQuest[0]->claimAt);
    ASSERT_TRUE(Wait([&] { return IsShown(quest.Btn_Collect); }));
    const auto promised = quest.itemGrid->giftPack();
    TapTwice(quest.Btn_Collect);
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_TRUE(Wait([&] { return rows().size() == quests - 1; }));
}

/// Bob is strong enough for the harder of two quests, and Cid for the other one.
TEST_F(FriendPagesTest, AVipSendsAllFriendsAndCollectsAllRewardsAtOnce) {
    UITabFriendExplore& page = Show<UITabFriendExplore>("UITabFriendExplore");
    EXPECT_FALSE(IsShown(page.BtnQuickAssign) || IsShown(page.BtnCollectAll));
    Change([](StoredPlayer& player) { player.statistics["vipLevel"] = 3, player.statistics["stage"] = 101; });
    for (const bool isShown : {false, true}) page.Owner().SetActive(isShown);  // he looks again
    const auto isGrey = [&] { return page.BtnQuickAssign->Owner().Get<Image>()->GetMaterial() != nullptr; };
    EXPECT_TRUE(isGrey()) << "there is nobody to send yet";
    const auto cid = LogInAs("Cid");
    for (const auto& [who, power] : {std::pair(cid.get(), 1900), {bob.get(), 9000}}) {
        who->Change([&](StoredPlayer& player) { player.statistics["powerCampaign"] = power; });
        Befriend(*who);
    }
    EXPECT_FALSE(isGrey());
    const auto rows = [&] { return RowsOf<UIFriendExploreQuestComp>(page.QuestContent); };
    const size_t all = rows().size();
    for (size_t i = 0; i < all; ++i) {  // the third one is for later stages
        EXPECT_EQ(IsShown(rows()[i]->Btn_Assign), i < 2) << i;
        EXPECT_EQ(rows()[i]->Text_Stage_Required->Owner().IsActive(), i >= 2) << i;
    }
    EXPECT_FALSE(page.NoticeBossApproach->IsActive());
    TapTwice(page.BtnCollectAll);
    EXPECT_TRUE(IsTold("UI_NOTHING_COLLECT"));

    rows()[0]->Btn_Assign->Click();
    auto& choice = *page.Owner().Parent()->GetInChildren<UIFriendExploreSelect>();
    EXPECT_EQ(NamesOn<UIFriendExploreRow>(choice.Content), "Bob Cid ") << "the strongest comes first";
    choice.Hide();
    page.BtnQuickAssign->Click();
    auto& plan = *page.Owner().Parent()->GetInChildren<UIFriendExploreAreaView>();
    ASSERT_TRUE(plan.Owner().IsShown());
    EXPECT_EQ(plan.Txt_Area_Assigned->GetText(), Translate("UI_AREA_COUNT", 2, static_cast<int>(all)));
    std::string areas;
    for (const auto& area : RowsOf<UIFriendExploreAreaComp>(plan.ViewContent))
        areas += std::string(area->Txt_Title->GetText()) + " " + Plain(area->Txt_Power_Required) + "; ";
    EXPECT_EQ(areas, Translate("UI_EXPLORE_OLD_WELL") + " 9000/3500; " +
                         Translate("UI_EXPLORE_MUSHROOM_HUNT") + " 1900/1800; ");
    plan.OnClickedDepart();
    plan.OnClickedDepart();
    ASSERT_TRUE(Wait([&] { return !plan.Owner().IsShown() && rows()[1]->Btn_Progress->IsActive(); }));
    const auto kept = [&](int i) { return *Mine().Section<FriendExplore>().friendExploreQuest[i]; };
    EXPECT_EQ(kept(0).friendsDispatched, List<Text>{IdOf(*cid)});
    EXPECT_EQ(kept(1).friendsDispatched, List<Text>{bobsId});

    Clock::SetUtcNow(kept(1).claimAt.AddSeconds(-3600));  // of three hours
    ASSERT_TRUE(Wait([&] { return IsShown(rows()[0]->Btn_Collect); }));
    EXPECT_NEAR(rows()[1]->ProgressBar->Value(), 2.0f / 3, 0.02f);
    EXPECT_FALSE(IsShown(rows()[1]->Btn_Collect));
    Clock::SetUtcNow(kept(1).claimAt);
    ASSERT_TRUE(Wait([&] { return IsShown(rows()[1]->Btn_Collect); }));
    TapTwice(page.BtnCollectAll);
    EXPECT_FALSE(TakeReward().IsEmpty());
    EXPECT_TRUE(Wait([&] { return rows().size() == all - 2; }));
    EXPECT_TRUE(kept(0).isClaimedReward && kept(1).isClaimedReward);
}

TEST_F(FriendPagesTest, BossesThatFriendsHaveFoundAreListedUntilTheyLeave) {
    Befriend(*bob);
    ErrorOf(HelloRequest{});
    const DateTime now = UtcTime::Now();
    Change([&](StoredPlayer& player) {
        player.Edit<FriendExplore>([&](auto& explore) {
            const auto add = [&](const Text& who, int hours, bool isOver, int boss) {
                explore.bossChallengeInfo.push_back(std::make_shared<BossChallenge>(
                    BossChallenge{who, now.AddSeconds(hours * 3600), isOver, boss}));
            };
            add(bobsId, 3, false, 27), add(Me().PlayerId, 9, true, 57), add(bobsId, -1, false, 18);
            explore.dailyChallengeChances = 2;
            explore.isNewBossApproach = true;
        });
    });
    EXPECT_TRUE(Show<UITabFriendExplore>("UITabFriendExplore").NoticeBossApproach->IsActive());
    const auto& dialog = Open<PopupFriendExploreBossList>(UIDialogName::PopupFriendExploreBossList);
    EXPECT_EQ(dialog.Txt_Challenge_Remain->GetText(), Translate("UI_CHALLENGE_CHANCES", 2, 3));
    const auto rows = RowsOf<UIFriendExploreBossComp>(dialog.ViewContent);
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0]->Txt_Host_Name->GetText(), Translate("UI_HOST") + " " + Translate("UI_NEW_PLAYER"));
    EXPECT_EQ(rows[0]->Txt_BtnChallenge->GetText(), Translate("UI_ADVENTURE_BOSS_CHALLENGE_ENDED"));
    EXPECT_EQ(rows[1]->Txt_Host_Name->GetText(), Translate("UI_HOST") + " Bob");
    EXPECT_EQ(rows[1]->Txt_BtnChallenge->GetText(), Translate("UI_CHALLENGE"));
    EXPECT_TRUE(Wait([&] { return !Mine().Section<FriendExplore>().isNewBossApproach; })) << "it was seen";

    rows[0]->BtnChallenge->Click();
    EXPECT_TRUE(IsTold("UI_ALREADY_CHALLENGED"));
    rows[1]->BtnChallenge->Click();
    ASSERT_TRUE(Wait([&] { return Front<PopupFriendExploreBossInfo>(); }));
    EXPECT_EQ(Front<PopupFriendExploreBossInfo>()->txtBossName->GetText(), BossPage::NameOf(27));
    Front<PopupFriendExploreBossInfo>()->btnChallenge->Click();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    EXPECT_EQ(GameManager::instance->setup.bossId, 27);
    EXPECT_EQ(GameManager::instance->setup.opponentId, bobsId);
}

TEST_F(FriendPagesTest, EachMilestoneOfInvitedFriendsIsPaidOnce) {
    Change([](StoredPlayer& player) {
        player.Edit<FriendReferral>([](auto& referral) { referral.numInvited = 3; });
    });
    const auto& dialog = Open<PopupReferFriend>(UIDialogName::PopupReferFriend);
    EXPECT_EQ(dialog.invitedFriendNum->GetText(), "3");
    int paid = 0;
    for (const auto& row : RowsOf<UIReferFriendComp>(dialog.PanelReward)) {
        const bool isReached = std::stoi(std::string(row->TextRequirement->GetText())) <= 3;
        EXPECT_EQ(row->ButtonAction->IsInteractable(), isReached) << row->TextRequirement->GetText();
        if (!isReached) continue;
        const int gems = Me().Currency.Gem, gift = row->itemGrid->giftPack()->GetPrimitiveInt("GE");
        TapTwice(row->ButtonAction);
        EXPECT_TRUE(Wait([&] { return row->pnlClaimed->IsActive(); }));
        EXPECT_EQ(Me().Currency.Gem, gems + gift);
        EXPECT_FALSE(IsShown(row->ButtonAction));
        ++paid;
    }
    EXPECT_GT(paid, 0);
}

}  // namespace
}  // namespace talvenor::backend
