#include "social/clan/PopupClanMember.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "model/social/SharedClanInfo.h"
#include "social/SocialSignals.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/UIClanMemberComp.h"

namespace talvenor {

DESCRIBE(PopupClanMember, Extends<UIDialog>(), MEMBERS(txtNumMember),
         Member<&Self::pnlMembers>().Rows<UIClanMemberComp>());

namespace M = MessageType;

void PopupClanMember::Shown() {
    Messages::ListenWhileShown<&PopupClanMember::OnMemberLeft>(M::OnClanPlayerBeKicked, M::OnClanPlayerLeft,
                                                               this);
    Messages::ListenWhileShown<&PopupClanMember::Fetch>(M::OnClanNewPlayerJoined, M::OnClanChangeMemberRole,
                                                        M::OnMainMenuChangeUserAvatar,
                                                        M::OnMainMenuChangeUserFrame, this);
    Me().Profile.OnDisplayNameChange.AddWhileShown<&PopupClanMember::Fetch>(this);
    UpdateNumClanMember();
    if (useMockupData) {
        List<std::shared_ptr<ClanMember>> members = kEmpty;
        for (int i = 0; i < 10; ++i) members.push_back(std::make_shared<ClanMember>());
        return LoadData(members);
    }
    // Clears the members of the clan that was shown last time, until the answer comes.
    const auto& clan = ClientClanManager::myClan;
    LoadData(clan && clan->sharedInfo->id == param_ ? clan->members
                                                    : List<std::shared_ptr<ClanMember>>(kEmpty));
    Fetch();
}

void PopupClanMember::Fetch() {
    ClientClanManager::RequestFetchMembers(
        param_, {this, [this](ClanGetMembersResponse& answer) { LoadData(answer.members); }});
}

void PopupClanMember::LoadData(List<std::shared_ptr<ClanMember>> members) {
    std::ranges::stable_sort(members, std::ranges::greater(), [](const auto& one) { return one->role; });
    UpdateNumClanMember();
    Rows(pnlMembers, members.size(), [&](int i, UIClanMemberComp& row) { row.LoadUI(members[i]); });
}
void PopupClanMember::UpdateNumClanMember() {
    const auto& clan = ClientClanManager::myClan;
    txtNumMember->SetText(clan ? clan->sharedInfo->Members() : "");
}

void PopupClanMember::OnMemberLeft(const Text& gone) {
    for (int i = 0; i < pnlMembers->ChildCount(); ++i) {
        auto* row = pnlMembers->Child(i)->Get<UIClanMemberComp>();
        if (!row || !row->memberInfo || row->memberInfo->playFabId != gone) continue;
        row->memberInfo = nullptr;
        row->Owner().SetActive(false);
    }
    UpdateNumClanMember();
}

}  // namespace talvenor
