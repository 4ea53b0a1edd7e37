#include "battle/flow/GroupStage.h"

#include <algorithm>
#include <utility>

#include "battle/PFBattleLogInfo.h"
#include "data/ClientDataPlayer.h"
#include "heroes/team_setup/Mercenaries.h"
#include "net/legacy/ZKNetClient.h"

namespace talvenor {
namespace {

const bool follows = (ZKNetClient::OnSessionReset().Add<&GroupStage::Forget>(), true);

int* UsesOfMercenaries() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const auto rented = me ? me->Data.KeyFriend.rentMercenaries : nullptr;
    return rented ? &rented->useCount[RentMercenaries::CAMPAIGN] : nullptr;
}

}  // namespace

bool GroupStage::HasWon(int team) {
    const Log* log = logs_.Find(team);
    return log && (*log)->isPlayerWin;
}

int GroupStage::Victories() {
    return static_cast<int>(
        std::ranges::count_if(logs_, [](const auto& battle) { return battle.second->isPlayerWin; }));
}

int GroupStage::NextTeam(int team, int teams) {
    if (!HasWon(team)) return team;
    for (int other = 0; other < teams; ++other)
        if (!HasWon(other)) return other;
    return team;
}

void GroupStage::Note(int team, const Log& log, bool hasMercenary) {
    logs_[team] = log;
    if (!log->isPlayerWin || !hasMercenary) return;
    isMercenaryCounted_ = true;
    if (int* uses = UsesOfMercenaries()) ++*uses;
}

/// A rented hero has fought for nothing then, and may do so again.
void GroupStage::GiveUp() {
    int* uses = UsesOfMercenaries();
    if (isMercenaryCounted_ && uses && *uses > 0) --*uses;
    Forget();
}

void GroupStage::Forget() {
    logs_ = kEmpty;
    isMercenaryCounted_ = false;
}

}  // namespace talvenor
