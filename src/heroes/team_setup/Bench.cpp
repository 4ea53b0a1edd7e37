#include "heroes/team_setup/Bench.h"

#include <algorithm>

#include "battle/BattleMode.h"
#include "battle/BattleSetup.h"
#include "data/ClientCastleLordManager.h"
#include "foundation/QEVGameConst.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/heroes/Mercenaries.h"
#include "model/modes/CastleLordInfo.h"
#include "model/modes/TowerGate.h"

namespace talvenor {
namespace {

TowerGate GateOf(const BattleSetup& param) {
    return TowerGate(param.gameMode == GameMode::TOWER ? param.towerRace : TowerRace::Normal);
}

bool Has(const Formation& team, int heroId) {
    return std::ranges::any_of(team, [&](const auto& hero) { return hero.second.id == heroId; });
}

/// Returns true if the hero has died in the battles for castles, where wounds remain.
bool IsOutOfFight(const ClientDataPlayer& me, int heroId) {
    constexpr float kFallen = 0.01f;
    const auto& castles = me.Data.KeyCastleLord.castleLordInfo;
    const float* left = castles ? castles->dictInjuredHeroes.Find(heroId) : nullptr;
    return left && *left < kFallen;
}

/// Returns true if the hero defends another of the player's castles.
bool IsBusyInCastles(int heroId, const BattleSetup& param) {
    return Castles().IsHeroDefensingOtherCastles(param.castleId, heroId);
}

const char* RefusalOfCastle(const ClientDataPlayer& me, int heroId, const BattleSetup& param) {
    if (IsOutOfFight(me, heroId)) return "UI_FORMATION_CONTAINS_FALLEN_HERO(ES)";
    if (IsBusyInCastles(heroId, param)) return "UI_FORMATION_CONTAINS_HERO(ES)_IN_OTHER_CASTLE(S)";
    const bool isInOtherTeam = std::ranges::any_of(
        param.teams, [&](const auto& team) { return team.first != param.team && Has(team.second, heroId); });
    return param.isDefTeam && isInOtherTeam ? "UI_DUPLICATE_HERO_IN_FORMATION" : nullptr;
}

class Gathering {
public:
    Gathering(const ClientDataPlayer& me, const BattleSetup& param)
        : me_(me), param_(param), run_(BattleMode::Of(param.gameMode).RunOf(me, param)) {}

    std::vector<BenchHero> Take() {
        const bool takesGuests = AllowsBorrowedHeroes(param_.gameMode);
        if (takesGuests && run_.CanNewHeroesJoin()) AddMercenaries();
        AddOwned("Hero");
        if (takesGuests) AddOwned("HeroTrial");
        AddHelpers();
        return std::move(heroes_);
    }

private:
    void AddMercenaries() {
        const auto& rented = me_.Data.KeyFriend.rentMercenaries;
        if (!rented) return;
        const int usesLeft = me_.UsesOfRentedLeft(param_.gameMode, param_.towerRace);
        for (const auto& slot : rented->Slots) {
            if (!slot) continue;
            const Text id = slot->GetInstanceId();
            if (const auto info = me_.GetBattleHeroInfo(id, param_.gameMode))
                Add({.instanceId = id, .info = *info, .isMercenary = true, .usesLeft = usesLeft});
        }
    }

    void AddOwned(std::string_view itemClass) {
        const bool isTrial = itemClass == "HeroTrial";
        for (const ItemRef& item : me_.Inventory.FindFromItemClass(itemClass)) {
            const auto info = me_.GetBattleHeroInfo(item->ItemInstanceId, param_.gameMode);
            if (!info || (param_.gameMode == GameMode::CASTLE_LORD &&
                          (IsOutOfFight(me_, info->id) || IsBusyInCastles(info->id, param_))))
                continue;
            Add({.instanceId = item->ItemInstanceId, .info = *info, .item = item, .isTrial = isTrial});
        }
    }

    /// Adds heroes that the run itself has lent.
    void AddHelpers() {
        for (const auto& hero : run_.heroes)
            if (hero && hero->instanceId.starts_with("sp_"))
                Add({.instanceId = hero->instanceId, .info = *hero});
    }

