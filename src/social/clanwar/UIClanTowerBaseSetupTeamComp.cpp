#include "social/clanwar/UIClanTowerBaseSetupTeamComp.h"

#include <fmt/core.h>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/UIFormationComp.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "social/UIPlayerInfoComp.h"
#include "social/clan/ClientClanManager.h"
#include "social/clanwar/DefenceTeams.h"
#include "social/clanwar/PopupClanWar.h"
#include "social/clanwar/UIClanWarSetupMoveTeam.h"
#include "ui/Confirm.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(UIClanTowerBaseSetupTeamComp, MEMBERS(playerComp), Member<&Self::heroContent>().Rows<HeroTierComp>(),
         MEMBERS(txtFreePlace, btnSetting, btnDeploy, btnMove, btnEditFormation, btnAttack, pnlSetting,
                 pnlBattle, txtNumDefSuccess, txtNumDefFailed, txtStatusConquest, txtDefBaseStatus,
                 txtWarTicketRemain, statusConquest), Operation<&Self::OnClickedSetting>(),
         Operation<&Self::OnClickedDeploy>(), Operation<&Self::OnClickedEditFormation>(),
         Operation<&Self::OnClickedMoveTeam>(), Operation<&Self::OnClickedOpenUIMoveTeam>(),
         Operation<&Self::OnClickedWithdraw>(), Operation<&Self::OnClickedAttack>());

using Manager = ClientClanManager;

/// Returns true while a team is being withdrawn. Nothing else can be done with teams then.
static bool IsWithdrawing() { return Manager::IsRequesting(NetAPICommand::CLAN_WAR_WITHDRAW); }

void UIClanTowerBaseSetupTeamComp::OnDisabled() { ShowSettings(false); }

/// Shows the settings in the heroes' place, so that they are visible wherever the card lies.
void UIClanTowerBaseSetupTeamComp::ShowSettings(bool isShown) {
    pnlSetting->SetActive(isShown);
    heroContent->SetActive(!isShown && defBase && !defBase->listHeroes.empty());
}

// --- Display

void UIClanTowerBaseSetupTeamComp::ShowTeam(bool isBattle) {
    const ClanPlayer* member = defBase->memberAssigned.get();
    playerComp->Owner().SetActive(member);
    txtFreePlace->SetActive(!member);
    if (member) {
        PublicPlayer defender = DefenceTeams::DefenderOf(*defBase);
        if (isBattle) defender.power.reset();
        playerComp->LoadUI(defender);
    }
    std::vector<BattleHeroInfo> heroes;
    for (const auto& hero : defBase->listHeroes)
        if (hero) heroes.push_back(*hero);
    UIFormationComp::ShowHeroes(heroContent, heroes);
    ShowSettings(member && !isBattle && pnlSetting->IsActive());
}

void UIClanTowerBaseSetupTeamComp::ShowButtons(bool deploys, bool moves, bool attacks) {
    btnDeploy->Owner().SetActive(deploys);
    btnMove->Owner().SetActive(moves);
    btnAttack->Owner().SetActive(attacks);
    txtWarTicketRemain->Owner().SetActive(attacks);
}

void UIClanTowerBaseSetupTeamComp::LoadUIPreparePhase(int tower, const Base& base) {
    towerId = tower;
    isOpponentBase = false;
    defBase = base;
    if (!Manager::myClan) return LogError("ClanMe null");
    ShowTeam(false);
    pnlBattle->SetActive(false);
    txtDefBaseStatus->Owner().SetActive(false);
    Owner().Get<Image>()->SetMaterial(nullptr);
    const bool isFree = !base->memberAssigned, isPlaced = Manager::IsPlayerJoinedClanWar();
    const bool isMine = !isFree && PublicPlayer::Of(*base->memberAssigned).IsMe();
    ShowButtons(isFree && !isPlaced, isFree && isPlaced, false);
    const bool maySeeTo = !isFree && (isMine || Manager::CanManageClanSetting());
    btnSetting->Owner().SetActive(maySeeTo);
    btnEditFormation->Owner().SetActive(isMine);
    if (!maySeeTo) ShowSettings(false);
}

