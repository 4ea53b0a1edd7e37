#include "battle/presentation/VFXDeathSystem.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "foundation/EnumExtension.h"

namespace talvenor {

VFXDeathSystem::VFXDeathSystem() {
    const struct {
        ERace races;
        const char* effect;
    } deaths[] = {{ERace::Undead | ERace::Demon, "DeathShadowBurst"},
                  {ERace::God | ERace::Dragon, "DeathHolyBurst"},
                  {ERace::Elf | ERace::Element, "DeathMagicBurst"},
                  {ERace::Naga, "DeathWaterBurst"},
                  {ERace::Goblin | ERace::Orc | ERace::Troll | ERace::Ogre, "DeathPoisonBurst"},
                  {ERace::All, "DeathStoneBurst"}};
    for (const auto& [races, effect] : deaths) {
        VFXSettings& look = _Vfxs.emplace_back(races)._VFX;
        look.VfxName = effect;
        look.Duration = 1;
    }
}

void VFXDeathSystem::OnCreated() {
    Messages::Listen<&VFXDeathSystem::ClearAll>(MessageType::OnPreparePhase, MessageType::OnResetGame, this);
    Messages::Listen<&VFXDeathSystem::Death>(MessageType::OnHeroDied, this);
}

void VFXDeathSystem::Death(const Ref<SceneObject>& unit) {
    if (const auto* character = unit ? unit->Get<BaseCharacter>() : nullptr) Show(*character);
}

void VFXDeathSystem::Show(const BaseCharacter& unit) {
    const auto death = std::ranges::find_if(
        _Vfxs, [&](const VFXDeath& entry) { return EnumExtension::IsSet(unit.Races(), entry._Classes); });
    if (death != _Vfxs.end()) death->_VFX.SpawnAt(unit.Position());
}

void VFXDeathSystem::ClearAll() {
    for (VFXDeath& death : _Vfxs) death._VFX.RemoveAll();
}

}  // namespace talvenor
