#include "model/data/MyStatistic.h"

#include <algorithm>

#include "engine/core/Messages.h"
#include "engine/values/FindBy.h"
#include "model/data/PlayerSignals.h"
#include "model/modes/TowerKind.h"
#include "model/social/ClanTypes.h"

namespace talvenor {
namespace {

struct WatchedStatistic {
    int PFStatistic::*member;
    MyStatistic::Changed MyStatistic::*event;
};
constexpr WatchedStatistic kWatchedStatistics[] = {
    {&PFStatistic::Exp, &MyStatistic::OnExpChanged},
    {&PFStatistic::Level, &MyStatistic::OnLevelChanged},
    {&PFStatistic::Rank, &MyStatistic::OnRankChanged},
    {&PFStatistic::RankPoint, &MyStatistic::OnRankPointChanged},
    {&PFStatistic::ChestPoint, &MyStatistic::OnChestPointChanged},
    {&PFStatistic::Stage, &MyStatistic::OnStageLevelChanged},
    {&PFStatistic::TowerLevel, &MyStatistic::OnTowerLevelChanged},
    {&PFStatistic::TowerLevelBeast, &MyStatistic::OnTowerLevelBeastChanged},
    {&PFStatistic::TowerLevelElf, &MyStatistic::OnTowerLevelElfChanged},
    {&PFStatistic::TowerLevelGoblin, &MyStatistic::OnTowerLevelGoblinChanged},
    {&PFStatistic::TowerLevelHuman, &MyStatistic::OnTowerLevelHumanChanged},
    {&PFStatistic::TowerLevelUndead, &MyStatistic::OnTowerLevelUndeadChanged},
    {&PFStatistic::SummonToken, &MyStatistic::OnSummonTokenChanged},
    {&PFStatistic::LadderPoint, &MyStatistic::OnLadderPointChanged},
    {&PFStatistic::TournamentPoint, &MyStatistic::OnTournamentPointChanged},
    {&PFStatistic::PowerArena, &MyStatistic::OnPowerArenaChanged},
    {&PFStatistic::VipExp, &MyStatistic::OnVipExpChanged},
    {&PFStatistic::UnlockGameFeatures, &MyStatistic::OnUnlockedFeatureChanged},
    {&PFStatistic::Summon10, &MyStatistic::OnSummon10Changed},
    {&PFStatistic::AccumulatedFamePoint, &MyStatistic::OnAccumulatedFamePointChanged},
    {&PFStatistic::CurrentFamePoint, &MyStatistic::OnCurrentFamePointChange}};

}  // namespace

void MyStatistic::Sync(const Map<Text, int>& statistics) {
    for (const auto& [name, value] : statistics) {
        int PFStatistic::*member = MemberOf(name);
        const auto* watched = FindBy(kWatchedStatistics, &WatchedStatistic::member, member);
        if (watched && this->*member != value) (this->*watched->event)(value);
    }
    PFStatistic::Sync(statistics);
    for (const auto& [name, value] : statistics)
        if (name == "vipLevel" || name == "vipReward") Messages::Send(MessageType::OnVipDataChange);
}

void MyStatistic::UpdateFrom(const PFStatistic& now) {
    const bool isVipChanged = VipLevel != now.VipLevel || VipReward != now.VipReward;
    for (const WatchedStatistic& watched : kWatchedStatistics)
        if (this->*watched.member != now.*watched.member) (this->*watched.event)(now.*watched.member);
    static_cast<PFStatistic&>(*this) = now;
    if (isVipChanged) Messages::Send(MessageType::OnVipDataChange);
}

bool MyStatistic::HasClaimableVipReward() const {
    for (int level = 1; level <= std::min(VipLevel, 31); ++level)
        if (!(VipReward >> level & 1)) return true;
    return false;
}

int MyStatistic::GetTowerLevelByRace(TowerRace race) const { return this->*TowerKind::Of(race).level; }
void MyStatistic::SetTowerLevelByRace(TowerRace race, int value) { this->*TowerKind::Of(race).level = value; }

int64_t MyStatistic::GetClanBossHighestDamage(ClanBossType bossType) const {
    switch (bossType) {
        case ClanBossType::QUEEN_OF_DARKNESS:
            return HighestDamageQOD;
        case ClanBossType::KING_OF_LIGHT:
            return HighestDamageKOL;
    }
    return 0;
}

}  // namespace talvenor
