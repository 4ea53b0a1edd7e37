#include "Traveller.h"

#include <algorithm>
#include <utility>

#include "DefendingTeams.h"
#include "data/Me.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/net/messages/FormationMessages.h"
#include "model/rules/GameFormula.h"

namespace talvenor::journey {

const std::vector<Habit> Habit::kAll{{"careful", {8, 20}, 60, true, false},
                                     {"lazy", {20}, 30, false, false},
                                     {"paying", {8, 20}, 60, true, true},
                                     {"homely", {8, 20}, 60, true, false, false}};

int PowerOf(const Heroes& team) {
    int power = 0;
    for (const auto& hero : team) power += GameFormula::GetHeroPowerRating(*hero);
    return power;
}
int PowerOf(const HeroTeam& team) {
    Heroes heroes = kEmpty;
    for (const auto& [slot, hero] : team)
        if (hero) heroes.push_back(hero);
    return PowerOf(heroes);
}

int PowerOfStage(int stage) {
    const auto* row = GameConfigManager::configCampaignChapter->GetConfigById(stage);
    if (row && row->IsInterstitialStage())
        row = GameConfigManager::configCampaignChapter->GetNextStageFromCurrentId(stage);
    return row ? PowerOf(row->listEnemyInfo) : 0;
}

Traveller::Traveller(World& world, const Habit& habit, int seed)
    : habit(habit), client_(std::make_shared<Client>(world, habit.name + std::to_string(seed))), seed_(seed) {
    client_->LogIn();
    Look();
    if (habit.isPaying) BuyStarters();
    client_->LogOut();
}

bool Traveller::IsOpen(const char* feature) const {
    return GameConfigManager::configFeatureUnlock->GetConfigByFeature(feature)->IsUnlockedByCurrentStage(
        Stage());
}
int Traveller::Count(std::string_view item) const {
    const ItemInstance* found = std::as_const(client_->record).FindItem(item);
    return found ? found->FindRemainQuantity() : 0;
}
void Traveller::Look() {
    me_ = backend::DefendingTeams::AsClient(client_->record);
    SetPlayerMe(me_);
}

void Traveller::Live() {
    day = {};
    World& world = client_->world;
    const DateTime midnight = world.Now().Date();
    // A new player doesn't stop after a few minutes: the first day is one long visit.
    const auto hours = minutesPlayed_ > 0 ? habit.hours : std::vector{habit.hours.front()};
    for (const int hour : hours) {
        world.GoOn(midnight.AddSeconds(hour * 3600));
        client_->LogIn();
        day.minutes += static_cast<float>(habit.minutes) / static_cast<float>(hours.size());
        Collect();
        Spend();
        PlayCampaign();
        PlayClan();
        PlayArena();
        PlayTrail();
        PlayTowers();
        PlayMatrix();
        PlayDungeon();
        Collect();
        Spend();
        SaveTeam(GameMode::CAMPAIGN);
        client_->LogOut();
    }
    world.GoOn(midnight.AddDays(1));
}

/// Returns the strongest heroes. Careful players compare them as if all had the same level.
Items Traveller::Best(size_t count, const MayFight& mayFight) const {
    Items heroes = me_->Inventory.FindFromItemClass("Hero");
    if (mayFight)
        std::erase_if(heroes, [&](const ItemRef& hero) { return !mayFight(*HeroHelper::RowOf(*hero)); });
    std::ranges::stable_sort(heroes, std::greater(), [&](const ItemRef& hero) {
        const ConfigHeroRecord& row = *HeroHelper::RowOf(*hero);
        return GameFormula::GetHeroPowerRating({.id = row.id,
                                                .level = habit.isCareful ? 30 : PFHero::GetLevel(*hero),
                                                .tier = HeroHelper::TierOf(*hero),
                                                .division = PFHero::GetDivision(*hero)});
    });
    if (heroes.size() > count) heroes.resize(count);
    return heroes;
}

Heroes Traveller::Team(const MayFight& mayFight) const {
    constexpr int kFront = 3;
    Items heroes = Best(7, mayFight);
    const auto back = std::stable_partition(heroes.begin(), heroes.end(), [](const ItemRef& hero) {
        return !HeroHelper::RowOf(*hero)->rangeType;
    });
    // After a defeat the player tries another formation.
    if (!heroes.empty()) {
        const auto turn = [&](auto from, auto to) {
            if (from != to) std::rotate(from, from + tries_ % (to - from), to);
        };
        turn(heroes.begin(), back), turn(back, heroes.end());
    }
    Heroes team = kEmpty;
    int front = 0, behind = kFront;
    for (const ItemRef& hero : heroes) {
        auto info = std::make_shared<BattleHeroInfo>(me_->GetBattleHeroInfo(*hero));
        const bool isNear = !HeroHelper::RowOf(*hero)->rangeType;
        info->idx = (isNear && front < kFront) || behind > 6 ? front++ : behind++;
        team.push_back(info);
    }
    return team;
}

void Traveller::SaveTeam(GameMode mode, const MayFight& mayFight) {
    Map<int, Text> slots = kEmpty;
    const Heroes team = Team(mayFight);
    for (const auto& hero : team) slots[hero->idx] = hero->instanceId;
    Do(SetupFormationRequest{.gameMode = mode, .heroes = slots, .powerRating = PowerOf(team)});
}

}  // namespace talvenor::journey
