#include "modes/trail/TSQuestValidation.h"

#include <algorithm>
#include <set>
#include <vector>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/values/FindBy.h"
#include "foundation/EnumExtension.h"
#include "foundation/QEVGameConst.h"
#include "foundation/Timer.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/TrailAscensionInfo.h"

namespace talvenor {
namespace {

enum Kind { kRaces = 1, kOther = 2 };

/// A hero of either side. Units that skills have created and machines that have merged don't count.
struct Fighter {
    bool isPlayer, isFront, isDied;
    ERace race;
    EClass heroClass;
    std::string_view catalogId;
};

std::vector<Fighter> Fighters() {
    constexpr int kFrontLine = QEVGameConst::IDX_FrontLINE;
    std::vector<Fighter> fighters;
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard) {
        if (!unit || unit->idxFormation < 0 || KRulesFind::IsSuperMech(unit->Character())) continue;
        const BaseCharacter& hero = *unit->Character();
        const ConfigHeroRecord* record = GameConfigManager::configHero->GetConfigRecordById(unit->Id());
        fighters.push_back({.isPlayer = unit->IsPlayer(),
                            .isFront = unit->idxFormation < kFrontLine,
                            .isDied = hero.IsDied(),
                            .race = hero.Races(),
                            .heroClass = hero.Classes(),
                            .catalogId = record ? std::string_view(record->catalogId) : ""});
    }
    return fighters;
}

std::vector<Fighter> Team() {
    std::vector<Fighter> team = Fighters();
    std::erase_if(team, [](const Fighter& fighter) { return !fighter.isPlayer; });
    return team;
}

template <NamedEnum E>
E Named(std::string_view name) {
    return static_cast<E>(EnumExtension::ReadMembers(NamesOf<E>(), name).value_or(0));
}

bool CheckRaceCondition(const std::vector<Fighter>& team, const ERaceConditionData& asked) {
    const ERace races =
        asked.raceType == "Special" ? Named<ERace>("Naga,God,Demon") : Named<ERace>(asked.raceType);
    return std::ranges::count_if(team, [=](const Fighter& hero) {
               return EnumExtension::IsSet(hero.race, races);
           }) >= asked.quantity;
}

bool CheckHeroesInTeam(const std::vector<Fighter>& team, const List<Text>& heroes) {
    const auto isAsked = [&](const Fighter& hero) { return heroes.Contains(Text(hero.catalogId)); };
    return !heroes.empty() && std::ranges::count_if(team, isAsked) >= heroes.Count();
}

bool CheckDiffRaces(const std::vector<Fighter>& team, int count) {
    std::set<ERace> races;
    for (const Fighter& hero : team) races.insert(hero.race);
    return std::ssize(races) >= count;
}

/// Returns the kind of reward that the team earns by its members, or 0. Of several conditions the last one
/// decides.
int EarnedRewardKind(const std::vector<Fighter>& team, const AscensionCondition& asked) {
    int earned = asked.raceCondition && CheckRaceCondition(team, *asked.raceCondition) ? kRaces : 0;
    const auto decide = [&](bool isMet) { earned = isMet ? kOther : 0; };
    const auto decideByClass = [&](const std::optional<EClassConditionData>& classes, bool isWanted,
                                   auto isMeant) {
        if (!classes) return;
        const auto fits = [&](const Fighter& hero) {
            return !isMeant(hero) || isWanted == std::ranges::any_of(classes->classes, [&](const Text& name) {
                                         return EnumExtension::IsSet(hero.heroClass, Named<EClass>(name));
                                     });
        };
        decide(classes->classes.empty() || std::ranges::all_of(team, fits));
    };
    const auto all = [](const Fighter&) { return true; };
    const auto front = [](const Fighter& hero) { return hero.isFront; };
    const auto back = [](const Fighter& hero) { return !hero.isFront; };

    decideByClass(asked.nonClasses, false, all);
    if (asked.haveHeroes) decide(CheckHeroesInTeam(team, asked.haveHeroes->heroes));
    decideByClass(asked.allHeroFrontLineClass, true, front);
    decideByClass(asked.allHeroBackLineClass, true, back);
    decideByClass(asked.allHeroSameClass, true, all);
    if (asked.useDiffRaces >= 1) decide(CheckDiffRaces(team, asked.useDiffRaces));
    return earned;
}

bool IsUnlocked(int floor, int kind) {
    const auto& trail = Me().Data.KeyTrailAscension.info;
    return trail && trail->listRewardsUnlocked.Get(floor).Contains(kind);
}

}  // namespace

