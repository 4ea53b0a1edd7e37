#include "engine/sound/AudioMixer.h"

#include <cmath>

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(AudioGroup, MEMBERS(name));

float AudioGroup::Gain() const {
    float level = mixer ? mixer->Get(parameter) : 0;
    float own = level <= -80 ? 0 : std::pow(10.f, level / 20);
    return parent ? own * parent->Gain() : own;
}

Ref<AudioMixer> AudioMixer::Main() {
    static AudioMixer& mixer = [&]() -> AudioMixer& {
        auto& made = *new AudioMixer;
        Ref<AudioGroup> master = made.AddGroup("Master", "MasterVolume");
        made.AddGroup("Music", "MusicVolume", 0, master);
        made.AddGroup("SFX", "SFXMasterVolume", 0, master);
        return made;
    }();
    return &mixer;
}

Ref<AudioGroup> AudioMixer::AddGroup(std::string_view name, std::string_view parameter, float level,
                                     Ref<AudioGroup> parent) {
    auto group = std::make_unique<AudioGroup>();
    group->name = name;
    group->parameter = parameter;
    group->mixer = this;
    group->parent = parent;
    levels_[parameter] = {level, level};
    groups_.push_back(std::move(group));
    return groups_.back().get();
}

Ref<AudioGroup> AudioMixer::Group(std::string_view name) const {
    for (const auto& group : groups_)
        if (group->name == name) return group.get();
    return nullptr;
}

bool AudioMixer::Set(std::string_view parameter, float decibels) {
    Level* level = levels_.Find(parameter);
    if (level) level->now = decibels;
    return level;
}

bool AudioMixer::Clear(std::string_view parameter) {
    Level* level = levels_.Find(parameter);
    if (level) level->now = level->own;
    return level;
}

float AudioMixer::Get(std::string_view parameter) const {
    const Level* level = levels_.Find(parameter);
    return level ? level->now : 0;
}

}  // namespace talvenor
