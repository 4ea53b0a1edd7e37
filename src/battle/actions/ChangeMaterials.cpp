#include "battle/actions/ChangeMaterials.h"

#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BossCharacter.h"
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

static ChessPrefabTransformInformation* ModelOf(const Ref<ICharacter>& unit) {
    return unit ? unit->Owner().GetInChildren<ChessPrefabTransformInformation>(true) : nullptr;
}

void FillColorModel::Change(Unit unit, const std::shared_ptr<Material>& material) {
    if (auto* model = ModelOf(unit); model && material) model->CHangeMaterial(material, false);
}
void FillColorModel::ChangeDiff(Unit unit, const std::shared_ptr<Material>& material) {
    if (auto* model = ModelOf(unit); model && material) model->CHangeMaterial(material, true);
}
void FillColorModel::Remove(Unit unit, const std::shared_ptr<Material>& material) {
    if (auto* model = ModelOf(unit); model && material) model->RemoveMaterial(*material);
}

namespace KSkill {

void ChangeMaterials::Act(Caster, const Characters& targets, const Visitors&) {
    currentOverTime = 0;
    IsCompleted = false;
    for (const Ref<ICharacter>& target : targets) {
        if (!target || !IsMeant(target)) continue;
        FillColorModel::Change(target, materialToChange);
        beChanged.push_back(target);
    }
}
void ChangeMaterials::DoUpdate(Caster, const Characters&, float deltaTime, const Visitors&) {
    if (IsCompleted) return;
    currentOverTime += deltaTime;
    if (currentOverTime < TimeExists) return;
    Completed();
    Reset();
}
void ChangeMaterials::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        FillColorModel::Remove(target, materialToChange);
        std::erase(beChanged, target);
    }
}
void ChangeMaterials::Reset() {
    currentOverTime = 0;
    for (const Ref<ICharacter>& unit : beChanged) FillColorModel::Remove(unit, materialToChange);
    beChanged.clear();
}

bool StasisMaterials::IsMeant(const Ref<ICharacter>& unit) const { return !unit.As<BossCharacter>(); }

}  // namespace KSkill

using namespace KSkill;
DESCRIBE(ChangeMaterials, Member<&Self::TimeExists>(), Member<&Self::materialToChange>());
DESCRIBE(StasisMaterials, Extends<ChangeMaterials>());

}  // namespace talvenor
