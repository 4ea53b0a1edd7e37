#include "social/clanwar/UIClanTowerInfoComp.h"

#include <algorithm>
#include <tuple>

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Toggle.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigClan.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/ClanTypes.h"
#include "model/social/MasterClan.h"
#include "social/SocialSignals.h"
#include "social/clan/ClientClanManager.h"
#include "social/clanwar/DefenceTeams.h"
#include "social/clanwar/UIClanTowerBaseSetupTeamComp.h"
#include "social/clanwar/UIClanWarLogComp.h"
#include "social/clanwar/WarTower.h"
#include "ui/widgets/EmptyNote.h"

namespace talvenor {

DESCRIBE(UIClanTowerInfoComp, Extends<OverPanel>(),
         MEMBERS(Title, txtTowerInfo, imgTower, pnlTabs, toggleDefenseBase, toggleDefenseLog, pnlDefenseBase,
                 pnlDefenseLog), Member<&Self::contentDefenseBase>().Rows<UIClanTowerBaseSetupTeamComp>(),
         Member<&Self::contentDefenseLog>().Rows<UIClanWarLogComp>(), Operation<&Self::OnChangeToggle>());

using Manager = ClientClanManager;

void UIClanTowerInfoComp::OpenTower(int tower, bool isOpponent) {
    TowerId = tower;
    IsOpponentTower = isOpponent;
    Owner().IsActive() ? LoadUI() : Open();
}

void UIClanTowerInfoComp::OnEnabled() {
    Messages::ListenWhileShown<&UIClanTowerInfoComp::LoadUI>(MessageType::OnClanWarUpdate, this);
    LoadUI();
}
void UIClanTowerInfoComp::OnChangeToggle() { LoadUI(); }

std::shared_ptr<ClanWar> UIClanTowerInfoComp::War() const {
    if (IsOpponentTower) return Manager::clanOpponentData ? Manager::clanOpponentData->clanWar : nullptr;
    return Manager::myClan ? Manager::myClan->clanWar : nullptr;
}

void UIClanTowerInfoComp::LoadUI() {
    const bool isBattle = ConfigClanWar::GetCurrentPhase() == ClanWarPhase::BATTLE;
    if (!isBattle) IsOpponentTower = false;  // the panel may have stayed open since yesterday's battle
    const auto war = War();
    if (!war) return Hide();
    const bool showsLog = isBattle && toggleDefenseLog->IsOn();
    const ClanTowerConfig* config = ConfigClanWar::GetTowerBase(TowerId);
    Title->SetText(WarTower::NameOf(TowerId, IsOpponentTower));
    txtTowerInfo->SetText(Translate("UI_DESTROY_TOWER_TO_GET", config ? config->conquestPoint : 0));
    imgTower->SetPicture(WarTower::PictureOf(TowerId, IsOpponentTower, false));
    pnlTabs->SetActive(isBattle);
    pnlDefenseBase->SetActive(!showsLog);
    pnlDefenseLog->SetActive(showsLog);
    if (showsLog) return LoadUIDefenseLog();
    isBattle ? LoadUIDefenseBase(*war) : LoadUIPlayerDefenseBase(*war);
}

/// Lists the bases of a tower. Makes up free ones if the server has sent none.
void UIClanTowerInfoComp::LoadUIPlayerDefenseBase(ClanWar& war) {
    auto& bases = war.listTowerDefenseStatus[TowerId];
    if (bases.empty()) bases = DefenceTeams::FreeBases(TowerId);
    Rows(contentDefenseBase, bases.size(),
         [&](int i, UIClanTowerBaseSetupTeamComp& card) { card.LoadUIPreparePhase(TowerId, bases[i]); });
}

void UIClanTowerInfoComp::LoadUIDefenseBase(const ClanWar& war) {
    auto bases = war.listTowerDefenseStatus.Get(TowerId);
    std::erase_if(bases, [](const ClanWar::Base& base) { return !base || base->listHeroes.empty(); });
    std::ranges::sort(
        bases, {}, [](const ClanWar::Base& base) { return std::tuple(base->conquestPoint < 1, base->id); });
    int left = 0;
    Rows(contentDefenseBase, bases.size(), [&](int i, UIClanTowerBaseSetupTeamComp& card) {
        card.LoadUIBattlePhase(TowerId, bases[i], IsOpponentTower);
        left += bases[i]->conquestPoint;
    });
    imgTower->SetPicture(WarTower::PictureOf(TowerId, IsOpponentTower, left <= 0));
}

// --- The fights for it

void UIClanTowerInfoComp::LoadUIDefenseLog() {
    ShowLog(kEmpty);
    EmptyNote::SetKnown(contentDefenseLog, false);
    const auto show = [this, tower = TowerId](ClanWarGetWarLogResponse& answer) {
        if (TowerId != tower || !pnlDefenseLog->IsActive()) return;
        EmptyNote::SetKnown(contentDefenseLog, true);
        ShowLog(answer.data);
    };
    Manager::RequestGetWarLog(TowerId, {Visit(), show});
}

/// Shows only the attacks on this side.
void UIClanTowerInfoComp::ShowLog(const List<std::shared_ptr<ClanWarLog>>& battles) {
    auto shown = battles;
    std::erase_if(shown, [&](const auto& one) { return !one || one->isPlayerAttack != IsOpponentTower; });
    Rows(contentDefenseLog, shown.size(), [&](int i, UIClanWarLogComp& row) { row.LoadUI(shown[i]); });
}

}  // namespace talvenor
