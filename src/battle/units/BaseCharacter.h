#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/units/AttackTimeInstance.h"
#include "battle/units/CCharacter.h"
#include "battle/units/CharacterAttribute.h"
#include "battle/values/BasicAttackData.h"
#include "battle/values/Hit.h"
#include "battle/values/ResultDamaged.h"
#include "engine/time/Routine.h"
#include "engine/values/List.h"
#include "model/heroes/EClass.h"
#include "model/heroes/EGender.h"
#include "model/heroes/ERace.h"

namespace talvenor {

class BaseController;
class CharacterData;
class GameManager;
struct BattleHeroInfo;
struct HeroGearInfo;
class ProfileDummyHero;
class RuneBehaviour;

ENUM(CharacterType, int, Character, Ghost, Summon, Illusions, Boss)
ENUM(WeaponRange, int, Melee, Ranger)

/// The hero unit: the battle unit with what a hero brings from outside the battle, such as its progress, its
/// gear and its races.
///
/// The code of the class is in BaseCharacter.cpp (identity), BaseCharacterAttributes.cpp (set-up),
/// BaseCharacterLife.cpp (the step, healing, death), BaseCharacterDamage.cpp (what a hit does) and
/// BaseCharacterFury.cpp.
class BaseCharacter : public CCharacter {
public:
    BaseCharacter();
    ~BaseCharacter() override;
    using CCharacter::CastTo;
    void CastTo(BaseCharacter*& unit) final { unit = this; }

    // --- What it brings into the battle
    int level = 1, tier = 0, division = 0;
    int levelStrengthen = 0;
    int levelSignature = -1;  // -1: none
    int levelTree = 0;
    int skinId = 0;
    List<std::shared_ptr<HeroGearInfo>> listGearEquipped = kEmpty;  // gear and artifacts
    std::string InstanceId;
    void SetBattleHeroInfo(const BattleHeroInfo& hero);
    BattleHeroInfo ToBattleHeroInfo() const;
    bool IsMysteryBoss = false;
    Ref<talvenor::GameManager> GameManager;

    // --- Identity
    std::shared_ptr<CharacterData> Data;
    std::string Name;
    int Id() const override;
    void SetId(int id) override { configId_ = id; }
    virtual ERace Races() const { return races_; }
    virtual EClass Classes() const { return classes_; }
    EGender Gender = EGender::ThirdGender;
    CharacterType Type_ = CharacterType::Character;
    bool IsRace(ERace flags) const;  // true if it has all these races
    bool IsClass(EClass flags) const;
    bool IsEnemy(const Ref<CCharacter>& other) const { return other && other->IdTeam() != IdTeam(); }
    bool IsPlayerUnit() const;
    WeaponRange weaponRange() const;

    int PosX = -1, PosY = -1;
    Vector2Int GridPoint() const override { return {PosX, PosY}; }
    void SetGridPoint(Vector2Int cell) override {
        PosX = cell.x, PosY = cell.y;
        changeCounter.Raise();
    }
    Vector2Int nextMovePos{-1, -1};

    // --- Its other parts
    /// Returns the unit's controller. Adds one to the object if it has none.
    BaseController& Controller();
    Ref<talvenor::ProfileDummyHero> profileDummy();
    Ref<talvenor::SkillController> SkillController_();

    // --- Set-up (BaseCharacterAttributes.cpp)
    /// Builds every attribute from the record and the progress above. Drops all changes of stats, and the
    /// handlers of most events.
    virtual void InitAttribute(const std::shared_ptr<CharacterData>& data);
    /// Does the part of InitAttribute that reads the record. Returns the extra attack speed of gear and the
    /// like, as a share of the unit's own.
    float InitCharacterAttribute(const std::shared_ptr<CharacterData>& data);
    virtual void InitOriginAttribute(const CharacterAttribute& attributes);
    void ResetExtraData();
    void AddModifier(const Ref<IModifySoftCCTimer>& modifier);
    void RemoveModifier(const Ref<IModifySoftCCTimer>& modifier);

    std::shared_ptr<CharacterAttribute> charAttr;

    // --- Skills
    bool IsAbilityReadyToCast();
    bool IsDoneAllSkill();
    bool IsHaveSkillCanUseOrInQueue() { return !IsDoneAllSkill(); }
    bool IsPerformming();
    bool IsCanMoveOnPerforming = false;

    // --- Normal attacks
    bool IsAttacking = false;
    bool AttackCantDodge = false;
    float ChanceIgnoreCriticalDamaged = 0;
    BasicAttack CurrentAttack;  // the attack that it makes, or made last
    AttackTimeInstance CurrentAttackTime;
    /// Returns true if the victim is marked for this attacker, or for all. Then it can neither dodge nor
    /// block the attacker's hits, and being immortal doesn't save it. The attacker may be null.
    static bool CantDodgeSkill(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim);