void UIClanTowerBaseSetupTeamComp::LoadUIBattlePhase(int tower, const Base& base, bool isOpponent) {
    towerId = tower;
    isOpponentBase = isOpponent;
    defBase = base;
    if (!Manager::myClan) return LogError("ClanMe null");
    ShowTeam(true);
    btnSetting->Owner().SetActive(false);
    pnlBattle->SetActive(true);
    txtNumDefSuccess->SetText(std::to_string(base->numDefSuccess));
    txtNumDefFailed->SetText(std::to_string(base->numDefFailed));
    txtStatusConquest->SetText(fmt::format("{}/{}", base->conquestPoint, base->maxConquestPoint));
    statusConquest->SetValue(static_cast<float>(base->conquestPoint) /
                             static_cast<float>(base->maxConquestPoint));
    statusConquest->Owner().SetActive(base->conquestPoint > 0);

    const auto& mine = Me().Data.KeyClan.clanWar;
    const bool isStanding = base->conquestPoint >= 1;
    const bool wasFought = mine && mine->listTowerDefBaseHadFight.Get(tower).Contains(base->id);
    const bool isOpen = isOpponent && isStanding && !wasFought && Manager::IsPlayerJoinedClanWar();
    ShowButtons(false, false, isOpen);
    const int tickets = mine ? mine->warTicker : 0;
    txtWarTicketRemain->SetText(tickets < 1 ? fmt::format("<color=#f2433f>{}</color>", tickets)
                                            : std::to_string(tickets));
    Owner().Get<Image>()->SetMaterial(!isStanding ? SpriteResource::UIGrayScale : nullptr);
    const char* status = !isStanding ? "UI_DESTROYED" : wasFought ? "UI_ALREADY_ATTACKED" : nullptr;
    txtDefBaseStatus->Owner().SetActive(isOpponent && !isOpen && status);
    if (status) txtDefBaseStatus->SetText(Translate(status));
}

// --- Teams that defend

void UIClanTowerBaseSetupTeamComp::OnClickedSetting() { ShowSettings(!pnlSetting->IsActive()); }

void UIClanTowerBaseSetupTeamComp::SetUpTeam() const {
    UIManager::Instance().HideDialog(UIDialogName::PopupClanWar);
    PopupSetupTeam::Open({.gameMode = GameMode::CLAN_WAR,
                          .clanTower = towerId,
                          .clanDefBase = defBase->id,
                          .isDeployTeam = true,
                          .listHeroesDeploy = defBase->listHeroes});
}

void UIClanTowerBaseSetupTeamComp::OnClickedDeploy() {
    if (!Manager::myClan || !Manager::myClan->clanWar || !defBase) return LogError("Clan not found");
    SetUpTeam();
}
void UIClanTowerBaseSetupTeamComp::OnClickedEditFormation() {
    if (defBase && !IsWithdrawing()) SetUpTeam();
}

void UIClanTowerBaseSetupTeamComp::OnClickedMoveTeam() {
    if (!defBase || !Manager::myClan || !Manager::myClan->clanWar) return LogError("Clan not found");
    const auto [tower, base] = Manager::myClan->clanWar->GetOwnTowerDefenseIdByMemberId(Me().PlayerId);
    if (tower < 0) return LogError("Player not assign");
    if (!IsWithdrawing()) DefenceTeams::Move(tower, base, towerId, defBase->id);
}

void UIClanTowerBaseSetupTeamComp::OnClickedOpenUIMoveTeam() {
    if (!Manager::myClan || !Manager::myClan->clanWar || !defBase) return LogError("Clan not found");
    if (IsWithdrawing()) return;
    ShowSettings(false);
    if (const Ref<UIClanWarSetupMoveTeam> window = PopupClanWar::UISetupMoveTeam) {
        window->LoadUI(towerId, defBase);
        window->Open();
    }
}

/// Leaves the settings open until the server agrees. Then the card is filled again without a team, and so
/// without settings. Asks first if the team is another member's, because only he can place it again.
void UIClanTowerBaseSetupTeamComp::OnClickedWithdraw() {
    if (!defBase || !defBase->memberAssigned) return;
    const auto withdraw = [tower = towerId, base = defBase->id] { DefenceTeams::Withdraw(tower, base); };
    if (PublicPlayer::Of(*defBase->memberAssigned).IsMe()) return withdraw();
    Confirm("UI_CLAN_WAR_ASK_TAKE_BACK", this, withdraw);
}

// --- The enemy's

void UIClanTowerBaseSetupTeamComp::OnClickedAttack() {
    if (!isOpponentBase || !defBase) return;
    const auto& mine = Me().Data.KeyClan.clanWar;
    if (!mine || mine->warTicker < 1) return ShowFloatingText("UI_CLAN_WAR_TICKET_NOT_ENOUGH");
    UIManager::Instance().HideDialog(UIDialogName::PopupClanWar);
    PopupSetupTeam::Open({.gameMode = GameMode::CLAN_WAR,
                          .listEnemies = defBase->listHeroes,
                          .clanTower = towerId,
                          .clanDefBase = defBase->id});
}

}  // namespace talvenor
