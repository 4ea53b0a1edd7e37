#include "social/mercenaries/PopupMercenaryLoan.h"

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TouchHandlers.h"
#include "engine/values/OrEmpty.h"
#include "model/data/PlayerSignals.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/Mercenaries.h"
#include "model/net/messages/MercenaryMessages.h"
#include "model/rules/GameFormula.h"
#include "social/friends/PFFriendManager.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(LoanApplicantSlotView, MEMBERS(Hero, TextPower, TextRenterName, RenterAvatar),
         Operation<&Self::OnApproveClick>(), Operation<&Self::OnRejectClick>());
DESCRIBE(RentOutSlotView, MEMBERS(Hero, TextPower, TextDisplayName, TextDesc));
DESCRIBE(PopupMercenaryLoan, Extends<UIDialog>(), Child<ToggleGroup>("Tabs"),
         Member<&Self::TabRentOut, &Self::OnChangedTab>().In("Tabs").Caption("UI_LENT_HEROES"),
         Member<&Self::TabApply, &Self::OnChangedTab>().In("Tabs").Caption("UI_REQUESTS"),
         Member<&Self::NotifyApply>().In("TabApply"),
         MEMBERS(TextFriendPoint, TextCapFriendPoint),
         Member<&Self::RentOutContents>().Rows<RentOutSlotView>(),
         Member<&Self::ApplyContents>().Rows<LoanApplicantSlotView>(), MEMBERS(pnlAnswers),
         Operation<&Self::OnClickRejectAllButton>().Button().In("pnlAnswers").Caption("UI_REFUSE_ALL"),
         Operation<&Self::OnClickAutoLendButton>().Button().In("pnlAnswers").Caption("UI_LEND_ALL"));

/// Returns only the slots for heroes that the player still has.
template <class Slots>
static Slots FilterOwnHeroes(Slots slots) {
    std::erase_if(slots,
                  [](const auto& slot) { return !slot || !Me().Inventory.FirstOfItemId(slot->heroItemId); });
    return slots;
}

static void ShowOwn(HeroTierComp& tile, Label& power, const Text& heroItemId) {
    const ItemRef hero = Me().Inventory.FirstOfItemId(heroItemId);
    tile.source = HeroTierComp::Source::Others;
    tile.LoadUI(hero);
    power.SetText(GameUtils::MinimizeValue(HeroHelper::FindHeroStats(Me(), *hero).power));
}

void LoanApplicantSlotView::Show(std::shared_ptr<LoanApplicant> slot) {
    slot_ = std::move(slot);
    ShowOwn(*Hero, *TextPower, slot_->heroItemId);
    const FriendInfo* info = PFFriendManager::GetFriendInfo(slot_->applicantId);
    const PublicPlayer friend_ = info ? PublicPlayer::Of(*info)
                                      : PublicPlayer{.id = slot_->applicantId,
                                                     .name = slot_->renterName,
                                                     .server = slot_->renterServer,
                                                     .avatar = slot_->avatar,
                                                     .frame = slot_->frame,
                                                     .level = slot_->level};
    RenterAvatar->Render(friend_);
    RenterAvatar->clickToShowProfile = true;
    TextRenterName->SetText(EscapeMarkup(friend_.ShownName()));
}

void RentOutSlotView::Show(const HeroesOnLoanSlot& slot) {
    ShowOwn(*Hero, *TextPower, slot.heroItemId);
    const Text known = PFFriendManager::GetDisplayName(slot.renterId);
    const std::string name =
        EscapeMarkup(PublicPlayer{.name = known.empty() ? slot.renterName : known}.ShownName());
    TextDisplayName->SetText(name);
    TextDesc->SetText(Translate("UI_HELP_SOME_ONE_ON_QUEST", name));
}

