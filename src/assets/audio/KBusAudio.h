#pragma once

#include <cstdint>
#include <string>

#include "engine/describe/Asset.h"
#include "engine/values/List.h"

namespace talvenor {

class AudioGroup;
class AudioSource;
class KAudioComponent;

/// Settings that a bus applies to every sound that joins it.
class AudioSettings : public Asset {
public:
    virtual void Setting(AudioSource& /*source*/) const {}
    void Setting(const KAudioComponent& sound) const;
};

/// Varies the pitch a little, so that a hundred hits don't all sound the same.
class KPitch : public AudioSettings {
public:
    float Min = 1, Max = 1;
    void Setting(AudioSource& source) const override;
};
class KVolume : public AudioSettings {
public:
    float Min = 0, Max = 1;
    void Setting(AudioSource& source) const override;
};
class KLifeTime : public AudioSettings {
public:
    float StartTime = 0, EndTime = 10;
};

/// A group of sounds of one kind, with room for `LimitAudio` of them. The files are in
/// content/handmade/Sounds/Buses.
class KBusAudio : public Asset {
public:
    std::string BusName = "[Bus Name]";
    List<Ref<AudioSettings>> Settings;
    std::string Mixer;  // the main mixer's group for these sounds
    uint32_t LimitAudio = 50;

    /// Adds a sound. Returns false if the bus is full; the new sound isn't played then.
    bool Add(const Ref<KAudioComponent>& newAudio);
    bool Remove(const Ref<KAudioComponent>& source);
    void Pause();
    void UnPause();

private:
    std::vector<Ref<KAudioComponent>> Audios_;  // empty references: sounds that have returned to the pool
};

}  // namespace talvenor
