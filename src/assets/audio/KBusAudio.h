#pragma once

#include <cstdint>
#include <string>

#include "engine/describe/Asset.h"
#include "engine/values/List.h"

namespace talvenor {

class AudioGroup;
class AudioSource;
class KAudioComponent;

/// What a bus does to every sound that joins it.
class AudioSettings : public Asset {
public:
    virtual void Setting(AudioSource& /*source*/) const {}
    void Setting(const KAudioComponent& sound) const;
};

/// Varies the pitch a little, so that a hundred blows don't all sound the same.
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

/// Sounds of one kind, of which at most `LimitAudio` play at once. Files lie in content/Sounds/Buses.
class KBusAudio : public Asset {
public:
    std::string BusName = "[Bus Name]";
    List<Ref<AudioSettings>> Settings;
    std::string Mixer;  // the group of the main mixer that they go to
    uint32_t LimitAudio = 50;

    /// False if the bus is full; then the new sound isn't heard.
    bool Add(const Ref<KAudioComponent>& newAudio);
    bool Remove(const Ref<KAudioComponent>& source);
    void Pause();
    void UnPause();

private:
    std::vector<Ref<KAudioComponent>> Audios_;  // empty for sounds that went back to the pool early
};

}  // namespace talvenor