void PopupMercenaryLoan::Shown() {
    (currentSubTab_ == SubTab::APPLY ? TabApply : TabRentOut)->ShowOn(true);
    Refresh();
    Messages::ListenWhileShown<&PopupMercenaryLoan::OnMercenaryChanged>(MessageType::OnMercenaryChanged,
                                                                        this);
}
void PopupMercenaryLoan::OnChangedTab() {
    currentSubTab_ = TabApply->IsOn() ? SubTab::APPLY : SubTab::RENT_OUT;
    LogInfo("OnChangeTab {}", TabApply->IsOn() ? "APPLY" : "RENT_OUT");
    Refresh();
    ScrollView::ShowTop(ApplyContents);
}

void PopupMercenaryLoan::Refresh() {
    const KeyFriend& mine = Me().Data.KeyFriend;
    const LoanApplicants applicants = OrEmpty(mine.loanApplicants);
    const auto requests = FilterOwnHeroes(applicants.Slots);
    const auto lent = FilterOwnHeroes(OrEmpty(mine.heroesOnLoan).Slots);
    const bool isApply = currentSubTab_ == SubTab::APPLY;
    TextFriendPoint->SetText(GameUtils::MinimizeValue(Me().Currency.FriendPoint));
    TextCapFriendPoint->SetText(Translate("MAX_FRIEND_POINT_WEEKLY", applicants.BonusFriendPoint,
                                          GameFormula::CapFriendPointForWeek));
    NotifyApply->SetActive(!applicants.Slots.empty());
    RentOutContents->SetActive(!isApply);
    ApplyContents->SetActive(isApply);
    pnlAnswers->SetActive(isApply && !applicants.Slots.empty());
    IgnoreSecondTap();  // it was meant for the player whose request has just been answered
    if (isApply)
        Rows(ApplyContents, requests.size(), [&](int i, LoanApplicantSlotView& row) {
            row.OnAnswer = [this](const LoanApplicant& one, bool isApprove) {
                RequestApprove({one.applicantId}, {one.heroItemId}, {isApprove});
            };
            row.Show(requests[i]);
        });
    else
        Rows(RentOutContents, lent.size(), [&](int i, RentOutSlotView& row) { row.Show(*lent[i]); });
}

void PopupMercenaryLoan::OnClickAutoLendButton() { AnswerAll(true); }
void PopupMercenaryLoan::OnClickRejectAllButton() { AnswerAll(false); }

void PopupMercenaryLoan::AnswerAll(bool isLending) {
    const auto& waiting = Me().Data.KeyFriend.loanApplicants;
    if (!waiting || waiting->Slots.empty()) return ShowFloatingText("UI_NO_APPLICANT_REQUEST");
    List<Text> applicants = kEmpty, heroes = kEmpty;
    List<bool> answers = kEmpty;
    for (const auto& one : waiting->Slots) {
        if (!one) continue;
        answers.push_back(isLending && !heroes.Contains(one->heroItemId));
        applicants.push_back(one->applicantId);
        heroes.push_back(one->heroItemId);
    }
    RequestApprove(applicants, heroes, answers);
}

static int CountLent() {
    const auto& lent = Me().Data.KeyFriend.heroesOnLoan;
    return lent ? lent->Slots.Count() : 0;
}

/// Answers applications. Counts the lent heroes to see the result, because the server refuses if a friend has
/// borrowed enough.
void PopupMercenaryLoan::RequestApprove(const List<Text>& applicants, const List<Text>& heroItemIds,
                                        const List<bool>& isApprove) {
    ask_.Send(
        FriendApproveLoanMercenaryRequest{
            .applicants = applicants, .heroItemIds = heroItemIds, .isApprove = isApprove},
        [this, before = CountLent(), isLending = isApprove.Contains(true)] {
            if (isLending && CountLent() == before)
                ShowFloatingText("UI_FLOAT_LOAN_IMPOSSIBLE");
            else
                ShowFloatingText(isLending ? "UI_FLOAT_ACCEPT_REQUEST" : "UI_FLOAT_REJECT", FloatingType::OK);
            Refresh();
        });
}

}  // namespace talvenor