    // --- Life (BaseCharacterLife.cpp)
    bool IsBattleDecided() const;
    void DoUpdate(float deltaTime);
    void DoRecoveryHp(float deltaTime);
    /// Sets the HP to this share of the maximum. It doesn't count as healing.
    void BeginWithHealth(float share = 1);
    void OnHpChanged(int previous, int current) override;
    int PreprocessHP(float amount) override;
    void JustReceiveHP(float amount) override;
    virtual void ImDead();
    void ImResurrected() { SetIsDied(false); }
    bool IsVictory = false, IsMoving = false;
    int totalDealDamage = 0, totalTakeDamage = 0, totalHeal = 0;
    /// Adds to one of these totals of the unit, and of its maker if it has one.
    void Count(int BaseCharacter::*total, int64_t amount);
    Ref<BaseCharacter> Maker;

    // --- Damage (BaseCharacterDamage.cpp)
    ResultDamaged TakedBasicAttack_(const BasicAttackData& attack);
    ResultDamaged OnTakeNormalAttackDamage(const Hit& hit);
    ResultDamaged OnTakeSkillDamage(const Hit& hit);
    ResultDamaged OnTakeDamage(const Hit& hit);  // what lowers attacks or skills doesn't lower it
    ResultDamaged OnTakeDamageOverTime(const Hit& hit, bool isBurn);
    /// Takes damage that answers other damage. Nothing answers it, or units could answer each other for ever.
    ResultDamaged OnTakeDamagedIgnoreNotify(const Hit& hit);
    ResultDamaged OnTakeDamageLeoricSignatureCurse(Hit hit);
    ResultDamaged TakeKeppyDamaged(const Hit& hit);

    virtual int PreProcessTakeDamage(float amount, DamageType type, bool critical,
                                     const Ref<BaseCharacter>& attacker);
    int CalculateThroughResistance(float amount, DamageType type, IgnoreResistant ignore) const;
    virtual int CalculateHpRest(const Ref<BaseCharacter>& attacker, int damage);
    int GetAbsorbDamaged(float amount);
    void LocalShake();  // the model trembles under a hit
    Ref<SceneObject> characterModel();
    float PercentDecreaseDamageFromSkill = 0;  // a share: 0.25 is 25%

    using ReduceDamage = int(float amount, DamageType, bool critical, const Ref<BaseCharacter>& attacker,
                             const Ref<BaseCharacter>& victim);
    Event<ReduceDamage> OnCharacterReceiveDamage, OnCharacterReceiveDamageAfter;  // results are subtracted
    Event<ReduceDamage> OnRecalculateDamaged;                                     // results are added

    // --- Fury (BaseCharacterFury.cpp)
    /// Add the fury for damage that the unit takes, and for a hit on another unit.
    int CalculateManaReceive(float preMitigated);
    int OnManaReceiveWhenNormalAttackCompleted(bool isLastHit, float percentFury);

    void ClearAllCallback() override;
    void OnDestroyed() override;
    std::vector<std::shared_ptr<RuneBehaviour>> listRunesActive;

    // --- Events
    using Hero = const Ref<BaseCharacter>&;
    Event<void(Hero, int previous, int current)> OnCurrentHPChange;
    Event<void(int previous, int current)> OnCurrentManaChanged;
    Event<void(Hero)> OnInitCharacter, OnDead;
    Event<void()> OnForceIdle, OnStartIdle, OnEndMove, OnEndStun, OnEndAttack, OnVictory;
    Event<void(float)> OnStartMove, OnStartStun;
    Event<void(int animation, const Ref<SceneObject>& target)> OnStartAttack;

    Event<void(Hero attacker, Hero victim, BasicAttackData&)> OnNormalAttackWhenDo, OnNormalAttackWhenHit,
        OnTakeNormalAttackData, NotifyDodge;
    Event<bool(Hero attacker, Hero victim)> FDodgeNormalAttack;
    Event<void(Hero attacker, Hero victim, BasicAttackData&, const ResultDamaged&)> OnNormalAttackHitted;
    Event<void(Hero attacker, const ResultDamaged&)> DamageDealOnViaNormalAttack;
    Event<void(Hero attacker, Hero victim)> OnCreatedNormalAttackData;

protected:
    ERace races_ = ERace::Dragon;
    EClass classes_ = EClass::None;
    float recoverTimer = 0;

private:
    /// Takes a hit through all its stages. `amount` is what the protection against its kind has left of it,
    /// and `traits` is a set of HitTrait.
    ResultDamaged Take(const Hit& hit, float amount, int traits);
    float LowerSkillDamage(float amount) const;

    int configId_ = 1;
    Ref<BaseController> controller_;
    Ref<talvenor::ProfileDummyHero> profileDummy_;
    RoutineHandle shake_;
    Routine Shake(Ref<SceneObject> model);
};

}  // namespace talvenor
