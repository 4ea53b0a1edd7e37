#include "heroes/team_setup/BattleStarts.h"

#include <map>

#include "battle/GameMode.h"
#include "data/ClientDataPlayer.h"
#include "engine/io/Preferences.h"
#include "foundation/PlayerPrefKeys.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "net/messages/CampaignMessages.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

static std::map<GameMode, BattleStart::Ask>& Starts() {
    static std::map<GameMode, BattleStart::Ask> starts;
    return starts;
}

BattleStart::BattleStart(GameMode mode, Ask ask) { Starts()[mode] = ask; }

bool BattleStart::Begin(GameMode mode, Outcome started) {
    const auto start = Starts().find(mode);
    if (start == Starts().end()) return false;
    start->second(std::move(started));
    return true;
}

namespace {

const BattleStart kCampaign{GameMode::CAMPAIGN, [](BattleStart::Outcome started) {
                                const int stage = ClientDataPlayer::PlayerMe()->Statistic.Stage;
                                BattleStart::Send(CampaignStageBeginRequest{.playerStage = stage}, started,
                                                  [stage](CampaignStageBeginResponse&, ClientDataPlayer&) {
                                                      GameAnalytic::CampaignStart(
                                                          stage,
                                                          Preferences::GetInt(PlayerPrefKeys::retryCampaign));
                                                  });
                            }};

const BattleStart kTower{
    GameMode::TOWER, [](BattleStart::Outcome started) {
        const TowerRace race = PopupSetupTeam::param.towerRace;
        const int level = ClientDataPlayer::PlayerMe()->Statistic.GetTowerLevelByRace(race);
        BattleStart::Send(TowerBeginRequest{.towerType = race, .towerLevel = level}, started,
                          [race, level](TowerBeginResponse&, ClientDataPlayer&) {
                              if (race == TowerRace::Normal)
                                  GameAnalytic::TowerStart(
                                      level, Preferences::GetInt(PlayerPrefKeys::retryTower), race);
                          });
    }};

const BattleStart kFriendly{GameMode::FRIENDLY_BATTLE, [](BattleStart::Outcome started) { started(true); }};

}  // namespace
}  // namespace talvenor
