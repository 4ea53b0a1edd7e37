#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/actions/Burns.h"
#include "battle/actions/ChangeMaterials.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

class BaseProjectile;

/// Turk's second skill. At its highest level, he also uses it when the battle begins. If he can do so at
/// once, that use starts another ability, AbilitySub3.
class TurkAbility1 : public ActiveSkill {
public:
    std::string AbilitySub3 = "TurkAbility1SubLevel3";

    void InitDataSkill(DataSkill& data, int level) override;
    void Init() override;

private:
    bool isFirst_ = false;  // whether the use at the beginning is still to be requested
    Ref<BaseAbility> origin_;
};

/// Puts casks of poison on the cells behind Turk. An enemy that steps on a cask is stunned and poisoned, and
/// the cask is used up.
class TurkAbility1Sub : public HeroAbility {
public:
    int Amount = 2;
    PoisonCaskBurnd Poision;
    float StunTime = 1;
    std::shared_ptr<VFXSettings> PoisionBoxVFx;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(PoisionBoxVFx); }

private:
    struct PoisionBox {
        Vector2Int Grid;
        Ref<SceneObject> VFX;
    };
    Vector2Int FindBack() const;
    void Trapped(const Ref<ICharacter>& victim);
    PooledList<PoisionBox> poisions_;
};

/// Lets Turk sneak away, if possible to a corner of the board, and then shoot at the farthest enemies. Hits
/// give him no fury meanwhile.
class TurkUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    enum class TurkStateUtimate { None, Moving, Attack, Completed };

    float TimeInvisible = 3;
    float TimeIncreaseAttackRange = 6;
    bool IsThroughPass = false;  // his shots then fly on through their victims
    std::shared_ptr<VFXSettings> EffectAppear;
    Ref<KSkill::ChangeMaterials> Change;  // how he looks on his way
    std::string newProjectileName;
    SoftCCValueTimer AttackSpeed_;

    Event<void(TurkStateUtimate)> OnStateChanged;

    AbilityTag A_Tag() const override { return AbilityTag::TurkUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController&) override { End(); }

private:
    void ChangeTo(TurkStateUtimate state);
    Vector2Int FindEdgeBoard() const;
    bool WalkAway();
    void Reveal();
    void Setup();
    void UnSet();
    void End();
    void ModifyProjectile(BaseProjectile& projectile);
    int DontReceiveMana(int) { return 0; }

    TurkStateUtimate state_ = TurkStateUtimate::None;
    float time_ = 0;  // seconds in the current state
    CCToken invisible_;
    std::string oldProjectileName_;
    bool isAway_ = false;
    std::vector<Vector2Int> path_;
    UnitHook<&CCharacter::PrevExecuteManaChange, &TurkUltimateAbility::DontReceiveMana> withoutFuryGain_;
};

}  // namespace talvenor
