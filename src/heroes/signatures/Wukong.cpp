/*
 * Gives Wukong and his illusions a limited number of shields and, at the highest level, lets the
 * illusions repeat his ultimate. Each shielded unit has a record with its remaining count and its
 * icons; a damage hook spends the shields and a death hook clears the record. Illusions are
 * registered when his first ability reports them. When he uses his ultimate, each living illusion
 * has its fury filled, and a temporary clone is made that dies when its own ultimate is completed.
 */
#include "heroes/abilities/Wukong.h"

#include <algorithm>
#include <string>

#include "battle/GameManager.h"
#include "battle/actions/ChangeMaterials.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/skills/CBehaviour.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/FlowInitSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/PointFinders.h"
#include "battle/units/AIController.h"
#include "battle/units/SpawnedUnits.h"
#include "battle/values/UnitHook.h"
#include "engine/draw/Material.h"
#include "engine/math/Numbers.h"
#include "engine/scene/Templates.h"
#include "heroes/abilities/WukongShieldComp.h"
#include "heroes/signatures/BaseSignature.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

/// Wukong and his illusions have shields, each of which blocks a heavy blow. At the highest level, the
/// illusions join in his ultimate, and so does a clone that is only made for it.
class WukongSign0 : public BaseSignature {
public:
    std::string wukongShieldCompGO;    // the template of the row of shield icons over a unit
    float percentHPTriggerShield = 0;  // how heavy a blow has to be, in percent of the maximum HP
    // If passiveWukongShieldCount is 0, an illusion starts with as many shields as Wukong has
    // left.
    int realWukongShieldCount = 0, passiveWukongShieldCount = 0;
    std::shared_ptr<VFXSettings> wukongShieldVFXSettings;
    bool isSign30 = false;
    float percentWukongCloneAttribute = 0;
    // The first factor applies at ultimate level 1, the second at every other level.
    float factorCloneUltVsOriginLv1 = 0, factorCloneUltVsOriginLv2 = 0;  // the clones' damage, a share of his
    float knockUpDurationWukongCloneUlt = 0;
    std::shared_ptr<Material> wukongCloneMaterial;

    void Initialize(AbilityController&) override { AddShields(Owner_, realWukongShieldCount); }
    void Exit(AbilityController& controller) override;
    void OnEndBattle() override;
    void TurnOffVFX() override { TurnOff(wukongShieldVFXSettings); }

protected:
    // Illusions and clones count as his too, because BeforeAbility has to adjust the ultimates
    // that they use.
    bool IsMine(Unit unit) const override {
        return unit == Owner_ || withoutFuryGain_.Contains(unit) ||
               std::ranges::find(clones_, unit) != clones_.end();
    }
    void BeforeAbility(AbilityController& use, BaseAbility& ability) override;
    void SkillUsed(Skill& skill) override {
        if (isSign30 && IsUltimate(skill)) TriggerIllusionUltimates();
    }

private:
    using Hero = const Ref<BaseCharacter>&;
    struct Shields {
        Ref<BaseCharacter> unit;
        int count;
        Ref<WukongShieldComp> row;
    };
    void AddShields(Hero unit, int count);
    int Absorb(float damage, DamageType, bool, Hero, Hero victim);
    void RemoveShields(Unit unit);

    void SetUpIllusion(Hero wukong, Hero old);
    void TriggerIllusionUltimates();
    void MakeClone();
    void TriggerUltimate(Hero unit);
    // Ends the clone once its ultimate is completed. Its death then leads to Leave, which takes it
    // off the board.
    void Whirled(Unit clone, const std::shared_ptr<Skill>&) {
        if (const Ref<BaseCharacter> unit = clone.As<BaseCharacter>()) unit->ImDead();
    }
    // The clone must be a BaseCharacter whose controller is an AIController, because the cast
    // takes this for granted.
    void Leave(Unit clone) {
        GameManager::instance->heroesManager->RemoveHeroUnit(
            &static_cast<AIController&>(clone.As<BaseCharacter>()->Controller()));
    }
    int NoFury(int) { return 0; }

