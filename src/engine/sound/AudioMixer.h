#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/values/Map.h"

namespace talvenor {

class AudioMixer;

/// A group of sounds with a common volume, which is a parameter of the mixer.
class AudioGroup : public Object {
public:
    std::string name;
    std::string parameter;  // the name of its volume in the mixer
    Ref<AudioMixer> mixer;
    Ref<AudioGroup> parent;

    /// Returns the factor of the group's volume, with those of its parents: 0 is silent, 1 unchanged.
    float Gain() const;
};

/// The groups of sounds and the levels that settings change, in dB: 0 leaves a sound as it is, -80 silences
/// it.
class AudioMixer : public Object {
public:
    /// Returns the game's mixer. It begins with the groups "Master", "Music" and "SFX", with the volumes
    /// "MasterVolume", "MusicVolume" and "SFXMasterVolume".
    static Ref<AudioMixer> Main();

    Ref<AudioGroup> AddGroup(std::string_view name, std::string_view parameter, float level = 0,
                             Ref<AudioGroup> parent = nullptr);
    Ref<AudioGroup> Group(std::string_view name) const;

    /// Sets a level. Returns false if the mixer has no such parameter.
    bool Set(std::string_view parameter, float decibels);
    /// Resets a level to the mixer's own value. Returns false if the mixer has no such parameter.
    bool Clear(std::string_view parameter);
    float Get(std::string_view parameter) const;  // 0 for an unknown parameter

private:
    struct Level {
        float own = 0, now = 0;
    };
    std::vector<std::unique_ptr<AudioGroup>> groups_;
    Map<Text, Level> levels_{kEmpty};
};

}  // namespace talvenor
