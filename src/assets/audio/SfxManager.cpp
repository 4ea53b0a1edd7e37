#include "assets/audio/SfxManager.h"

#include "assets/audio/AudioManager.h"
#include "assets/audio/KBusAudio.h"
#include "battle/replay/ReplayPackets.h"
#include "engine/describe/MessagePack.h"
#include "engine/scene/Pool.h"
#include "engine/scene/Templates.h"
#include "engine/text/Format.h"
#include "engine/time/After.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

/// The buses, one for each kind of sound.
struct SfxManager::Buses {
    std::unique_ptr<KBusAudio> Attack = Load("Attack"), AttackHit = Load("AttackHit"), Skill = Load("Skill"),
                               SkillHit = Load("SkillHit"), SkillFlying = Load("SkillFlying"),
                               SkillCast = Load("SkillCast"), UI = Load("UI");

    static std::unique_ptr<KBusAudio> Load(std::string_view name) {
        Ref<KBusAudio> bus = Assets::Load<KBusAudio>("Sounds/Buses/" + std::string(name));
        return bus ? std::make_unique<KBusAudio>(*bus) : std::make_unique<KBusAudio>();
    }
};

namespace {

std::vector<ReplaySFX3DAttackPacket> attacks;  // attacks since the last call of OnReplay3DAttackSerialize

Pool& SoundPool() {
    static Pool& pool = Pool::Of("Audio");
    return pool;
}

}  // namespace

SfxManager::SfxManager() : buses_(std::make_unique<Buses>()) {}
SfxManager::~SfxManager() = default;

// --- Screens --------------------------------------------------------------------------------------------

template <class F>
void SfxManager::ForEach2D(const F& f) {
    if (PlatformUtils::IsHeadless() || !HasInstance()) return;
    for (const Ref<AudioSource>& source : Instance().sources2D_)
        if (source) f(*source);
}

AudioSource& SfxManager::FreeSource() {
    for (const Ref<AudioSource>& source : sources2D_)
        if (source && (!source->clip || (!source->IsPlaying() && source->Time() == 0))) return *source;
    AudioSource& source = Owner().Add<AudioSource>();
    source.output = AudioMixer::Main()->Group(buses_->UI->Mixer);
    sources2D_.push_back(&source);
    return source;
}

Ref<AudioSource> SfxManager::Play2D(std::string_view fileName, bool isLoop) {
    if (PlatformUtils::IsHeadless()) return nullptr;
    AudioSource& source = Instance().FreeSource();
    source.volume = Instance().Volume;
    source.clip = AudioManager::GetClip(fileName);
    source.loop = isLoop;
    source.Play();
    return &source;
}

void SfxManager::Play2D(std::string_view fileName, float Wait, float FadeOutTime) {
    Ref<AudioSource> source = Play2D(fileName);
    if (!source) return;
    AfterUnscaled(Wait, source, [source, FadeOutTime] {
        source->FadeTo(0, FadeOutTime).OnComplete([source] { source->Stop(); });
    });
}

void SfxManager::StopAll2D() {
    ForEach2D([](AudioSource& source) { source.Stop(); });
}
void SfxManager::PauseAll2D() {
    ForEach2D([](AudioSource& source) { source.Pause(); });
}
void SfxManager::UnPauseAll2D() {
    ForEach2D([](AudioSource& source) { source.UnPause(); });
}
void SfxManager::MuteAll(bool isMute) {
    ForEach2D([&](AudioSource& source) { source.mute = isMute; });
}
void SfxManager::SetVolumeAll2D(float Volume) {
    ForEach2D([&](AudioSource& source) { source.volume = Volume; });
}

// --- Fights ---------------------------------------------------------------------------------------------

template <class F>
void SfxManager::ForEach3D(const F& f) {
    if (PlatformUtils::IsHeadless() || !HasInstance()) return;
    for (const Ref<SoundComponent>& sound : std::vector(Instance().sources3D_))
        if (sound) f(*sound);
}

