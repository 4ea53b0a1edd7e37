#include "battle/presentation/Shaker.h"

#include <tuple>

#include "battle/presentation/MissingNames.h"
#include "battle/units/BaseCharacter.h"
#include "engine/describe/Describe.h"
#include "engine/draw/CameraShaker.h"
#include "engine/io/Preferences.h"
#include "engine/values/FindBy.h"
#include "foundation/PlayerCache.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

void DataShakeManger::Init() {
    IsDontDestroyOnLoad_ = false;  // it is destroyed with its scene
    MonoSingleton::Init();
}

void DataShakeManger::OnCreated() {
    MonoSingleton::OnCreated();
    for (const std::string& path : Assets::PathsBelow("Shakes"))
        if (Ref<DataShake> shake = Assets::Load<DataShake>(path)) AllValidShakers.push_back(shake);
    std::ranges::stable_sort(AllValidShakers, [](const Ref<DataShake>& a, const Ref<DataShake>& b) {
        return std::tie(a->Type, a->Magnitude, a->Roughness) < std::tie(b->Type, b->Magnitude, b->Roughness);
    });
}

bool DataShakeManger::CanShake() { return Preferences::GetInt(PlayerCache::SHAKE_OPTION, 1) == 1; }

Ref<DataShake> DataShakeManger::Find(std::string_view name) const {
    return FindBy(AllValidShakers, &DataShake::Name, name);
}
Ref<DataShake> DataShakeManger::FindShake(TypeShake type) const {
    return FindBy(AllValidShakers, &DataShake::Type, type);
}

void Shaker::Shake(std::string_view name) {
    if (name.empty() || PlatformUtils::IsHeadless() || !DataShakeManger::CanShake()) return;
    Ref<DataShake> data = DataShakeManger::Instance().Find(name);
    if (!data) return WarnOfMissing(name);
    Ref<CameraShaker> camera = CameraShaker::Current();
    if (!camera) return;
    camera->Start({.magnitude = data->Magnitude,
                   .roughness = data->Roughness,
                   .positionInfluence = data->PositionInfluence,
                   .rotationInfluence = data->RotationInfluence,
                   .magnitudeModifier = data->magnMod,
                   .roughnessModifier = data->roughMod,
                   .fadeIn = data->fadeInDuration,
                   .fadeOut = data->fadeOutDuration});
}

void Shaker::Shake(const Ref<BaseCharacter>& unit) {
    if (!PlatformUtils::IsHeadless() && DataShakeManger::Instance().IsModelShake) unit->LocalShake();
}

DESCRIBE(DataShake,
         MEMBERS(Type, Magnitude, Roughness, PositionInfluence, RotationInfluence, roughMod, magnMod,
                 fadeOutDuration, fadeInDuration));

}  // namespace talvenor