    void Add(BenchHero hero) {
        hero.config = GameConfigManager::configHero->GetConfigRecordById(hero.info.id);
        if (!hero.config || !Bench::MayEnter(hero.config->Race_(), param_)) return;
        if (!run_.CanJoin(hero.instanceId)) return;
        if (const auto known = run_.Find(hero.instanceId))
            hero.info.hpPercent = known->hpPercent, hero.info.mana = known->mana;
        else if (run_.others)
            hero.info.hpPercent = run_.others->hpPercent, hero.info.mana = run_.others->mana;
        heroes_.push_back(std::move(hero));
    }

    const ClientDataPlayer& me_;
    const BattleSetup& param_;
    const BattleRun run_;
    std::vector<BenchHero> heroes_;
};

/// Returns true if the team, or another team for the same stage, has a mercenary already.
bool HasMercenary(const Formation& team, const BattleSetup& param) {
    const auto isIn = [](const Formation& formation) {
        return std::ranges::any_of(formation, [](const auto& hero) {
            return RentMercenarySlot::IsMercenary(hero.second.instanceId);
        });
    };
    return isIn(team) ||
           std::ranges::any_of(param.teams, [&](const auto& other) { return isIn(other.second); });
}

/// Returns the text key of the reason why a hero can't join, or null.
const char* Refusal(const BenchHero& hero, const Formation& team, const BattleSetup& param) {
    if (hero.isMercenary) {
        if (hero.usesLeft < 1) return "UI_MERCENARY_WEEKLY_LIMIT";
        if (HasMercenary(team, param)) return "UI_USE_MERCENARY_ONE_TIME";
    }
    if (Has(team, hero.config->id)) return "UI_HERO_ALREADY_IN_TEAM";
    if (hero.otherTeam) {
        // A castle has as many teams again in reserve, with the same numbers on their tabs.
        constexpr int kTabs = QEVGameConst::MAX_TEAM_TOURNAMENT;
        return *hero.otherTeam / kTabs == param.team / kTabs ? "UI_HERO_FIGHTS_IN_TEAM"
                                                             : "UI_HERO_ALREADY_IN_OTHER_TEAM";
    }
    TowerGate gate = GateOf(param);
    for (const auto& [slot, one] : team)
        if (const auto* row = GameConfigManager::configHero->GetConfigRecordById(one.id))
            gate.TryAdmit(row->Race_());
    return gate.TryAdmit(hero.config->Race_()) ? nullptr : "UI_CHOOSE_2_HEROES_GOD_DEMON_NAGA";
}

}  // namespace

std::vector<BenchHero> Bench::Heroes(const ClientDataPlayer& me, const BattleSetup& param) {
    return Gathering(me, param).Take();
}

bool Bench::MayEnter(ERace race, const BattleSetup& param) { return GateOf(param).IsOpenTo(race); }

void Bench::Mark(std::vector<BenchHero>& heroes, const Formation& team, const BattleSetup& param) {
    for (BenchHero& hero : heroes) {
        hero.isSelected = std::ranges::any_of(
            team, [&](const auto& one) { return one.second.instanceId == hero.instanceId; });
        hero.refusal = hero.isSelected ? nullptr : Refusal(hero, team, param);
    }
}

const char* Bench::RefusalOfTeam(const ClientDataPlayer& me, const std::vector<BattleHeroInfo>& team,
                                 const BattleSetup& param) {
    TowerGate gate = GateOf(param);
    for (const BattleHeroInfo& hero : team) {
        const auto* row = GameConfigManager::configHero->GetConfigRecordById(hero.id);
        if (row && !gate.TryAdmit(row->Race_())) return "UI_FORMATION_CONTAIN_HERO(ES)_FROM_OTHER_RACES";
        if (param.gameMode != GameMode::CASTLE_LORD) continue;
        if (const char* refusal = RefusalOfCastle(me, hero.id, param)) return refusal;
    }
    // Dead heroes are left out on the board, so at least one must be alive.
    const BattleRun run = BattleMode::Of(param.gameMode).RunOf(me, param);
    const bool isLost = !team.empty() && std::ranges::none_of(team, [&](const BattleHeroInfo& hero) {
        return run.CanJoin(hero.instanceId);
    });
    return isLost ? "UI_TEAM_HAS_FALLEN" : nullptr;
}

void Bench::LeaveTower(Formation& team, const BattleSetup& param) {
    TowerGate gate = GateOf(param);
    for (const auto& [slot, hero] : Formation(team)) {
        const auto* row = GameConfigManager::configHero->GetConfigRecordById(hero.id);
        if (!row || !gate.TryAdmit(row->Race_())) team.Remove(slot);
    }
}

}  // namespace talvenor