    PooledList<Shields> shields_;
    UnitHook<&BaseCharacter::OnCharacterReceiveDamageAfter, &WukongSign0::Absorb> guarded_;
    UnitHook<&CCharacter::OnRealDead, &WukongSign0::RemoveShields> deathHooks_;
    // This hook also serves as the list of illusions, which IsMine and TriggerIllusionUltimates
    // read. Clones are not in it.
    UnitHook<&CCharacter::PrevExecuteManaChange, &WukongSign0::NoFury>
        withoutFuryGain_;  // his illusions gain no fury
    PooledList<Ref<BaseCharacter>> clones_;
};

// --- Shields

void WukongSign0::AddShields(Hero unit, int count) {
    // Stays null in headless runs or without a template. The shields work all the same, so every
    // use of a row has to check for null.
    Ref<WukongShieldComp> row;
    if (!wukongShieldCompGO.empty() && !PlatformUtils::IsHeadless())
        if (const Ref<SceneObject> original = Resources::Load<SceneObject>(wukongShieldCompGO))
            row = SceneObject::Copy(original)->GetInChildren<WukongShieldComp>(true);
    if (row) row->LoadData(unit, count);
    shields_.push_back({unit, count, row});
    guarded_.AddOnce(this, unit);
    deathHooks_.AddOnce(this, unit);
    if (count > 0) SpawnOn(wukongShieldVFXSettings, unit, true);
}

// Returns how much of the blow is blocked, with 0 for nothing. At 20 percent and 2000 maximum HP
// the limit is 400: a blow of 399 passes and costs no shield, while one of 400 uses up a shield
// and is blocked in full.
int WukongSign0::Absorb(float damage, DamageType, bool, Hero, Hero victim) {
    if (damage < percentHPTriggerShield * static_cast<float>(victim->MaxHP()) / 100) return 0;
    const auto mine = std::ranges::find(shields_, victim, &Shields::unit);
    if (mine == shields_.end() || mine->count <= 0) return 0;
    --mine->count;
    if (mine->row) mine->row->RemoveAShield();
    if (mine->count == 0 && wukongShieldVFXSettings)
        wukongShieldVFXSettings->RemoveFrom(victim->GetTransform());
    // A half goes to the even neighbour: 400.5 becomes 400, and 401.5 becomes 402.
    return RoundHalfEven(damage);
}

void WukongSign0::RemoveShields(Unit unit) {
    const Ref<ICharacter> fallen = unit;
    guarded_.Remove(this, fallen);
    deathHooks_.Remove(this, fallen);
    if (wukongShieldVFXSettings) wukongShieldVFXSettings->RemoveFrom(fallen->GetTransform());
    std::erase_if(shields_, [&](const Shields& each) {
        if (each.unit != fallen) return false;
        // The row is a component within the copied template, so the whole copy is destroyed
        // through its root.
        if (each.row) Destroy(each.row->Owner().Root());
        return true;
    });
}

// --- The illusions

void WukongSign0::BeforeAbility(AbilityController& use, BaseAbility& ability) {
    if (auto* step = dynamic_cast<WukongAbility1*>(&ability)) {
        Follow<&WukongSign0::SetUpIllusion>(step->OnCreateNewWukong, this);
    }
    auto* staff = dynamic_cast<WukongUltimateAbility*>(&ability);
    // Wukong's own ultimate keeps its values. Only those of his illusions and clones are changed
    // below.
    if (!staff || !isSign30 || use.owner == Owner_) return;
    staff->isStayAtOnePlace = true;
    staff->signatureDamagedFactor =
        UltimateLevel() == 1 ? factorCloneUltVsOriginLv1 : factorCloneUltVsOriginLv2;
    staff->KnockUpTime = knockUpDurationWukongCloneUlt;
}

