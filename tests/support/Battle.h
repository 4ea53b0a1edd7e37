#pragma once

#include <initializer_list>
#include <memory>
#include <string>

#include "battle/GameManager.h"
#include "battle/skills/Action.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/BasicAttackData.h"
#include "engine/core/Log.h"

namespace talvenor {

/// A hero as a test puts it on the board.
struct Hero {
    explicit Hero(std::string name) : name(std::move(name)) {}
    Hero& At(int column, int row) { return cell = {column, row}, *this; }
    Hero& Level(int value) { return level = value, *this; }
    Hero& Fury(float value) { return fury = value, *this; }
    /// Makes the hero stand still without fighting, though his passive skills go on. He is rooted for that,
    /// so he also counts as a unit that can't move.
    Hero& Idle() { return isIdle = true, *this; }

    Hero& Health(int value) { return health = value, *this; }
    Hero& Signature(int value) { return signatureLevel = value, *this; }

    std::string name;
    int bossId = 0;  // in place of a name
    Vector2Int cell{-1, -1};
    int level = 1;
    int signatureLevel = -1;
    int health = 0;  // 0: its own
    float fury = 0;
    bool isIdle = false;
};
/// Returns a sturdy hero that does nothing at all.
inline Hero Dummy() { return Hero("Bram").Idle(); }
/// Returns a dummy with a million HP.
inline Hero Rock() { return Dummy().Level(130).Health(1000000); }
/// Returns a boss, by its id in the table of bosses: 35 is the world boss.
inline Hero Boss(int id) {
    Hero boss("");
    boss.bossId = id;
    return boss;
}

/// Returns the HP that a unit lacks.
inline float Lost(const Ref<BaseCharacter>& unit) {
    return static_cast<float>(unit->MaxHP()) - unit->CurrentHp();
}
inline void SetHp(const Ref<BaseCharacter>& unit, float share) {
    unit->SetCurrentHp(share * static_cast<float>(unit->MaxHP()));
}

/// Returns how much damage the unit's shields still take.
float ShieldOf(const Ref<BaseCharacter>& unit);

/// `SetOut` starts a normal attack; `Strike` also lets it hit.
BasicAttack SetOut(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim);
void Strike(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim);

/// Kills a unit by pure damage that nobody has dealt.
void Kill(const Ref<BaseCharacter>& unit);

/// An action that only counts how often it is used. All objects of this class share the count.
class Tally : public KSkill::Action {
public:
    static inline int count = 0;
    void Act(KSkill::Caster, const Characters&, const Visitors&) override { ++count; }
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

/// Writes an asset, as designers do, and returns its path.
std::string WriteAsset(std::string_view json);
template <class T>
Ref<T> Written(std::string_view json) {
    return Assets::Load<T>(WriteAsset(json));
}

/// A battle with the real tables, but without a display. It only goes on during Run.
class Battle {
public:
    using Unit = Ref<BaseCharacter>;

    Battle(std::initializer_list<Hero> mine, std::initializer_list<Hero> enemies, uint64_t seed = 7);
    ~Battle();

    void Run(float seconds);
    const Unit& Mine(size_t i = 0) const { return mine_[i]; }
    const Unit& Enemy(size_t i = 0) const { return enemies_[i]; }
    GameManager& Game() const { return *GameManager::instance; }

    /// Makes an action that lives as long as this battle.
    template <class T>
    T& Make() {
        auto made = std::make_unique<T>();
        T& action = *made;
        actions_.push_back(std::move(made));
        return action;
    }
    /// Lets the first hero use an action on the first enemy.
    void Act(KSkill::Action& action) const { action.Act(Mine(), {Enemy()}, {}); }

    /// Returns a checksum of the units' HP, fury and places during the battle.
    uint64_t Trace() const { return trace_; }
    std::string errors;  // as they were logged

private:
    Unit Place(const Hero& hero, int slot, const char* side);
    Unit PlaceBoss(int id, int slot, const char* side);

    std::vector<Unit> mine_, enemies_;
    std::vector<std::unique_ptr<KSkill::Action>> actions_;
    uint64_t trace_ = 0;
    LogWatcher log_;
};

}  // namespace talvenor
