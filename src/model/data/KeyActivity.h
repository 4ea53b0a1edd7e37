#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

struct BootCampInfo;
struct BountyHunter;
struct QuestLineModel;
struct RateHero;
struct RiseOfEmpire;
struct TrialHeroOwned;

/// The player's quests and other activities. The records may be null.
struct KeyActivity {
    std::shared_ptr<QuestLineModel> daily, weekly, progress;
    Map<int, int> achievement;
    List<Text> claimedRedemptionCodes;
    std::shared_ptr<BountyHunter> bounty;
    std::shared_ptr<QuestLineModel> bootcamp1, bootcamp2, bootcamp3, bootcamp4, bootcamp5;
    std::shared_ptr<BootCampInfo> bootCampInfo;
    int progressQuestVersion = 0;
    std::shared_ptr<RiseOfEmpire> riseOfEmpire;
    std::shared_ptr<RateHero> rateHero;
    std::shared_ptr<TrialHeroOwned> trialHeroesOwned;
};

}  // namespace talvenor
