#include <cstdlib>

#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/SoundDevice.h"
#include "engine/time/Clock.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

struct Audio : EngineTest {
    Audio() {
        // One second of 1,000 samples.
        clip = AudioClip::Create("second", 1000, 1, std::vector<int16_t>(1000, 99));
        source = &SceneObject::Create("speaker")->Add<AudioSource>();
        source->clip = clip;
    }
    Ref<AudioClip> clip;
    Ref<AudioSource> source;
};

TEST_F(Audio, PlaysByTheClockWithoutADevice) {
    Clock::SetTimeScale(0);  // a paused battle does not pause the music
    source->Play();
    EXPECT_TRUE(source->IsPlaying());
    Loop::Frame(0.25);
    EXPECT_EQ(source->TimeSamples(), 250);
    source->pitch = 2;
    Loop::Frame(0.25);
    EXPECT_FLOAT_EQ(source->Time(), 0.75f);
    source->Pause();
    Loop::Frame(1);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->TimeSamples(), 750);
    source->Play();
    Loop::Frame(0.2);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->Time(), 0);

    source->loop = true;
    source->SetTimeSamples(900);
    source->Play();
    Loop::Frame(0.1);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(source->TimeSamples(), 100);
    source->Play();
    EXPECT_EQ(source->TimeSamples(), 0);
    source->Owner().SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(Audio, ADelayedStartCountsAsPlaying) {
    source->PlayDelayed(0.5f);
    Loop::Frame(0.4);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(source->TimeSamples(), 0);
    Loop::Frame(0.2);
    EXPECT_NEAR(source->TimeSamples(), 100, 1);
}

TEST_F(Audio, WithoutAClipNothingHappens) {
    EXPECT_FALSE(AudioClip::Find("no such sound"));
    source->clip = AudioClip::Find("no such sound");
    source->Play();
    source->SetTime(3);
    Loop::Frame(0.1);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(Audio, MixerLevelsAreDecibelsAndGroupsAddUp) {
    AudioMixer mixer;
    Ref<AudioGroup> master = mixer.AddGroup("Master", "MasterVolume"),
                    music = mixer.AddGroup("Music", "MusicVolume", -6, master);
    EXPECT_NEAR(music->Gain(), 0.5f, 0.01f);
    EXPECT_TRUE(mixer.Set("MasterVolume", 20));
    EXPECT_NEAR(music->Gain(), 5, 0.1f);
    mixer.Set("MusicVolume", -80);
    EXPECT_EQ(music->Gain(), 0);
    EXPECT_TRUE(mixer.Clear("MusicVolume"));
    EXPECT_EQ(mixer.Get("MusicVolume"), -6);
    EXPECT_FALSE(mixer.Set("NoSuchVolume", 1));
}

std::vector<std::byte> Bytes(std::string_view text) {
    auto* start = reinterpret_cast<const std::byte*>(text.data());
    return {start, start + text.size()};
}

TEST(AudioClip, ReadsWavFilesAndRefusesDamagedOnes) {
    using namespace std::string_view_literals;
    constexpr auto kFile =
        "RIFF\x30\0\0\0WAVE"
        "LIST\x03\0\0\0abc\0"  // of odd length, so a byte follows
        "fmt \x10\0\0\0\x01\0\x01\0\x40\x1F\0\0\x80\x3E\0\0\x02\0\x10\0"
        "data\x04\0\0\0\x01\0\xFF\xFF"sv;
    Ref<AudioClip> clip = AudioClip::Read("two", Bytes(kFile));
    ASSERT_TRUE(clip);
    EXPECT_EQ(clip->Frequency(), 8000);
    EXPECT_EQ(clip->Samples(), (std::vector<int16_t>{1, -1}));
    EXPECT_EQ(AudioClip::Find("two"), clip);

    for (size_t length = 0; length <= kFile.size() - 4; ++length)
        EXPECT_FALSE(AudioClip::Read("cut", Bytes(kFile.substr(0, length)))) << length;
    std::string packed(kFile);
    packed[32] = 2;  // another way to store samples
    EXPECT_FALSE(AudioClip::Read("packed", Bytes(packed)));
    std::string longer(kFile);
    longer[60] = longer[59] = longer[58] = '\x7F';  // claims more than there is
    EXPECT_EQ(AudioClip::Read("longer", Bytes(longer))->SampleCount(), 2);
}

TEST_F(Audio, ADeviceFollows) {
    setenv("ALSOFT_DRIVERS", "null", 1);
    ASSERT_TRUE(SoundDevice::Open());
    source->spatial = 1;
    source->Play();
    Loop::Run(0.5);
    source->Pause();
    source->SetTime(0.9f);
    source->UnPause();
    EXPECT_TRUE(source->IsPlaying());
    Loop::Run(0.2);
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    SoundDevice::Close();
}

}  // namespace
}  // namespace talvenor
