#include "events/comeback/UIEventComebackClan.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "events/EventSignals.h"
#include "foundation/ExtensionMethods.h"
#include "foundation/UtcTime.h"
#include "model/events/LoginRewards.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "net/api/RequestSender.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/PopupClanInfo.h"
#include "social/clan/UIClanComp.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"

namespace talvenor {

using Manager = ClientClanManager;

/// A suggested clan. A player who joins it leaves the old clan.
class UIComebackClanComp : public UIClanComp {
public:
    void LoadData(const ClanSuggestData& suggested) {
        clan_ = suggested.info;
        clan_->CountMember = suggested.numMember;
        LoadUI(clan_);
    }
    void OnClickedSuggested() {
        if (!clan_ || clan_->id.empty()) return;
        Manager::RequestFetchMembers(
            clan_->id,
            {Visit(),
             [clan = clan_](ClanGetMembersResponse& answer) {
                 OpenDialog<PopupClanInfo>({.clanInfo = clan,
                                            .listMembers = answer.members,
                                            .OnClickedJoinClanAction = [clan] { AskToJoin(clan); }});
             }},
            true);
    }

private:
    using Clan = std::shared_ptr<SharedClanInfo>;

    static void Join(const Clan& clan, bool ignorePenalty) {
        Manager::RequestJoinClan(
            clan->id,
            [](JoinClanResponse* answer) {
                if (!answer) return;
                if (answer->sentApplication)
                    ShowFloatingText("UI_SENT_CLAN_APPLICATION", FloatingType::OK);
                else
                    Messages::Send(MessageType::OnJoinClanSuccess);
                UIManager::Instance().HideDialog(UIDialogName::PopupClanInfo);
            },
            ignorePenalty);
    }

    /// Asks the player whether to join a clan. First checks everything that could prevent this, or else the
    /// player would leave the old clan for nothing.
    static void AskToJoin(const Clan& clan) {
        const ClanMember* member = Manager::MemberMeInfo();
        if (!Manager::MayJoin(*clan)) return;
        if (!member) return Join(clan, false);
        if (clan->verificationType != ClanVerificationType::OPEN)
            return ShowFloatingText("UI_LEAVE_YOUR_CLAN_FIRST");
        if (member->role == ClanRoleType::MASTER && Manager::myClan->sharedInfo->CountMember > 1)
            return ShowFloatingText("UI_MASTER_CANT_LEAVE_CLAN");
        std::string question =
            Translate("UI_CONFIRM_LEAVE_AND_JOIN_NEW_CLAN", EscapeMarkup(Manager::myClan->sharedInfo->name),
                      EscapeMarkup(clan->name));
        if (Manager::myClan->sharedInfo->CountMember < 2)
            question = Translate("UI_LEAVE_CLAN_AS_LAST") + " " + question;
        const auto change = [clan] {
            Manager::RequestLeaveClan([clan](LeaveClanResponse* left) {
                if (left) Join(clan, true);
            });
        };
        Confirm(question, ShownDialog<PopupClanInfo>(), change, "UI_JOIN_NEW_CLAN_?");
    }

    Clan clan_;
};

DESCRIBE(UIComebackClanComp, Extends<UIClanComp>(), Operation<&Self::OnClickedSuggested>());
DESCRIBE(UIEventComebackClan, MEMBERS(txtInfo), Member<&Self::pnlContent>().Rows<UIComebackClanComp>(),
         MEMBERS(pnlInfoEmpty, btnRefresh), Operation<&Self::OnClickedRefresh>());

void UIEventComebackClan::OnEnabled() {
    Messages::ListenWhileShown<&UIEventComebackClan::OnJoinClanSuccess>(MessageType::OnJoinClanSuccess, this);
    ShowClans();
}
/// Returns false if two thirds of the members have stayed away.
bool UIEventComebackClan::IsClanActive() {
    constexpr int kTwoDays = 2 * UtcTime::SECOND_IN_DAY;
    const auto& clan = Manager::myClan;
    if (!clan) return false;
    const int all = clan->members.Count(),
              here = clan->NumMemberNotCheckedIn(UtcTime::CurrentSeconds(), kTwoDays);
    return all - here < 2 * all / 3;
}

void UIEventComebackClan::ShowClans() {
    if (!Me().IsJoinedClan() || isClanKnown_) return Setup();
    const Text id = Me().Data.KeyClan.info->id;
    Manager::RequestFetchMembers(id, [self = Ref(this)](ClanGetMembersResponse* answer) {
        if (!answer || !self) return;
        self->isClanKnown_ = true;
        self->Setup();
    });
}

void UIEventComebackClan::Setup() {
    const auto login = Me().Data.KeyReward.ComebackLoginReward;
    const bool isOpen = !IsClanActive() && !(login && login->joinedNewClan);
    txtInfo->SetText(isOpen ? Translate("UI_JOIN_CLAN_DESC") : "");
    pnlInfoEmpty->SetActive(!isOpen);
    btnRefresh->SetActive(isOpen);
    pnlContent->SetActive(isOpen);
    if (isOpen) DoRender();
}

void UIEventComebackClan::DoRender() {
    if (!poolClans_.empty()) return RenderListClansSuggest();
    AskOnce(this, GetListClanSuggestRequest{.lang = std::string(Language::CurrentCode())},
            [this](GetListClanSuggestResponse& answer) {
                poolClans_ = answer.listClans;
                std::erase_if(poolClans_, [](const auto& one) { return !one || !one->info; });
                RenderListClansSuggest();
            });
}

/// Shows some of the suggested clans, other ones each time.
void UIEventComebackClan::RenderListClansSuggest() {
    constexpr size_t kMax = 10;
    auto shown = poolClans_;
    GenericExtension::ShuffleList(shown);
    if (shown.size() > kMax) shown.resize(kMax);
    const Text mine = Manager::myClan ? Manager::myClan->sharedInfo->id : Text("");
    std::erase_if(shown, [&](const auto& one) { return one->info->id == mine; });
    Rows(pnlContent, shown.size(), [&](int i, UIComebackClanComp& row) { row.LoadData(*shown[i]); });
}

void UIEventComebackClan::OnJoinClanSuccess() {
    AskOnce(this, MarkAsJoinedNewClanRequest{}, [this] { ShowClans(); });
}

}  // namespace talvenor