void TSQuestValidation::InitQuestCondition(int floor) {
    ResetCondition();
    const AscensionRewardInfo* rewards =
        GameConfigManager::ConfigTrailAscension->GetListRewardsByFloor(floor);
    if (!rewards) return;
    const std::vector<Fighter> team = Team();
    bool isPending = false;
    for (const int kind : {kRaces, kOther}) {
        if (IsUnlocked(floor, kind)) continue;
        isPending = true;
        const auto* reward = FindBy(rewards->rewards, &AscensionReward::typeReward, kind);
        if (!reward || !reward->condition) continue;
        conditions_ = *reward->condition;
        if (const int earned = EarnedRewardKind(team, conditions_)) questCompleted.push_back(earned);
    }
    if (isPending) Subscribe();
}

void TSQuestValidation::ResetCondition() {
    UnSubscribe();
    questCompleted = kEmpty;
    conditions_ = {};
    winFrontlineCondition_ = isDeathNew_ = false;
}

void TSQuestValidation::Subscribe() {
    Messages::Listen<&TSQuestValidation::OnEndBattle>(MessageType::OnEndBattle, this);
    Messages::Listen<&TSQuestValidation::OnHeroDied>(MessageType::OnHeroDied, this);
}
void TSQuestValidation::UnSubscribe() {
    Messages::StopListening<&TSQuestValidation::OnEndBattle>(MessageType::OnEndBattle, this);
    Messages::StopListening<&TSQuestValidation::OnHeroDied>(MessageType::OnHeroDied, this);
    Timer::Leave<&TSQuestValidation::JudgeDeaths>(this);
}

/// Judges the deaths of a step together, because one blow may kill several enemies.
void TSQuestValidation::OnHeroDied() {
    if (!std::exchange(isDeathNew_, true)) Timer::Follow<&TSQuestValidation::JudgeDeaths>(this);
}

void TSQuestValidation::JudgeDeaths() {
    constexpr int kFrontLine = 3, kBackLine = 4;
    if (!std::exchange(isDeathNew_, false)) return;
    Timer::Leave<&TSQuestValidation::JudgeDeaths>(this);
    int front = 0, back = 0;
    for (const Fighter& fighter : Fighters())
        if (!fighter.isPlayer && fighter.isDied) ++(fighter.isFront ? front : back);
    if (conditions_.kill3FrontLineFirst == 1 && !winFrontlineCondition_) {
        winFrontlineCondition_ = front >= kFrontLine && back == 0;
        if (winFrontlineCondition_) questCompleted.push_back(kOther);
    }
    if (conditions_.kill4BackLineFirst == 1 && back >= kBackLine && front == 0)
        questCompleted.push_back(kOther);
}

void TSQuestValidation::OnEndBattle() {
    JudgeDeaths();
    if (conditions_.winTimer > 0 && GameManager::instance->TimeElapsed() <= conditions_.winTimer)
        questCompleted.push_back(kOther);
    const auto isFallen = [](const Fighter& hero) { return hero.isDied; };
    if (conditions_.allHeroesAlive == 1 && std::ranges::none_of(Team(), isFallen))
        questCompleted.push_back(kOther);
    UnSubscribe();
}

}  // namespace talvenor
