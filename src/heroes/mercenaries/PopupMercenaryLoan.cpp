#include "heroes/mercenaries/PopupMercenaryLoan.h"

#include <algorithm>

#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/MessageType.h"
#include "heroes/collection/HeroTierComp.h"
#include "heroes/team_setup/Mercenaries.h"
#include "net/messages/MercenaryMessages.h"
#include "rules/GameFormula.h"
#include "social/AvatarSlotComp.h"
#include "ui/UIManager.h"

namespace talvenor {

struct LoanApplicantSlotView : Component {
    Ref<HeroTierComp> Hero;
    Ref<AvatarSlotComp> RenterAvatar;
    Ref<Label> TextName;
    Ref<Button> btnApprove, btnReject;
};
struct RentOutSlotView : Component {
    Ref<HeroTierComp> Hero;
    Ref<Label> TextDesc;
};

DESCRIBE(LoanApplicantSlotView, Member<&Self::Hero>(), Member<&Self::RenterAvatar>(), Member<&Self::TextName>(),
         Member<&Self::btnApprove>(), Member<&Self::btnReject>());
DESCRIBE(RentOutSlotView, Member<&Self::Hero>(), Member<&Self::TextDesc>());
DESCRIBE(PopupMercenaryLoan, Extends<UIDialog>(), Member<&Self::TextFriendPoint>(),
         Member<&Self::TextCapFriendPoint>(), Member<&Self::pnlApply>(),
         Member<&Self::ApplyContents>().Rows<LoanApplicantSlotView>().In("pnlApply"),
         Operation<&Self::OnClickAutoLendButton>().Button().In("pnlApply"),
         Operation<&Self::OnClickRejectAllButton>().Button().In("pnlApply"), Member<&Self::pnlRentOut>(),
         Member<&Self::RentOutContents>().Rows<RentOutSlotView>().In("pnlRentOut"),
         Member<&Self::nothingHere>());

namespace {

void Tell(const char* term) { UIManager::Instance().AddFloatingText(Translate(term)); }

/// Those whose hero the player still has.
template <class Slots>
auto Known(const ClientDataPlayer& me, const Slots* record) {
    auto slots = record ? record->Slots : decltype(record->Slots)(kEmpty);
    std::erase_if(slots,
                  [&](const auto& slot) { return !slot || !me.Inventory.FirstOfItemId(slot->heroItemId); });
    return slots;
}

}  // namespace

void PopupMercenaryLoan::Init() {
    Messages::Listen<&PopupMercenaryLoan::Refresh>(MessageType::OnMercenaryChanged, this);
}

void PopupMercenaryLoan::Shown() { Refresh(); }

void PopupMercenaryLoan::Refresh() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    const auto& mine = me->Data.KeyFriend;
    const auto applicants = Known(*me, mine.loanApplicants.get());
    const auto lent = Known(*me, mine.heroesOnLoan.get());
    TextFriendPoint->SetText(std::to_string(me->Currency.FriendPoint));
    TextCapFriendPoint->SetText(Translate("UI_MAX_FRIEND_POINT_WEEKLY",
                                          mine.loanApplicants ? mine.loanApplicants->BonusFriendPoint : 0,
                                          GameFormula::CapFriendPointForWeek));
    pnlApply->SetActive(!applicants.empty());
    pnlRentOut->SetActive(!lent.empty());
    nothingHere->SetActive(applicants.empty() && lent.empty());
    Rows(ApplyContents, applicants.size(), [&](int i, LoanApplicantSlotView& row) {
        const LoanApplicant& one = *applicants[i];
        row.Hero->LoadUI(me->Inventory.FirstOfItemId(one.heroItemId));
        row.RenterAvatar->Render(one.applicantId, one.renterServer, one.avatar, one.frame, one.level,
                                 one.renterName);
        row.TextName->SetText(one.renterName);
        for (const auto& [button, isApproved] :
             {std::pair(row.btnApprove, true), std::pair(row.btnReject, false)}) {
            button->onClick.Clear();
            button->onClick.Add([this, id = one.applicantId, hero = one.heroItemId, isApproved] {
                Decide({id}, {hero}, {isApproved});
            });
        }
    });
    Rows(RentOutContents, lent.size(), [&](int i, RentOutSlotView& row) {
        row.Hero->LoadUI(me->Inventory.FirstOfItemId(lent[i]->heroItemId));
        row.TextDesc->SetText(Translate("UI_HELP_SOME_ONE_ON_QUEST", lent[i]->renterName));
    });
}

void PopupMercenaryLoan::Decide(const List<Text>& applicants, const List<Text>& heroItemIds,
                                const List<bool>& isApprove) {
    const bool isLending = isApprove.Contains(true);
    request_.Send(
        FriendApproveLoanMercenaryRequest{
            .applicants = applicants, .heroItemIds = heroItemIds, .isApprove = isApprove},
        [self = Ref(this), isLending](ClientDataPlayer&) {
            Tell(isLending ? "UI_FLOAT_ACCEPT_REQUEST" : "UI_FLOAT_REJECT");
            if (self) self->Refresh();
        });
}

void PopupMercenaryLoan::DecideAll(bool isLending) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const auto& asked = me ? me->Data.KeyFriend.loanApplicants : nullptr;
    if (!asked || asked->Slots.empty()) return Tell("UI_NO_APPLICANT_REQUEST");
    List<Text> applicants = kEmpty, heroes = kEmpty;
    List<bool> isApprove = kEmpty;
    for (const auto& one : asked->Slots) {
        isApprove.push_back(isLending && !heroes.Contains(one->heroItemId));
        applicants.push_back(one->applicantId);
        heroes.push_back(one->heroItemId);
    }
    Decide(applicants, heroes, isApprove);
}

void PopupMercenaryLoan::OnClickAutoLendButton() { DecideAll(true); }
void PopupMercenaryLoan::OnClickRejectAllButton() { DecideAll(false); }

}  // namespace talvenor