SfxManager::Playing SfxManager::Start(const SoundRequest& request) {
    if (PlatformUtils::IsHeadless()) return nullptr;
    const Ref<AudioClip> clip = AudioManager::GetClip(Format(request.name, request.id));
    if (!clip) return nullptr;
    SfxManager& manager = Instance();
    const Ref<SceneObject> original = Resources::Load<SceneObject>("Sounds/Audio3D");
    Ref<SceneObject> object = SoundPool().Spawn(original, request.position);
    SoundComponent* sound = object ? object->Get<SoundComponent>() : nullptr;
    if (!sound) return nullptr;
    KBusAudio& bus = *((*manager.buses_).*(request.bus ? request.bus : &Buses::UI));
    sound->SetClip(clip);
    sound->_Sound.SetLoop(original->Get<SoundComponent>()->_Sound.loop);  // its last user may have changed it
    sound->SetVolume(1);
    if (!bus.Add(sound)) {
        Return(object);
        return nullptr;
    }
    std::erase_if(manager.sources3D_, [](const auto& known) { return !known; });
    manager.sources3D_.push_back(sound);
    if (request.duration > 0)
        sound->Play(request.delay, request.duration);
    else
        sound->Play(request.delay);
    return sound;
}

void SfxManager::Return(const Ref<SceneObject>& sound) { SoundPool().Return(sound); }

SfxManager::Playing SfxManager::Play3DAttack(int idLauncher, Vector3 position, bool IsCharacter,
                                             bool isCrit) {
    if (IsRecording) {
        ReplaySFX3DAttackPacket packet;
        packet.replayType = ReplayType::SFX3DAttack;
        packet.id = idLauncher, packet.position = position;
        packet.isCharacter = IsCharacter, packet.isCrit = isCrit;
        attacks.push_back(packet);
    }
    return Start({.name = IsCharacter ? "SFX_Hero_{0}_Attack" : "SFX_Hero_{0}_Summon_Attack",
                  .id = idLauncher,
                  .position = position,
                  .bus = &Buses::Attack});
}
SfxManager::Playing SfxManager::Play3DBeHitted(int idLauncher, Vector3 position, bool IsCharacter) {
    return Start({.name = IsCharacter ? "SFX_Hero_{0}_Attack_Hit" : "SFX_Hero_{0}_Summon_Attack_Hit",
                  .id = idLauncher,
                  .position = position,
                  .bus = &Buses::AttackHit});
}
SfxManager::Playing SfxManager::Play3D_SKillBeHitted(std::string_view skillName, int heroId,
                                                     Vector3 position) {
    return Start({.name = skillName, .id = heroId, .position = position, .bus = &Buses::SkillHit});
}
SfxManager::Playing SfxManager::Play3D_Skill_Influence(std::string_view skillName, Vector3 position) {
    return Play3D_SKillBeHitted(skillName, 0, position);
}
SfxManager::Playing SfxManager::Play3D_Skill_Cast(std::string_view SkillName, Vector3 position) {
    return Start(
        {.name = Format("SFX_Skill_{0}_Cast", SkillName), .position = position, .bus = &Buses::SkillCast});
}
SfxManager::Playing SfxManager::Play3D_SKill_Channeling(std::string_view SkillName, Vector3 position) {
    return Start({.name = SkillName, .position = position, .bus = &Buses::SkillCast});
}
SfxManager::Playing SfxManager::Play3D_UltimateCastSkill(int idLauncher, Vector3 position, float time) {
    return Play3D_UltimatePerformSkill("SFX_Hero_{0}_Ultimate_Casting", idLauncher, position, time);
}
SfxManager::Playing SfxManager::Play3D_UltimatePerformSkill(std::string_view fileName, int heroId,
                                                            Vector3 position, float time) {
    return Start(
        {.name = fileName, .id = heroId, .position = position, .bus = &Buses::SkillCast, .duration = time});
}
SfxManager::Playing SfxManager::Play3D_UltimatePerformSkill(int idLauncher, Vector3 position,
                                                            bool IsCharacter, float time) {
    return Play3D_UltimatePerformSkill(
        IsCharacter ? "SFX_Hero_{0}_Ultimate_Perform" : "SFX_Boss_{0}_Ultimate_Perform", idLauncher, position,
        time);
}
SfxManager::Playing SfxManager::Play3D_UltimateSkillHit(int idLauncher, Vector3 position, bool IsCharacter) {
    return Start({.name = IsCharacter ? "SFX_Hero_{0}_Ultimate_Skill_Hit" : "SFX_Boss_{0}_Skill_Hit",
                  .id = idLauncher,
                  .position = position});
}
SfxManager::Playing SfxManager::Play3DSkillEndInfluence(int IdSkill, Vector3 position) {
    return Start({.name = "SFX_Chess_{0}_Skill_EndInfluence", .id = IdSkill, .position = position});
}
SfxManager::Playing SfxManager::Play3DSkill(std::string_view skillName, Vector3 position) {
    return Start({.name = skillName, .position = position, .bus = &Buses::Skill});
}

