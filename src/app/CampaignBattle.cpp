#include "app/CampaignBattle.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "app/StageBattle.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/units/BaseCharacter.h"
#include "config/ConfigCampaignChapter.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "engine/scene/Scenes.h"
#include "foundation/MessageType.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/CampaignMessages.h"
#include "net/messages/FormationMessages.h"
#include "rules/GameFormula.h"

namespace talvenor {

HeroTeam CampaignBattle::StrongestTeam(const ClientDataPlayer& player) {
    std::vector<BattleHeroInfo> heroes;
    for (const ItemRef& item : player.Inventory.FindFromItemClass("Hero"))
        if (BattleHeroInfo hero = player.GetBattleHeroInfo(*item); hero.id) heroes.push_back(std::move(hero));
    std::ranges::stable_sort(heroes, std::greater(), GameFormula::GetHeroPowerRating);

    constexpr int kPlaces = ChessBoardHexagon::PLAYER_FORMATION.size(), kFirstBehind = 3;
    HeroTeam team(kEmpty);
    for (BattleHeroInfo& hero : heroes) {
        const auto isSame = [&](const auto& other) { return other.second->id == hero.id; };
        if (std::ranges::any_of(team, isSame)) continue;
        const auto* record = GameConfigManager::configHero->GetConfigRecordById(hero.id);
        int place = record->RangeType() == WeaponRange::Melee ? 0 : kFirstBehind;
        for (int tried = 0; tried < kPlaces && team.Find(place); ++tried) place = (place + 1) % kPlaces;
        if (team.Find(place)) break;
        hero.idx = place;
        team[place] = std::make_shared<BattleHeroInfo>(std::move(hero));
    }
    return team;
}

void CampaignBattle::OnCreated() {
    Messages::Listen<&CampaignBattle::SetOut>(MessageType::OnResetGame, this);
    Messages::Listen<&CampaignBattle::OnReLoginSuccessful>(MessageType::OnReLoginSuccessful, this);
    SetOut();
}

void CampaignBattle::SetOut() {
    if (stage != GameManager::GetCurrentStageId()) PopupSetupTeam::param = {};  // all teams fight again
    stage = GameManager::GetCurrentStageId();
    if (const ClientDataPlayer* me = ClientDataPlayer::PlayerMe()) team = StrongestTeam(*me);
    StageBattle::PutOnBoard(stage, team);
}

void CampaignBattle::MoveHero(int from, int to) {
    auto hero = team.Get(from), other = team.Get(to);
    if (!hero) return;
    team.Remove(from);
    team.Remove(to);
    for (const auto& [place, moved] : {std::pair{to, hero}, std::pair{from, other}})
        if (moved) {
            moved->idx = place;
            team[place] = moved;
        }
}

bool CampaignBattle::IsEndOfChapter() const {
    const auto* record = GameConfigManager::configCampaignChapter->GetConfigById(stage);
    return record && record->IsInterstitialStage();
}

void CampaignBattle::Begin() {
    SetupFormationRequest formation{.gameMode = GameMode::CAMPAIGN, .heroes = kEmpty};
    for (const auto& [place, hero] : team) {
        formation.heroes[place] = hero->instanceId;
        formation.powerRating += GameFormula::GetHeroPowerRating(*hero);
    }
    auto& network = ServerAPINetwork::Instance();
    network.SendRequest(std::move(formation));
    network.SendRequest(
        CampaignStageBeginRequest{.playerStage = stage},
        {.success =
             [self = Ref(this)](CampaignStageBeginResponse&, ClientDataPlayer&) {
                 if (self) GameManager::instance->BeginPreparation();
             },
         .error = [](CampaignStageBeginResponse&, int) { GameManager::instance->ResetGame(); }});
}

/// In the menu everything may be out of date then.
void CampaignBattle::OnReLoginSuccessful() {
    if (GameManager::instance->gamePhase() == GamePhase::NONE) Scenes::Load("scene_menu");
}

}  // namespace talvenor
