#include "social/clan/ClanRolePanel.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/social/ClanPlayer.h"
#include "model/social/ClanRoles.h"
#include "model/social/MasterClan.h"
#include "social/SocialSignals.h"
#include "social/clan/ClientClanManager.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"

namespace talvenor {

using Role = ClanRoleType;

DESCRIBE(ClanRolePanel,
         Member<&Self::btnPromoteMaster, &Self::OnClickedChangeRoleMember>()
             .Argument(static_cast<int>(Role::MASTER))
             .Caption("UI_MASTER"),
         Member<&Self::btnPromoteDeputy, &Self::OnClickedChangeRoleMember>()
             .Argument(static_cast<int>(Role::DEPUTY))
             .Caption("UI_DEPUTY"),
         Member<&Self::btnPromoteElder, &Self::OnClickedChangeRoleMember>()
             .Argument(static_cast<int>(Role::ELDER))
             .Caption("UI_ELDER"),
         Member<&Self::btnRemoveRole, &Self::OnClickedChangeRoleMember>().Argument(
             static_cast<int>(Role::MEMBER)),
         Member<&Self::TextRemoveRole>().In("btnRemoveRole"),
         Operation<&Self::OnClickedKickMember>().Button().Caption("UI_KICK_MEMBER"));

static const ClanMember* Find(const Text& playerId) {
    return ClientClanManager::myClan ? ClientClanManager::myClan->FindMemberById(playerId) : nullptr;
}
static std::string NameOf(Role role) { return Translate("UI_" + std::string(ToString(role))); }

void ClanRolePanel::UpdateClanUI(const Text& playerId) {
    playerId_ = playerId;
    const ClanMember* member = Find(playerId);
    const Role my = ClientClanManager::MyRole();
    const bool isMine = member && ClientClanManager::CanManageClanSetting() && member->role < my;
    btnClanManager->Owner().SetActive(isMine);
    if (!member && !playerId.empty() && ClientClanManager::CanManageClanSetting()) FetchMembers();
    if (!isMine) return Owner().SetActive(false);
    const Role role = member->role;
    btnPromoteMaster->Owner().SetActive(my == Role::MASTER);
    btnPromoteDeputy->Owner().SetActive(role <= Role::ELDER && my > Role::DEPUTY);
    btnPromoteElder->Owner().SetActive(role <= Role::MEMBER && my > Role::ELDER);
    btnRemoveRole->Owner().SetActive(role != Role::MEMBER);
    TextRemoveRole->SetText(Translate("UI_REMOVE") + " " + NameOf(role));
}

/// Fetches all members, because at first only the player himself is known, and the panel may be about another
/// member.
void ClanRolePanel::FetchMembers() {
    const MasterClan& clan = *ClientClanManager::myClan;
    if (clan.members.Count() >= clan.sharedInfo->CountMember) return;
    const auto show = [this, id = playerId_] {
        if (playerId_ == id && Find(id)) UpdateClanUI(id);
    };
    ClientClanManager::RequestFetchMembers(clan.sharedInfo->id, {this, show});
}

bool ClanRolePanel::ValidToPromote(Role role) const {
    const ClanMember *member = Find(playerId_), *me = ClientClanManager::MemberMeInfo();
    if (!member || !me) return false;
    switch (ClanRoles::FindError(*ClientClanManager::myClan, *me, *member, role)) {
        case 0:
            return true;
        case NetAPIErrorCode::CLAN_MAX_ROLE:
            UIManager::Instance().AddFloatingText(
                Translate("UI_ALREADY_HAVE_MAX_MEMBER(S)_WITH_ROLE", NameOf(role)));
            return false;
        case NetAPIErrorCode::CLAN_CHANGE_SAME_ROLE:
            return ShowFloatingText("UI_CHANGE_ROLE_INVALID"), false;
        case NetAPIErrorCode::CLAN_PROMOTE_HIGHER_ROLE:
            return ShowFloatingText("UI_CANT_PROMOTE_HIGHER_ROLE"), false;
        default:
            return ShowFloatingText("UI_NOT_HAVE_ENOUGH_PERMISSION_TO_CHANGE_THIS_USER_ROLE"), false;
    }
}

void ClanRolePanel::OnClickedChangeRoleMember(int role) {
    const auto wanted = static_cast<Role>(role);
    if (!ValidToPromote(wanted)) return;
    wanted == Role::MASTER ? Ask("UI_ASK_HAND_OVER_CLAN", &ClanRolePanel::HandOver) : ChangeRole(wanted);
}
void ClanRolePanel::HandOver() { ChangeRole(Role::MASTER); }

void ClanRolePanel::ChangeRole(Role role) {
    const auto end = [this, id = playerId_] {
        ShowFloatingText("UI_CHANGE_ROLE_SUCCESS", FloatingType::OK);
        if (playerId_ == id) UpdateClanUI(id);
        Messages::Send(MessageType::OnClanChangeMemberRole);
    };
    ClientClanManager::RequestChangeRoleMember(playerId_, role, {this, end});
}

void ClanRolePanel::OnClickedKickMember() {
    const ClanMember* member = Find(playerId_);
    if (!member) return;
    if (member->role >= ClientClanManager::MyRole())
        return ShowFloatingText("UI_CANT_KICK_MEMBER_SAME_OR_HIGHER_RANK");
    Ask("UI_ASK_KICK_MEMBER", &ClanRolePanel::Kick);
}

void ClanRolePanel::Kick() {
    const auto end = [this, id = playerId_] {
        ShowFloatingText("UI_KICK_MEMBER_SUCCESS", FloatingType::OK);
        if (playerId_ == id) UpdateClanUI(id);
    };
    ClientClanManager::RequestKickMember(playerId_, {this, end});
}

/// Asks for confirmation, because neither action can be undone.
void ClanRolePanel::Ask(const char* question, void (ClanRolePanel::*then)()) {
    Confirm(question, this, [this, id = playerId_, then] {
        if (playerId_ == id) (this->*then)();
    });
}

}  // namespace talvenor