void WukongSign0::SetUpIllusion(Hero wukong, Hero old) {
    withoutFuryGain_.Add(this, old);
    const auto mine = std::ranges::find(shields_, wukong, &Shields::unit);
    // The count is read out before AddShields, which appends to shields_ and can make the iterator
    // invalid. With 2 shields left and a passive count of 0 the illusion gets 2; with a passive
    // count of 1 it gets 1.
    const int left = mine == shields_.end() ? 0 : mine->count;
    AddShields(old, passiveWukongShieldCount > 0 ? passiveWukongShieldCount : left);
}

void WukongSign0::TriggerIllusionUltimates() {
    const auto others = withoutFuryGain_.Units();
    // Dead illusions are skipped. The clone is not part of this loop, because MakeClone triggers
    // it itself.
    for (const Ref<CCharacter>& each : others)
        if (const Ref<BaseCharacter> old = each.As<BaseCharacter>(); old && old->IsAlive())
            TriggerUltimate(old);
    MakeClone();
}

// Starts the ultimate indirectly, by filling the unit's fury. This comes last, after the skill
// exists, is barred from moving the unit, and crowd control is gone.
void WukongSign0::TriggerUltimate(Hero unit) {
    if (!unit->skillController) FlowInitSkill::InitUltimateSkill(unit, unit->level);
    // Checked again, because a unit may still have no skill controller after the setup.
    if (!unit->skillController) return;
    if (const auto whirl = std::dynamic_pointer_cast<ActiveSkill>(unit->skillController->FindUltimateSkill()))
        whirl->Performing()->IsCanMoveWhenPerform = false;
    unit->RemoveCC();
    unit->SetFury(static_cast<float>(unit->MaxFury()));
}

void WukongSign0::MakeClone() {
    KSkill::TheMostEnemies crowd;
    crowd.Range = 7;
    crowd.RangeAffect = 1;
    crowd.ExceptOwnCell = true;
    const Vector2Int cell = BoardGeometryHexagon::KGridFromPoint(crowd.Func(Owner_, nullptr));
    const Ref<BaseCharacter> clone = SpawnedUnits::Make(
        Owner_, cell,
        {.type = CharacterType::Illusions, .share = percentWukongCloneAttribute / 100, .hasClasses = false});
    if (!clone) return;
    clone->BeginWithHealth();
    FillColorModel::ChangeDiff(clone, wukongCloneMaterial);
    // Has to happen before the clone's ultimate starts, since IsMine recognises a clone only by
    // this list.
    clones_.push_back(clone);
    clone->OnRealDead.Add<&WukongSign0::Leave>(this);
    AddShields(clone, passiveWukongShieldCount);
    // TriggerUltimate would also set up the skill, but it is needed earlier here, so that Whirled
    // is attached before the ultimate can complete.
    FlowInitSkill::InitUltimateSkill(clone, clone->level);
    if (const auto whirl = clone->skillController ? clone->skillController->FindUltimateSkill() : nullptr)
        whirl->OnCompleted.Add<&WukongSign0::Whirled>(this);
    TriggerUltimate(clone);
}

// --- End of the battle

/// Removes the clones, because the statistics of the battle have no entry for them.
void WukongSign0::OnEndBattle() {
    // The list is emptied before the loop starts, so the loop runs over a separate list that
    // nothing else can change.
    for (const Ref<BaseCharacter>& clone : std::exchange(clones_, {}))
        if (clone) Leave(clone);
}

void WukongSign0::Exit(AbilityController& controller) {
    for (const Shields& each : std::exchange(shields_, {}))
        if (each.row) Destroy(each.row->Owner().Root());
    BaseSignature::Exit(controller);
}

DESCRIBE(WukongSign0,
         MEMBERS(wukongShieldCompGO, percentHPTriggerShield, realWukongShieldCount, passiveWukongShieldCount,
                 wukongShieldVFXSettings, isSign30, percentWukongCloneAttribute, factorCloneUltVsOriginLv1,
                 factorCloneUltVsOriginLv2, knockUpDurationWukongCloneUlt, wukongCloneMaterial));

}  // namespace talvenor
