#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "assets/audio/SoundComponent.h"
#include "engine/values/List.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

class KBusAudio;
struct ReplaySFX3DAttackPacket;

/// Plays the sounds of screens and battles. It ignores sounds that don't exist, and plays nothing in a
/// headless program. Functions for battles return the sound that is playing, or an empty reference.
class SfxManager : public MonoSingleton<SfxManager> {
public:
    float Volume = 1;  // volume of new sounds of screens

    // Sounds of screens.

    static Ref<AudioSource> Play2D(std::string_view fileName, bool isLoop = false);
    /// Plays a sound that fades out over `FadeOutTime` seconds. The fading begins after `Wait` seconds.
    static void Play2D(std::string_view fileName, float FadeOutTime) { Play2D(fileName, 0, FadeOutTime); }
    static void Play2D(std::string_view fileName, float Wait, float FadeOutTime);
    static void StopAll2D();
    static void PauseAll2D();
    static void UnPauseAll2D();
    static void MuteAll(bool isMute);
    static void SetVolumeAll2D(float Volume);

    // Sounds of battles. Functions that take an id put it in place of {0} in the sound's name.

    using Playing = Ref<SoundComponent>;
    static Playing Play3DAttack(int idLauncher, Vector3 position, bool IsCharacter, bool isCrit);
    static Playing Play3DBeHitted(int idLauncher, Vector3 position, bool IsCharacter);
    static Playing Play3D_SKillBeHitted(std::string_view skillName, int heroId, Vector3 position);
    static Playing Play3D_Skill_Influence(std::string_view skillName, Vector3 position);
    static Playing Play3D_Skill_Cast(std::string_view SkillName, Vector3 position);
    static Playing Play3D_SKill_Channeling(std::string_view SkillName, Vector3 position);
    static Playing Play3D_Skill_Plying(int IdSkill, const Ref<SceneObject>& ObjectBeAttached, float Duration,
                                       float DelayTime);
    static Playing Play3D_UltimateCastSkill(int idLauncher, Vector3 position, float time);
    static Playing Play3D_UltimatePerformSkill(std::string_view fileName, int heroId, Vector3 position,
                                               float time);
    static Playing Play3D_UltimatePerformSkill(int idLauncher, Vector3 position, bool IsCharacter,
                                               float time);
    static Playing Play3D_UltimateSkillHit(int idLauncher, Vector3 position, bool IsCharacter);
    static Playing Play3DSkillEndInfluence(int IdSkill, Vector3 position);
    static Playing Play3DSkill(std::string_view skillName, Vector3 position);
    /// Plays a sound that moves with the object.
    static Playing Play3DSkill(std::string_view skillName, const Ref<SceneObject>& ObjectBeAttached,
                               float DelayTime, float Duration);
    static Playing Play(std::string_view fileName, Vector3 position, float DelayTime = 0);
    static Playing Play3D(std::string_view fileName, Vector3 position, bool isLoop = false);
    static Playing Play3D(std::string_view fileName, const Ref<SceneObject>& parent);
    static void StopAll3D();
    static void PauseAll3D();
    static void UnPauseAll3D();

    // Sounds of screens and battles.

    static void PauseAll();
    static void UnPauseAll();
    static void StopAll();
    static void ClearAll();

    // Replays record the sounds of attacks, even on a server.

    static inline bool IsRecording = false;
    /// Returns the packets for all attacks since the last call, or null if there were none.
    static List<List<uint8_t>> OnReplay3DAttackSerialize(uint8_t replayObjectId);
    static void OnReplay3DAttackDeserialize(const ReplaySFX3DAttackPacket& packet);

    /// Returns a battle's sound to its pool.
    static void Return(const Ref<SceneObject>& sound);

    SfxManager();
    ~SfxManager() override;

private:
    struct Buses;
    struct SoundRequest {  // without `bus`: the bus for screens
        std::string_view name;
        int id = 0;
        Vector3 position;
        std::unique_ptr<KBusAudio> Buses::*bus = nullptr;
        float delay = 0, duration = -1;
    };
    static Playing Start(const SoundRequest& request);
    static Playing Attach(const Playing& sound, const Ref<SceneObject>& object);
    AudioSource& FreeSource();
    template <class F>
    static void ForEach2D(const F& f);
    template <class F>
    static void ForEach3D(const F& f);

    std::unique_ptr<Buses> buses_;
    std::vector<Ref<AudioSource>> sources2D_;
    std::vector<Ref<SoundComponent>> sources3D_;  // sounds that play; empty once returned
};

}  // namespace talvenor