SfxManager::Playing SfxManager::Attach(const Playing& sound, const Ref<SceneObject>& object) {
    if (sound && object) sound->Owner().SetParent(object);
    return sound;
}
static Vector3 PlaceOf(const Ref<SceneObject>& object) {
    return object ? object->transform.Position() : kOrigin;
}
SfxManager::Playing SfxManager::Play3DSkill(std::string_view skillName,
                                            const Ref<SceneObject>& ObjectBeAttached, float DelayTime,
                                            float Duration) {
    return Attach(Start({.name = skillName,
                         .position = PlaceOf(ObjectBeAttached),
                         .bus = &Buses::Skill,
                         .delay = DelayTime,
                         .duration = Duration}),
                  ObjectBeAttached);
}
SfxManager::Playing SfxManager::Play3D_Skill_Plying(int IdSkill, const Ref<SceneObject>& ObjectBeAttached,
                                                    float Duration, float DelayTime) {
    return Attach(Start({.name = "SFX_Skill_{0}_Flying",
                         .id = IdSkill,
                         .position = PlaceOf(ObjectBeAttached),
                         .bus = &Buses::SkillFlying,
                         .delay = DelayTime,
                         .duration = Duration}),
                  ObjectBeAttached);
}
SfxManager::Playing SfxManager::Play(std::string_view fileName, Vector3 position, float DelayTime) {
    return Start({.name = fileName, .position = position, .delay = DelayTime});
}
SfxManager::Playing SfxManager::Play3D(std::string_view fileName, Vector3 position, bool isLoop) {
    Playing sound = Start({.name = fileName, .position = position});
    if (sound) sound->_Sound.SetLoop(isLoop);
    return sound;
}
SfxManager::Playing SfxManager::Play3D(std::string_view fileName, const Ref<SceneObject>& parent) {
    return Attach(Play3D(fileName, PlaceOf(parent)), parent);
}

void SfxManager::StopAll3D() {
    ForEach3D([](SoundComponent& sound) { Return(&sound.Owner()); });
}
void SfxManager::PauseAll3D() {
    ForEach3D([](SoundComponent& sound) { sound.Pause(); });
}
void SfxManager::UnPauseAll3D() {
    ForEach3D([](SoundComponent& sound) { sound.UnPause(); });
}

void SfxManager::PauseAll() {
    PauseAll3D();
    ForEach2D([](AudioSource& source) {
        if (source.IsPlaying()) source.Pause();
    });
}
void SfxManager::UnPauseAll() {
    UnPauseAll3D();
    UnPauseAll2D();
}
void SfxManager::StopAll() {
    ForEach3D([](SoundComponent& sound) { sound.Stop(); });
    StopAll2D();
}
void SfxManager::ClearAll() {
    StopAll3D();
    ForEach2D([](AudioSource& source) { Destroy(&source); });
}

// --- Replays --------------------------------------------------------------------------------------------

List<List<uint8_t>> SfxManager::OnReplay3DAttackSerialize(uint8_t replayObjectId) {
    if (attacks.empty()) return nullptr;
    List<List<uint8_t>> packets = kEmpty;
    for (ReplaySFX3DAttackPacket& attack : attacks) {
        attack.replayObjectId = replayObjectId;
        packets.push_back(ToMessagePack(attack));
    }
    attacks.clear();
    return packets;
}
void SfxManager::OnReplay3DAttackDeserialize(const ReplaySFX3DAttackPacket& packet) {
    Play3DAttack(packet.id, packet.position, packet.isCharacter, packet.isCrit);
}

}  // namespace talvenor
