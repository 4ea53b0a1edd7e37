#include "engine/sound/AudioClip.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <chrono>
#include <cstring>
#include <functional>
#include <map>
#include <memory>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/io/Content.h"
#include "engine/io/Files.h"
#include "engine/sound/SoundDevice.h"

namespace talvenor {

DESCRIBE(AudioClip, MEMBERS(name));

namespace {

// Returns all clips by name. A clip is null if it was searched before, but doesn't exist.
auto& Clips() {
    static auto& clips = *new std::map<std::string, std::unique_ptr<AudioClip>, std::less<>>;
    return clips;
}

const bool isListening = (Content::OnChanged().Add([](const std::string&) {
    std::erase_if(Clips(), [](const auto& clip) { return !clip.second; });
}),
                          true);

struct Wave {
    int frequency = 0, channels = 0, count = 0;  // of samples in each channel
    std::vector<int16_t> samples;
};

uint32_t Number(std::span<const std::byte> bytes, size_t at, int size) {
    uint32_t number = 0;
    for (int i = size; i-- > 0;) number = number << 8 | std::to_integer<uint32_t>(bytes[at + i]);
    return number;
}

bool HasTag(std::span<const std::byte> bytes, size_t at, const char* four) {
    return at + 4 <= bytes.size() && std::memcmp(&bytes[at], four, 4) == 0;
}

// Reads a WAV file with samples of 8 or 16 bits, and one or two channels. Returns an empty wave for all
// others.
Wave ReadWave(std::span<const std::byte> file) {
    Wave wave;
    if (!HasTag(file, 0, "RIFF") || !HasTag(file, 8, "WAVE")) return wave;
    int bits = 0;
    for (size_t at = 12; at + 8 <= file.size();) {
        size_t size = std::min<size_t>(Number(file, at + 4, 4), file.size() - at - 8), start = at + 8;
        if (HasTag(file, at, "fmt ") && size >= 16) {
            bool isPlain = Number(file, start, 2) == 1;
            wave.channels = static_cast<int>(Number(file, start + 2, 2));
            wave.frequency = static_cast<int>(std::min(Number(file, start + 4, 4), 1u << 20));
            bits = static_cast<int>(Number(file, start + 14, 2));
            if (!isPlain || (bits != 8 && bits != 16) || wave.channels < 1 || wave.channels > 2 ||
                wave.frequency == 0)
                return {};
        } else if (HasTag(file, at, "data") && bits > 0) {
            size_t bytes = bits / 8, count = size / bytes / wave.channels * wave.channels;
            wave.samples.reserve(count);
            for (size_t i = 0; i < count; ++i) {
                uint32_t value = Number(file, start + i * bytes, static_cast<int>(bytes));
                wave.samples.push_back(static_cast<int16_t>(bits == 8 ? (value - 128) << 8 : value));
            }
            wave.count = static_cast<int>(count / wave.channels);
            return wave;
        }
        at = start + size + size % 2;
    }
    return {};
}

Wave ReadWaveFile(const std::string& file) {
    auto bytes = Files::Read(file);
    return bytes ? ReadWave(std::as_bytes(std::span(*bytes))) : Wave{};
}

// Reads a tune, which is packed as Ogg Vorbis. Unpacking takes longer than a frame; unless `isUnpacked`, the
// result has no samples.
Wave ReadPackedFile(const std::string& file, bool isUnpacked) {
    Wave wave;
    OggVorbis_File packed;
    if (ov_fopen(file.c_str(), &packed) != 0) return wave;
    const vorbis_info& info = *ov_info(&packed, -1);
    if (info.channels <= 2) {
        wave.frequency = static_cast<int>(info.rate), wave.channels = info.channels;
        wave.count = static_cast<int>(std::max<int64_t>(0, ov_pcm_total(&packed, -1)));
    }
    if (isUnpacked) wave.samples.resize(static_cast<size_t>(wave.count) * wave.channels);
    std::span<char> rest(reinterpret_cast<char*>(wave.samples.data()), wave.samples.size() * 2);
    while (!rest.empty()) {
        const long size = ov_read(&packed, rest.data(), static_cast<int>(rest.size()), 0, 2, 1, nullptr);
        if (size <= 0) break;
        rest = rest.subspan(size);
    }
    ov_clear(&packed);
    return wave;
}

bool IsPacked(std::string_view file) { return file.ends_with(".ogg"); }

}  // namespace

Ref<AudioClip> AudioClip::Find(std::string_view name) {
    if (auto known = Clips().find(name); known != Clips().end()) return known->second.get();
    const std::string file = Content::FileOf("Sounds/" + std::string(name), {".wav", ".ogg"});
    Wave wave = IsPacked(file) ? ReadPackedFile(file, false) : ReadWaveFile(file);
    if (wave.count == 0) {
        if (!file.empty())
            LogError("{} cannot be played: it has to be Ogg Vorbis, or WAV of 8 or 16 bits.", file);
        Clips()[std::string(name)] = nullptr;
        return nullptr;
    }
    Ref<AudioClip> clip = Create(name, wave.frequency, wave.channels, std::move(wave.samples));
    clip->file_ = file;
    clip->count_ = wave.count;
    return clip;
}

Ref<AudioClip> ResourceOf<AudioClip>::Load(std::string_view path) {
    return path.starts_with("Sounds/") ? AudioClip::Find(path.substr(7)) : nullptr;
}

Ref<AudioClip> AudioClip::Create(std::string_view name, int frequency, int channels,
                                 std::vector<int16_t> samples) {
    auto clip = std::make_unique<AudioClip>();
    clip->name = name;
    clip->frequency_ = std::max(1, frequency);
    clip->channels_ = std::clamp(channels, 1, 2);
    clip->count_ = static_cast<int>(samples.size()) / clip->channels_;
    clip->samples_ = std::move(samples);
    auto& place = Clips()[std::string(name)];
    if (place) SoundDevice::Forget(*place);
    place = std::move(clip);
    return place.get();
}

Ref<AudioClip> AudioClip::Read(std::string_view name, std::span<const std::byte> file) {
    Wave wave = ReadWave(file);
    if (wave.samples.empty()) return nullptr;
    return Create(name, wave.frequency, wave.channels, std::move(wave.samples));
}

float AudioClip::Length() const { return static_cast<float>(count_) / static_cast<float>(frequency_); }

bool AudioClip::IsReady() {
    if (!samples_.empty() || !IsPacked(file_)) return true;
    if (!unpacked_.valid())
        unpacked_ =
            std::async(std::launch::async, [file = file_] { return ReadPackedFile(file, true).samples; });
    return unpacked_.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

const std::vector<int16_t>& AudioClip::Samples() {
    if (samples_.empty() && !file_.empty()) {
        IsReady();
        samples_ = unpacked_.valid() ? unpacked_.get() : ReadWaveFile(file_).samples;
        samples_.resize(static_cast<size_t>(count_) * channels_);  // in case the file has changed
    }
    return samples_;
}

bool AudioClip::UnloadData() {
    if (file_.empty()) return false;
    SoundDevice::Forget(*this);
    samples_ = {};
    return true;
}

}  // namespace talvenor
