#include "battle/presentation/VFXDeathSystem.h"

#include <algorithm>

#include "battle/units/BaseCharacter.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "foundation/EnumExtension.h"
#include "foundation/MessageType.h"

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
    for (std::string_view name : {MessageType::OnPreparePhase, MessageType::OnResetGame})
        Messages::Listen<&VFXDeathSystem::ClearAll>(name, this);
    Messages::Listen<&VFXDeathSystem::Death>(MessageType::OnHeroDied, this);
}

void VFXDeathSystem::Death(const Message& message) {
    const auto& unit = message.Data<Ref<SceneObject>>();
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
