#include "Traveller.h"

#include <algorithm>
#include <utility>

#include "Clans.h"
#include "DefendingTeams.h"
#include "data/Me.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GameShareUtils.h"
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
    Note("");
    day = {};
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

/// Returns the id of an item, or what it has in common with similar ones: all gear of a rarity, all shards.
static std::string KindOf(const std::string& item) {
    for (const char* kind : {"Gear_Common", "Gear_Rare", "Gear_Epic", "Gear_Legend", "Gear_Immortal",
                             "Gear_Ulti", "hero", "shard", "FRAME"})
        if (item.starts_with(kind)) return kind;
    return item;
}

void Traveller::Note(const std::string& part) {
    const StoredPlayer& player = client_->record;
    std::map<std::string, int64_t> now;
    for (const auto& [code, amount] : player.currencies)
        if (GameShareUtils::IsItemCurrency(code)) now[std::string(code)] += amount;
    for (const char* points : {"exp", "vipExp"}) now[points] += player.Statistic(StatisticName::Of(points));
    for (const auto& [id, item] : player.items) now[KindOf(item.ItemId)] += item.FindRemainQuantity();
    if (const backend::StoredClan* clan = client_->world.AllClans().Of(player)) {
        now["clan exp"] = clan->clan.sharedInfo->expPoint;
        now["hunting points"] = clan->clan.sharedInfo->pointHunting;
    }
    const auto book = [&](const std::string& what, int64_t gain) {
        if (gain) (gain > 0 ? day.ledger[part][what].earned : day.ledger[part][what].paid) += std::abs(gain);
    };
    for (const auto& [what, amount] : now) book(what, amount - std::exchange(belongings_[what], 0));
    for (const auto& [what, amount] : belongings_) book(what, -amount);  // he has none of it any more
    belongings_ = std::move(now);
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
        Note("between visits");
        day.minutes += static_cast<float>(habit.minutes) / static_cast<float>(hours.size());
        Play();
        client_->LogOut();
    }
    world.GoOn(midnight.AddDays(1));
}

void Traveller::Play() {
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
