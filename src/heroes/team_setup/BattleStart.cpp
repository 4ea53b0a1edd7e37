#include "heroes/team_setup/BattleStart.h"

#include <map>

#include "battle/GameMode.h"
#include "battle/flow/BattleAnalytics.h"
#include "data/ClientDataPlayer.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "net/messages/CampaignMessages.h"

namespace talvenor {

static std::map<GameMode, BattleStart::Ask>& Starts() {
    static std::map<GameMode, BattleStart::Ask> starts;
    return starts;
}

BattleStart::BattleStart(GameMode mode, Ask ask) { Starts()[mode] = ask; }

bool BattleStart::Begin(GameMode mode, Outcome started) {
    const auto start = Starts().find(mode);
    if (start == Starts().end()) return false;
    start->second([mode, started = std::move(started)](bool isAllowed) {
        if (isAllowed) BattleAnalytics::Begun(mode);
        started(isAllowed);
    });
    return true;
}

namespace {

const BattleStart kCampaign{GameMode::CAMPAIGN, [](BattleStart::Outcome started) {
                                const int stage = ClientDataPlayer::PlayerMe()->Statistic.Stage;
                                BattleStart::Send(CampaignStageBeginRequest{.playerStage = stage}, started);
                            }};

const BattleStart kTower{
    GameMode::TOWER, [](BattleStart::Outcome started) {
        const TowerRace race = PopupSetupTeam::param.towerRace;
        const int level = ClientDataPlayer::PlayerMe()->Statistic.GetTowerLevelByRace(race);
        BattleStart::Send(TowerBeginRequest{.towerType = race, .towerLevel = level}, started);
    }};

const BattleStart kFriendly{GameMode::FRIENDLY_BATTLE, [](BattleStart::Outcome started) { started(true); }};

}  // namespace
}  // namespace talvenor
