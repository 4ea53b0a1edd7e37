#include "battle/actions/ChangeMaterials.h"

#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/replay/Recording.h"
#include "battle/replay/ReplayManager.h"
#include "battle/replay/ReplayPackets.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/AIController.h"
#include "battle/units/BossCharacter.h"
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

static ChessPrefabTransformInformation* ModelOf(const Ref<ICharacter>& unit) {
    return unit ? unit->Owner().GetInChildren<ChessPrefabTransformInformation>(true) : nullptr;
}

using MaterialRef = const std::shared_ptr<Material>&;

static void Record(const Ref<ICharacter>& unit, const Material& material, bool isRemoved) {
    if (!ReplayManager::IsRecording()) return;
    auto* controller = unit->Owner().Get<AIController>();
    if (!controller) return;
    ReplayMaterialChangePacket packet;
    packet.mat = material.name;
    packet.isRemove = isRemoved;
    ReplayManager::Instance()->snapshots()->Add(controller->replay.GetReplayId(), ReplayType::MAT_CHANGE,
                                                packet);
}

static void ChangeLook(FillColorModel::Unit unit, MaterialRef material, bool isForGood, bool isReplay) {
    auto* model = ModelOf(unit);
    if (!model || !material) return;
    model->CHangeMaterial(material, isForGood);
    if (isReplay) Record(unit, *material, false);
}
void FillColorModel::Change(Unit unit, MaterialRef material, bool isReplay) {
    ChangeLook(unit, material, false, isReplay);
}
void FillColorModel::ChangeDiff(Unit unit, MaterialRef material, bool isReplay) {
    ChangeLook(unit, material, true, isReplay);
}
void FillColorModel::Remove(Unit unit, MaterialRef material, bool isReplay) {
    auto* model = ModelOf(unit);
    if (!model || !material) return;
    // Recorded even without a display, because the recording may be watched with one.
    const bool isGone = model->RemoveMaterial(*material) || PlatformUtils::IsHeadless();
    if (isReplay && isGone) Record(unit, *material, true);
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

}  // namespace KSkill

using namespace KSkill;
DESCRIBE(ChangeMaterials, MEMBERS(TimeExists, materialToChange));

}  // namespace talvenor
