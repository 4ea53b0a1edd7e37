#include "items/runes/RuneBehaviour.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/UnitValues.h"
#include "engine/core/Pooled.h"
#include "engine/math/Numbers.h"
#include "items/runes/Deal_Damage_Percent.h"
#include "items/runes/ItemRuneData.h"

namespace talvenor {

void RuneBehaviour::Change(Stat stat, float percent, float flat) {
    constexpr float kWholeBattle = 99;  // seconds
    Target->Give(stat, MakePooled<SoftCCValueTimer>(kWholeBattle, percent, flat), Target);
}

void RuneBehaviour::Recover(float percent) {
    CharacterAttribute& stats = *Target->charAttr;
    const float hp = percent / 100 * static_cast<float>(stats.baseAttr.maxHP);
    const int healed = std::min(SaturatedSum(stats.currentHP, RoundHalfEven(hp)), Target->MaxHP());
    stats.currentHP = std::max(stats.currentHP, healed);
}

namespace {

int Elapsed(int timeBattleRemaining) { return GameManager::instance->timeBattle - timeBattleRemaining; }

/// Raises a stat for the whole battle, by a fixed amount or by a percentage.
class StatRaise : public RuneBehaviour {
public:
    enum Kind { kFlat, kPercent };
    StatRaise(Stat stat, Kind kind) : stat_(stat), kind_(kind) {}
    void OnInit() override { kind_ == kPercent ? Change(stat_, value, 0) : Change(stat_, 0, value); }

private:
    Stat stat_;
    Kind kind_;
};

/// Changes its hero once, before the fight.
class HeroChange : public RuneBehaviour {
public:
    using Act = void (*)(BaseCharacter& hero, float value);
    explicit HeroChange(Act act) : act_(act) {}
    void OnInit() override { act_(*Target, value); }

private:
    Act act_;
};

void CritDamage(BaseCharacter& hero, float value) {
    hero.SetPercentExtraCriticalDamage(hero.PercentExtraCriticalDamage() + value);
}
void FuryAtStart(BaseCharacter& hero, float value) {
    hero.charAttr->SetMana(hero.charAttr->currentMana + RoundHalfEven(value));
}
void MoreFury(BaseCharacter& hero, float value) {
    hero.SetPercentManaRecover(hero.PercentManaRecover() + value);
}
void RaceAdvantage(BaseCharacter& hero, float value) {
    hero.RaceCounterFactor += static_cast<float>(RoundHalfEven(value)) / 100;
}
void MoreHp(BaseCharacter& hero, float value) {
    CharacterAttribute& stats = *hero.charAttr;
    const int more = TruncToInt(value / 100 * static_cast<float>(stats.baseAttr.maxHP));
    stats.baseAttr.maxHP = SaturatedSum(stats.baseAttr.maxHP, more);
    stats.currentHP = SaturatedSum(stats.currentHP, more);
}

class HealAtStart : public RuneBehaviour {
public:
    void OnBattlePhase() override { Recover(value); }
};

class HealAtEnd : public RuneBehaviour {
public:
    void OnEndBattle() override { Recover(value); }
};

class HealPerSecond : public RuneBehaviour {
public:
    void OnUpdate(float deltaTime, int timeBattleRemaining) override {
        RuneBehaviour::OnUpdate(deltaTime, timeBattleRemaining);
        if (timeUpdate < 1) return;
        timeUpdate = 0;
        Recover(value);
    }
};

class HealOnKill : public RuneBehaviour {
public:
    void OnInit() override { Target->OnKill.Add<&HealOnKill::OnKill>(this); }
    void OnEndBattle() override {
        if (Target) Target->OnKill.Remove<&HealOnKill::OnKill>(this);
    }
    void OnDestroy() override { OnEndBattle(); }

private:
    void OnKill(const Ref<ICharacter>&, const Ref<ICharacter>& victim) {
        if (!victim || !victim->IsDied()) return;
        const float hp = value * static_cast<float>(Target->charAttr->baseAttr.maxHP) / 100;
        Target->ReceiveHp(Target, static_cast<float>(RoundHalfEven(hp)), 0);
    }
};

/// Heals each hero once, the first time that he is the weakest after `duration` seconds.
class HealWeakest : public RuneBehaviour {
public:
    void OnUpdateWeaknessHPTarget(float deltaTime, int timeBattleRemaining) override {
        RuneBehaviour::OnUpdateWeaknessHPTarget(deltaTime, timeBattleRemaining);
        if (active_ || duration > static_cast<float>(Elapsed(timeBattleRemaining))) return;
        active_ = true;
        Recover(value);
    }

private:
    bool active_ = false;
};

/// Makes attacks faster at the start of a battle. A second, negative change ends that, so a hero that resists
/// debuffs may stay fast.
class FastStart : public RuneBehaviour {
public:
    void OnBattlePhase() override {
        Change(Stat::AttackSpeed, value, 0);
        isFast_ = true;
    }
    void OnUpdate(float deltaTime, int timeBattleRemaining) override {
        RuneBehaviour::OnUpdate(deltaTime, timeBattleRemaining);
        if (!isFast_ || duration > static_cast<float>(Elapsed(timeBattleRemaining))) return;
        isFast_ = false;
        Change(Stat::AttackSpeed, -value, 0);
    }

private:
    bool isFast_ = false;
};

}  // namespace

std::shared_ptr<RuneBehaviour> RuneBehaviour::Create(Rune::RuneAttributeKey key) {
    using enum Rune::RuneAttributeKey;
    const auto raise = [](Stat stat, StatRaise::Kind kind) {
        return std::make_shared<StatRaise>(stat, kind);
    };
    const auto change = [](HeroChange::Act act) { return std::make_shared<HeroChange>(act); };
    switch (key) {
        case Crit_Damage_Percent:
            return change(CritDamage);
        case Crit_Rate_Percent:
            return raise(Stat::CriticalRate, StatRaise::kFlat);
        case Deal_Damage_Percent:
            return std::make_shared<talvenor::Deal_Damage_Percent>();
        case Decrease_Damage_Received:
            return raise(Stat::DamageReduction, StatRaise::kFlat);
        case Defense_Percent:
            return raise(Stat::Defense, StatRaise::kPercent);
        case Evasion_Percent:
            return raise(Stat::Evasion, StatRaise::kFlat);
        case Life_Leech_Percent:
            return raise(Stat::LifeLeech, StatRaise::kFlat);
        case Mana_Recovery_At_Start_Battle:
            return change(FuryAtStart);
        case Mana_Recovery_Injured:
            return change(MoreFury);
        case Race_Damage_Advantage_Percent:
            return change(RaceAdvantage);
        case Recovery_Percent_HP_At_Start_Battle:
            return std::make_shared<HealAtStart>();
        case Recovery_Percent_HP_Per_Second:
            return std::make_shared<HealPerSecond>();
        case Recovery_Percent_HP_End_Battle:
            return std::make_shared<HealAtEnd>();
        case Recovery_Percent_HP_On_Slain_Enemy:
            return std::make_shared<HealOnKill>();
        case Recovery_Percent_HP_Weakest_Target:
            return std::make_shared<HealWeakest>();
        case Attack_Speed_Percent:
            return raise(Stat::AttackSpeed, StatRaise::kPercent);
        case Time_Buff_Attack_Speed:
            return std::make_shared<FastStart>();
        case Raise_Max_HP:
            return change(MoreHp);
        case Holder_Value:
            return std::make_shared<RuneBehaviour>();
    }
    return std::make_shared<RuneBehaviour>();
}

}  // namespace talvenor
