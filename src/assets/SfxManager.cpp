#include "assets/SfxManager.h"

#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/text/Format.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

// Sounds of single heroes are made one by one; until then all of a kind sound alike.
static Ref<AudioClip> Find(std::string_view name) {
    if (Ref<AudioClip> clip = AudioClip::Find(name)) return clip;
    for (const auto& [part, plain] :
         {std::pair{"Ultimate", "SFX_Skill"}, {"Attack", "SFX_Attack"}, {"Hit", "SFX_Hit"}})
        if (name.find(part) != name.npos) return AudioClip::Find(plain);
    return nullptr;
}

void SfxManager::Play3D(std::string_view name, int heroId, Vector3 position, float seconds) {
    if (PlatformUtils::IsHeadless() || name.empty()) return;
    const Ref<AudioClip> clip = Find(Format(name, heroId));
    if (!clip) return;
    Ref<SceneObject> object = SceneObject::Create("Sound");
    object->transform.SetPosition(position);
    AudioSource& source = object->Add<AudioSource>();
    source.clip = clip;
    source.Play();
    DestroyAfter(object, seconds > 0 ? seconds : 2);
}

void SfxManager::Play3DAttack(int heroId, Vector3 position, bool isCharacter, bool) {
    Play3D(isCharacter ? "SFX_Hero_{0}_Attack" : "SFX_Hero_{0}_Summon_Attack", heroId, position);
}
void SfxManager::Play3DBeHitted(int heroId, Vector3 position, bool isCharacter) {
    Play3D(isCharacter ? "SFX_Hero_{0}_Hit" : "SFX_Hero_{0}_Summon_Hit", heroId, position);
}
void SfxManager::Play3D_SKillBeHitted(std::string_view name, int heroId, Vector3 position) {
    Play3D(name, heroId, position);
}

}  // namespace talvenor
