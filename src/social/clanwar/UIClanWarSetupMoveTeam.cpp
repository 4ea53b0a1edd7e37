#include "social/clanwar/UIClanWarSetupMoveTeam.h"

#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "social/SocialSignals.h"
#include "social/UIPlayerInfoComp.h"
#include "social/clan/ClientClanManager.h"
#include "social/clanwar/DefenceTeams.h"
#include "social/clanwar/WarTower.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(UIClanWarMoveTeamBaseComp, MEMBERS(playerComp, btnMoveHere, btnSwap, markMoved),
         Operation<&Self::OnClickedSwapTeam>());
DESCRIBE(UIClanWarMoveTeamTowerComp, MEMBERS(txtTowerName),
         Member<&Self::bases>().Rows<UIClanWarMoveTeamBaseComp>());
DESCRIBE(UIClanWarSetupMoveTeam, Extends<OverPanel>(), MEMBERS(playerInfoComp),
         Member<&Self::contentTowerPlayer>().Rows<UIClanWarMoveTeamTowerComp>());

using Manager = ClientClanManager;

static std::shared_ptr<ClanWar> StartedWar() { return Manager::myClan ? Manager::myClan->clanWar : nullptr; }

// --- A base

void UIClanWarMoveTeamBaseComp::LoadUI(const Ref<UIClanWarSetupMoveTeam>& window, int tower,
                                       const UIClanWarSetupMoveTeam::Base& base) {
    window_ = window;
    TowerId = tower;
    DefBase = base;
    const ClanPlayer* member = base->memberAssigned.get();
    btnMoveHere->Owner().SetActive(!member);
    btnSwap->Owner().SetActive(member && Manager::CanManageClanSetting() &&
                               !PublicPlayer::Of(*member).IsMe());
    playerComp->Owner().SetActive(member);
    markMoved->SetActive(member && tower == window->towerIdEdit && base->id == window->defBaseEdit->id);
    if (member) playerComp->LoadUI(DefenceTeams::DefenderOf(*base));
}

void UIClanWarMoveTeamBaseComp::OnClickedSwapTeam() {
    if (window_ && DefBase) window_->OnClickedSlot(*this);
}

// --- All bases

void UIClanWarSetupMoveTeam::OnEnabled() {
    Messages::ListenWhileShown<&UIClanWarSetupMoveTeam::OnClanWarUpdate>(MessageType::OnClanWarUpdate, this);
}
void UIClanWarSetupMoveTeam::LoadUI(int tower, const Base& base) {
    towerIdEdit = tower;
    defBaseEdit = base;
    const auto war = StartedWar();
    if (!war) return LogError("Clan Not Found");
    playerInfoComp->LoadUI(DefenceTeams::DefenderOf(*base));
    const auto& towers = war->listTowerDefenseStatus;
    Rows(contentTowerPlayer, towers.size(), [&](int i, UIClanWarMoveTeamTowerComp& row) {
        const auto& [id, known] = towers.At(i);
        const auto bases = known.empty() ? DefenceTeams::FreeBases(id) : known;
        row.txtTowerName->SetText(WarTower::NameOf(id, false));
        Rows(row.bases, bases.size(),
             [&, id = id](int n, UIClanWarMoveTeamBaseComp& slot) { slot.LoadUI(this, id, bases[n]); });
    });
}

void UIClanWarSetupMoveTeam::OnClickedSlot(const UIClanWarMoveTeamBaseComp& slot) {
    const int tower = slot.TowerId, base = slot.DefBase->id;
    DefenceTeams::Move(towerIdEdit, defBaseEdit->id, tower, base, [self = Ref(this), tower, base] {
        const auto war = StartedWar();
        const Base now = war ? war->GetOwnTowerDefenseBase(tower, base) : nullptr;
        if (self && now) self->LoadUI(tower, now);
    });
}

/// Closes if somebody has withdrawn the team. Does nothing during a move, whose answer tells where the team
/// stands.
void UIClanWarSetupMoveTeam::OnClanWarUpdate() {
    if (Manager::IsRequesting(NetAPICommand::CLAN_WAR_SWITCH_BASE) || !defBaseEdit) return;
    const auto war = StartedWar();
    const Base now = war ? war->GetOwnTowerDefenseBase(towerIdEdit, defBaseEdit->id) : nullptr;
    if (!now || !now->memberAssigned || now->memberAssigned->playFabId.empty()) return Hide();
    const bool wasMine = defBaseEdit->memberAssigned && PublicPlayer::Of(*defBaseEdit->memberAssigned).IsMe();
    if (wasMine && !PublicPlayer::Of(*now->memberAssigned).IsMe()) return Hide();
    LoadUI(towerIdEdit, now);
}

}  // namespace talvenor
