/*
 * Runs the units of an endless test battle by replacing those that die. Load fills `places`, one
 * entry for each hero, and BeginFight equips their units and starts the routines that tidy up.
 * When an equipped unit dies, Fallen finds its place and runs ComeBack, which waits and then has
 * Enter load a new unit into the same place. Enter equips that one as well, so its death starts
 * the next round.
 */
#include "heroes/test_hero/TestHeroUnits.h"

#include <algorithm>
#include <array>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/FlowInitSkill.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "battle/skills/SkillManager.h"
#include "battle/units/AIController.h"
#include "battle/units/CCharacterManager.h"
#include "battle/units/SpawnedUnits.h"
#include "battle/values/BetweenBattles.h"
#include "engine/core/Guard.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "heroes/HeroSignals.h"
#include "heroes/signatures/SignatureManager.h"
#include "heroes/test_hero/THSetupState.h"

namespace talvenor {
namespace {

/// A hero of the endless test battle. He gets a new unit each time he comes back.
struct Place {
    // Kept for the whole battle, since each new unit is loaded from it.
    BattleHeroInfo hero;
    // Only a view: Load passes string literals, which outlive the list.
    std::string_view side;
    Ref<BaseCharacter> unit;

    bool IsMine() const { return side == "Player"; }
};
// The allies follow, then the enemies. KeepSomebodyFallen relies on this order, and ComeBack holds
// an index across its waits, so entries mustn't move during a battle.
std::vector<Place> places;  // the first belongs to the tested hero
Ref<THSetupState> setupState;
int oldCornerIndex = 0;
bool isEnableRaceClass = false;

void Clear() {
    places.clear();
    setupState = nullptr;
    oldCornerIndex = 0;
}
const ClearedBetweenBattles<&Clear> cleared;

void Fallen(const Ref<ICharacter>& unit);

/// Prepares a new unit for the fight, once it has been set up.
void Equip(const Place& place) {
    BaseCharacter& unit = *place.unit;
    // Compares addresses, so callers have to pass the entry of the list itself and not a copy.
    const bool isTried = &place == &places.front();
    if (isTried || (!place.IsMine() && setupState->isEnableEnemySkill))
        FlowInitSkill::InitSkill(&unit, unit.level);
    if (isTried && unit.levelSignature >= 0) SignatureManager::Instance().Set(&unit, unit.levelSignature);
    // Turns a factor of damage into a decrease: 0.25 becomes 0.75, 1 becomes 0, and 2 becomes -1,
    // which is an increase. Units of the player's side take the enemies' factor.
    unit.PercentDecreaseDamageFromSkill =
        1 - (place.IsMine() ? setupState->enemyDamageMultiplier : setupState->playerDamageMultiplier);
    // Belongs to the unit and not to the place, so each new unit needs it. Equip should run once
    // for a unit, or its death would be handled twice.
    unit.OnRealDead.Add<&Fallen>();
}

// --- Cells for revived units

Vector2Int findNextEnemySpawnPoint() {
    using Corner = std::array<Vector2Int, 4>;
    constexpr std::array<Corner, 4> listCorners{{{{{0, 6}, {1, 6}, {0, 5}, {0, 4}}},
                                                 {{{5, 5}, {0, 5}, {3, 6}, {4, 4}}},
                                                 {{{3, 0}, {4, 0}, {5, 1}, {4, 2}}},
                                                 {{{0, 0}, {0, 1}, {0, 2}, {1, 0}}}}};
    constexpr int kCorners = listCorners.size();
    int corner = Random::Battle().Int(0, kCorners);
    // Avoids starting with the corner used last. If that was 2 and 2 is drawn, the order is 3, 0,
    // 1, 2; after 3 and 3 it begins with 4 % 4 = 0.
    if (corner == oldCornerIndex) ++corner;
    for (int tries = 0; tries < kCorners; ++tries, ++corner)
        for (Vector2Int cell : listCorners[corner % kCorners])
            if (BoardSet::IsFree(cell)) {
                oldCornerIndex = corner % kCorners;
                return cell;
            }
    // Reached only when no cell of the four corners is free.
    return Board().FindRandomEmptyEnemyGrid();
}

Vector2Int FindNextPlayerSpawnPoint(Vector2Int fallen) {
    const Cells free = Board().FindEmptySquaresSurround(fallen, 1);
    // With no free neighbour the fallen unit's own cell is returned, though it may be taken: Enter
    // looks for the empty cell nearest to it.
    return free.IsEmpty() ? fallen : free.Random()->GridPoint();
}

// --- Reviving units

bool IsCopyOf(const Place& place, const Ref<ICharacter>& unit) {
    const Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
    // The side is compared too, because both teams may have the same hero.
    return hero && hero->Id() == place.hero.id && hero->Type_ == CharacterType::Illusions &&
           hero->IsPlayerUnit() == place.IsMine() && hero->IsAlive();
}

bool HasCopies(const Place& place) {
    return std::ranges::any_of(CCharacterManager::Instance().GetAllCharacter(),
                               [&](const Ref<ICharacter>& unit) { return IsCopyOf(place, unit); });
}

/// Ends the skills of a unit that is taken off the board.
void EndSkills(const Ref<BaseCharacter>& unit) {
    AbilityManager& abilities = AbilityManager::Instance();
    // Goes by index, because OnEnd may change the list, which would invalidate iterators.
    for (size_t i = 0; i < abilities.AllAbilityInGame.size(); ++i) {
        const Ref<AbilityController> ability = abilities.AllAbilityInGame[i];
        if (!ability || ability->owner != unit) continue;
        Guarded("the end of an ability", [&] { ability->OnEnd(); });
        if (ability) DestroyNow(ability);
    }
    // Destroyed abilities read as null now. Erasing them after the loop keeps its indices from
    // shifting.
    std::erase(abilities.AllAbilityInGame, nullptr);
    const Ref<SkillController> skills = unit->skillController;
    if (!skills) return;
    // Walks over a copy, so that a skill that leaves the list on Exit doesn't disturb the loop.
    for (const std::shared_ptr<Skill>& skill : std::vector(skills->AllSkills)) {
        skill->Exit();
        abilities.SkillsMapping.Remove(skill);
        std::erase(KSkill::SkillManager::Instance().ALlSkill, skill);
    }
    DestroyNow(skills);
}

/// Removes dead units that have sunk into the ground, and what skills have summoned, or else they would pile
/// up in a battle without an end.
Routine TakeAwayTheFallen() {
    for (;;) {
        const Routine wait = AbilityManager::WaitFor(1);
        co_await wait;
        // A copy, because removing units may change the list on the board.
        const ChessManager::Units units = GameManager::instance->heroesManager->listUnitOnBoard;
        for (const Ref<AIController>& controller : units) {
            const Ref<BaseCharacter> unit = controller ? controller->Character() : nullptr;
            // A dead unit whose object is still active hasn't finished sinking and is left for a
            // later round.
            if (!unit || !unit->IsDied() || unit->Owner().IsActive()) continue;
            // A place still needs its dead unit: Enter reads its position, and a skill may revive
            // it. Once replaced, the old unit is no longer found here and can go.
            if (std::ranges::find(places, unit, &Place::unit) != places.end()) continue;
            EndSkills(unit);
            SpawnedUnits::Despawn(unit);
        }
    }
}

/// Keeps one ally dead for a hero that revives others: when all allies are alive one of them dies, but not
/// the one that was revived last.
Routine KeepSomebodyFallen() {
    for (size_t risen = 0;;) {
        size_t next = 0;
        for (size_t i = 1; i < places.size() && places[i].IsMine(); ++i) {
            if (!places[i].unit || places[i].unit->IsDied()) {
                risen = i;  // remembers the ally that is revived last
                next = 0;
                break;
            }
            // Takes the first ally, or the second if the first was revived last. With allies 1 to
            // 3, risen = 1 gives 2, and risen = 2 gives 1. An only ally is taken even if it has
            // just been revived.
            if (next == 0 || next == risen) next = i;
        }
        // Zero means that there are no allies or that one is down already. The ally killed here
        // stays dead, since Fallen returns early for allies under this setting.
        if (next > 0) places[next].unit->ImDead();
        const Routine wait = AbilityManager::WaitFor(1);
        co_await wait;
    }
}

void Enter(Place& place) {
    GameManager& battle = *GameManager::instance;
    const Vector2Int wanted =
        place.IsMine()
            ? FindNextPlayerSpawnPoint(BoardGeometryHexagon::KGridFromPoint(place.unit->Position()))
            : findNextEnemySpawnPoint();
    const Vector2Int cell = battle.chessBoard->EmptySquareNearestPoint(wanted);
    // Leaves the place as it was, which makes ComeBack try again at the next step.
    if (!Is_::GridValid(cell)) return;
    const UnitLoader::Unit unit = UnitLoader::LoadAIController(place.hero, place.side);
    // From here on the place no longer matches the fallen unit, which ends the loop in ComeBack.
    // It also has to precede Equip and the message, as both work with the new unit.
    place.unit = unit->Character();
    battle.chessBoard->SetPiece(&unit->Owner(), cell);
    place.unit->SetPosition(BoardGeometryHexagon::KPointFromGrid(cell));
    battle.heroesManager->Add(unit);
    CCharacterManager::Instance().Add(place.unit);
    Equip(place);
    Messages::Send(MessageType::OnTestHeroRespawn, place.unit);
}

/// Revives the unit of a place, `delay` seconds after it fell.
Routine ComeBack(size_t number, Ref<BaseCharacter> fallen, float delay) {
    const Routine wait = AbilityManager::WaitFor(delay);
    co_await wait;
    // Only the tested hero waits for its copies; allies and enemies don't.
    const bool waits = number == 0 && setupState->waitsForCopies;
    while (waits && HasCopies(places[number])) co_await NextStep();
    // On a full board there is no room yet, and a skill may have revived the unit meanwhile.
    while (fallen && fallen->IsDied() && places[number].unit == fallen) {
        Enter(places[number]);
        co_await NextStep();
    }
}

void Fallen(const Ref<ICharacter>& unit) {
    const auto place = std::ranges::find(places, unit.As<BaseCharacter>(), &Place::unit);
    // Copies and summoned units have no place and don't come back.
    if (place == places.end()) return;
    const size_t number = place - places.begin();
    // The tested hero has number 0 and comes back even under this setting.
    if (number > 0 && place->IsMine() && setupState->leavesFallenAllies) return;
    const auto left = std::ranges::count_if(
        places, [](const Place& other) { return other.IsMine() && other.unit && other.unit->IsAlive(); });
    // With a delay of 1, an ally that falls while four others live returns after a second, and one
    // that leaves a single unit alive returns without delay. Enemies never wait.
    const float delay = place->IsMine() && left >= 2 ? setupState->respawnDelayTime : 0;
    AbilityManager::Instance().Run(ComeBack(number, place->unit, delay));
}

}  // namespace

Ref<BaseCharacter> TestHeroUnits::Load(const TestHeroParam& param) {
    // Drops the places of the previous battle, or the new teams would be appended to them.
    Clear();
    setupState = param.setupState;
    isEnableRaceClass = param.isEnableRaceClass;
    const auto load = [](const BattleHeroInfo& hero, std::string_view side) {
        places.push_back({hero, side, UnitLoader::Add(hero, side)->Character()});
    };
    load(param.playerHero, "Player");
    for (const BattleHeroInfo& ally : param.supportHeroes) load(ally, "Player");
    for (const BattleHeroInfo& enemy : param.enemyHeroes) load(enemy, "Enemy");
    return TestedHero();
}

void TestHeroUnits::BeginFight() {
    // Deaths are only noticed from here on, so Load has to come first. Call this once for each
    // battle, since a second call would add the handlers and routines again.
    for (const Place& place : places)
        if (place.unit) Equip(place);
    AbilityManager::Instance().Run(TakeAwayTheFallen());
    if (setupState && setupState->leavesFallenAllies) AbilityManager::Instance().Run(KeepSomebodyFallen());
}

bool TestHeroUnits::HaveSynergies() { return isEnableRaceClass; }
Ref<BaseCharacter> TestHeroUnits::TestedHero() { return places.empty() ? nullptr : places.front().unit; }

}  // namespace talvenor
