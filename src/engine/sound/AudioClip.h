#pragma once

#include <cstddef>
#include <cstdint>
#include <future>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"

namespace talvenor {

template <class T>
struct ResourceOf;

/// A sound that an AudioSource can play. Samples that Find has read can be freed, and are read again when
/// they are needed.
class AudioClip : public Object {
public:
    std::string name;

    /// Returns the clip in Sounds/<name>.wav or .ogg, or a clip that code has created with this name.
    /// Returns an empty reference if there is none; that logs no error.
    static Ref<AudioClip> Find(std::string_view name);
    /// Creates a clip, which replaces any other with this name. `samples` has one value for each channel in
    /// turn.
    static Ref<AudioClip> Create(std::string_view name, int frequency, int channels,
                                 std::vector<int16_t> samples);
    /// Makes a clip from the bytes of a WAV file. Returns an empty reference if that fails.
    static Ref<AudioClip> Read(std::string_view name, std::span<const std::byte> file);

    int SampleCount() const { return count_; }  // of each channel
    int Frequency() const { return frequency_; }
    int Channels() const { return channels_; }
    float Length() const;  // seconds
    const std::vector<int16_t>& Samples();
    /// Returns false while a packed tune is being unpacked on another thread, which this begins if needed.
    /// Samples() would wait for that.
    bool IsReady();

    /// Frees the samples. Returns false, and keeps them, if there is no file to read them from again.
    bool UnloadData();

private:
    friend class SoundDevice;
    std::vector<int16_t> samples_;
    std::future<std::vector<int16_t>> unpacked_;
    std::string file_;
    int count_ = 0, frequency_ = 1, channels_ = 1;
    unsigned buffer_ = 0;  // id of the sound device's copy
};

/// Lets code call Resources::Load<AudioClip>("Sounds/Hit_Bow").
template <>
struct ResourceOf<AudioClip> {
    using Handle = Ref<AudioClip>;
    static Handle Load(std::string_view path);
};

}  // namespace talvenor
