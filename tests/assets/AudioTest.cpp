#include "assets/audio/AudioCassette.h"
#include "assets/audio/AudioManager.h"
#include "assets/audio/MixerLevel.h"
#include "assets/audio/SfxManager.h"
#include "assets/audio/SoundEventTrigger.h"
#include "assets/audio/SoundSettings.h"
#include "battle/replay/ReplayPackets.h"
#include "engine/describe/MessagePack.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/sound/AudioMixer.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "model/config/ConfigHero.h"
#include "model/config/Tables.h"
#include "platform/PlatformUtils.h"
#include "support/EngineTest.h"

namespace talvenor {

struct GameAudio : EngineTest {
    ~GameAudio() override { PlatformUtils::isHeadless = false; }
    static void Pass(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.05f) Loop::Frame(0.05f);
    }
};

TEST_F(GameAudio, EveryHeroIsHeard) {
    LoadShippedTables();
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records())
        for (const char* sound : {"Attack", "Attack_Hit", "Ultimate_Casting", "Ultimate_Perform",
                                  "Ultimate_Hit", "Dialog_Select", "Dialog_Upgrade"})
            EXPECT_TRUE(AudioManager::GetClip(Format("SFX_Hero_{0}_{1}", hero->id, sound)))
                << hero->name << " " << sound;
    EXPECT_FALSE(AudioManager::GetClip("SFX_Hero_0_Attack"));
}

TEST_F(GameAudio, AFullBusTakesTheNextSoundAfterOneHasEnded) {
    const auto strike = [] { return SfxManager::Play3DAttack(1, kOrigin, true, false); };
    int heard = 0;
    while (strike()) ++heard;
    EXPECT_GT(heard, 1);
    EXPECT_LT(heard, 50);
    EXPECT_TRUE(SfxManager::Play3DBeHitted(1, kOrigin, true));  // has a bus of its own
    Pass(1);
    const auto again = strike();
    ASSERT_TRUE(again);
    EXPECT_TRUE(again->IsPlaying());  // the source is used again
    SfxManager::StopAll3D();          // sources that are stopped early can be used again, too
    for (int i = 0; i < heard; ++i) EXPECT_TRUE(strike()) << i;
}

TEST_F(GameAudio, ASoundOfAScreenTakesTheFirstFreeSource) {
    const Ref<AudioSource> first = SfxManager::Play2D("SFX_Menu_Btn_Tap"),
                           second = SfxManager::Play2D("SFX_Menu_Btn_Tap");
    EXPECT_NE(first, second);
    Pass(0.05f);
    first->Pause();
    Pass(0.5f);
    EXPECT_EQ(SfxManager::Play2D("SFX_OpenPopup"), second);
    const Ref<AudioSource> silent = SfxManager::Play2D("no such sound");
    EXPECT_EQ(SfxManager::Play2D("SFX_OpenPopup"), silent);
}

TEST_F(GameAudio, ATapOnAButtonIsHeardEvenIfItIsGrey) {
    Ref<SceneObject> screen = SceneObject::Create("screen");
    screen->Add<Canvas>();
    Ref<SceneObject> object =
        SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/PopupMaintenance"), screen);
    Pass(0.1f);
    Button& button = *object->GetInChildren<Button>();
    const auto playing = [] {
        const auto* source = SfxManager::Instance().Owner().Get<AudioSource>();
        return source && source->IsPlaying();
    };
    const auto press = [&] {
        Box& box = *button.Owner().Get<Box>();
        const Vector2 middle = box.ToScreen() * box.Area().Center();
        Input::FeedTouch(0, Touch::Phase::Began, middle);
        Input::FeedTouch(0, Touch::Phase::Cancelled, middle);
        Loop::Run(0.05);
    };
    for (const bool isInteractable : {false, true}) {
        button.SetInteractable(isInteractable);
        press();
        EXPECT_TRUE(playing()) << isInteractable;
        SfxManager::StopAll2D();
    }
    button.Owner().GetOrAdd<SoundEventTrigger>().OnClickSFX = "no such sound";
    press();
    EXPECT_FALSE(playing());  // the button's own sound replaces the usual one
}

TEST_F(GameAudio, AServerRecordsAttacksAndIsSilent) {
    PlatformUtils::isHeadless = true;
    SfxManager::IsRecording = true;
    EXPECT_FALSE(SfxManager::Play3DAttack(12, {1, 0, 2}, false, true));
    SfxManager::IsRecording = false;
    SfxManager::Play3DAttack(13, kOrigin, true, false);
    const auto packets = SfxManager::OnReplay3DAttackSerialize(7);
    ASSERT_EQ(packets.Count(), 1);
    auto packet = FromMessagePack<ReplaySFX3DAttackPacket>(packets[0]);
    ASSERT_TRUE(packet);
    EXPECT_EQ(packet->replayObjectId, 7);
    EXPECT_EQ(packet->id, 12);
    EXPECT_EQ(packet->position, Vector3(1, 0, 2));
    EXPECT_TRUE(SfxManager::OnReplay3DAttackSerialize(7).IsNull());
    EXPECT_FALSE(SfxManager::Play2D("SFX_OpenPopup"));
}

TEST_F(GameAudio, TunesAreUnpackedWhenTheyAreNeeded) {
    const auto tune = AudioManager::GetClip("Music_Login");
    ASSERT_TRUE(tune);
    for (int times = 0; times < 2; ++times) {
        EXPECT_GT(std::ranges::max(tune->Samples()), 5000);
        EXPECT_TRUE(tune->UnloadData());
    }
}

TEST_F(GameAudio, MusicGoesFromTheMenuToTheBattleAndBack) {
    SoundSettings::SetEffects(false);
    AudioMixer::Main()->Clear("SFXMasterVolume");  // as in a new process
    AudioCassette::Open();
    EXPECT_EQ(AudioMixer::Main()->Get("SFXMasterVolume"), MixerLevel::kSilent);
    EXPECT_EQ(AudioMixer::Main()->Get("MusicVolume"), 1);
    const AudioCassette& player = *AudioCassette::Instance();
    const auto playing = [&] { return player.Music().clip ? player.Music().clip->name : ""; };
    AudioCassette::Change("Music_Campaign_Menu", 0);
    Pass(0.2f);
    EXPECT_EQ(playing(), "Music_Campaign_Menu");

    // The second change waits until the first is done, also in a paused fight.
    Clock::SetTimeScale(0);
    AudioCassette::Change("music_battle", 1);
    AudioCassette::Change("Music_Tower_Menu", 1);
    AudioCassette::Change("no such music", 1);
    Pass(1.5f);
    EXPECT_EQ(playing(), "music_battle");
    EXPECT_LT(player.Music().volume, 1);
    Pass(3);
    EXPECT_EQ(playing(), "Music_Tower_Menu");
    EXPECT_EQ(player.Music().volume, 1);
    EXPECT_TRUE(player.Music().IsPlaying());
    AudioCassette::Change("Music_Tower_Menu", 0);  // begins anew
    Pass(0.2f);
    EXPECT_LT(player.Music().Time(), 1);

    // After a lost connection, the menu is loaded again.
    for (int time = 0; time < 2; ++time) {
        Scenes::OnChanged()("scene_menu", "scene_menu");
        Pass(5);
        EXPECT_EQ(playing(), "Music_Campaign_Menu");
    }
    EXPECT_GT(player.Music().Time(), 7) << "it goes on if it already plays";
}

}  // namespace talvenor
