#include <gtest/gtest.h>

#include <thread>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Material.h"
#include "engine/input/Input.h"
#include "engine/io/Files.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/AudioSource.h"
#include "foundation/AutoRotate.h"
#include "modes/dungeon/CameraDrag.h"
#include "spare/EventManager.h"
#include "spare/Interpolator.h"
#include "spare/Motions.h"
#include "spare/PlayOnContact.h"
#include "spare/SceneComponentBase.h"
#include "spare/ScreenshotController.h"
#include "spare/ShellHelper.h"
#include "spare/TextureOffsets.h"
#include "support/EngineTest.h"

namespace talvenor {

struct Scripts : EngineTest {
    Ref<SceneObject> thing = SceneObject::Create("thing");
};

TEST_F(Scripts, ALongRotationKeepsItsScale) {
    thing->Add<AutoRotate>().rotation = {0, 0, -300};
    for (int frame = 0; frame < 100'000; ++frame) Loop::Frame(0.016);
    EXPECT_NEAR(Length(Rotate(thing->transform.LocalRotation(), kRight)), 1, 1e-5);
}

TEST_F(Scripts, SwingsBeginHalfWay) {
    ScaleSin& scale = thing->Add<ScaleSin>();
    scale.minScale = Vector3(1), scale.maxScale = Vector3(3), scale.rate = 90 / 57.29578f;
    Loop::Frame(0);
    EXPECT_EQ(thing->transform.LocalScale(), Vector3(2));
    Loop::Frame(1);
    EXPECT_NEAR(thing->transform.LocalScale().x, 3, 1e-5);
    Loop::Frame(2);
    EXPECT_NEAR(thing->transform.LocalScale().x, 1, 1e-5);
}

TEST_F(Scripts, DragMovesTheCameraWithinItsLimits) {
    CameraDrag& drag = thing->Add<CameraDrag>();
    drag.capPosX = {-2, 2}, drag.capPosZ = {-2, 2};
    Input::FeedTouch(0, Touch::Phase::Began, {540, 960});
    Loop::Frame(0.01);
    Input::FeedTouch(0, Touch::Phase::Moved, {540 + 270, 960});
    Loop::Frame(1.0 / 60);
    EXPECT_NEAR(thing->transform.Position().x, -0.5f, 1e-5);
    Loop::Frame(1.0 / 30);  // it goes on while the finger stays, and as fast at any frame rate
    EXPECT_NEAR(thing->transform.Position().x, -1.5f, 1e-5);
    for (int i = 0; i < 5; ++i) Loop::Frame(1.0 / 60);
    EXPECT_EQ(thing->transform.Position(), Vector3(-2, 0, 0));
    Input::Reset();
}

TEST_F(Scripts, PictureRunsLessThanOnceAFrame) {
    ScrollUVs& scroll = thing->Add<ScrollUVs>([](ScrollUVs& s) { s.mat = std::make_shared<Material>(); });
    scroll.USpeed = 2.5f;
    Loop::Frame(1);
    EXPECT_EQ(scroll.mat->textureOffset, Vector2(0.5f, 0));
    thing->SetActive(false);
    EXPECT_EQ(scroll.mat->textureOffset, Vector2(0));
}

TEST_F(Scripts, ContactPlaysOnce) {
    AudioSource& source = thing->Add<AudioSource>();
    source.clip = AudioClip::Create("click", 44100, 1, std::vector<int16_t>(4410));
    thing->Add<PlaySoundOnTrigger>().playOnlyOnce = true;
    thing->Call("OnTriggerEnter");
    EXPECT_TRUE(source.IsPlaying());
    source.Stop();
    thing->Call("OnTriggerEnter");
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(Scripts, InterpolatorStopsAtItsTarget) {
    Interpolator& value = thing->Add<Interpolator>();
    value.GoTo({.target = 4, .strength = 0.5f}, &Smoothing::LowPass);
    Loop::Run(0.04);
    EXPECT_EQ(value.Value(), 3);
    Loop::Run(2);
    EXPECT_NEAR(value.Value(), 4, 1e-5);
    value.SetValue(0);
    Loop::Run(0.1);
    EXPECT_EQ(value.Value(), 0);
}

struct Bell : SceneComponentBase {
    int rings = 0;
    void Ring() { ++rings; }
};
DESCRIBE(Bell, Operation<&Bell::Ring>());

TEST_F(Scripts, EventsAndDelaysCallOperationsByName) {
    Bell& bell = thing->Add<Bell>();
    thing->Add<SendMessageOnEvent>([](SendMessageOnEvent& s) { s.message = "Ring"; });
    EventManager::Push("NullEvent");
    bell.Invoke("Ring", 0.1f);
    EXPECT_EQ(bell.rings, 1);
    Loop::Run(0.2);
    EXPECT_EQ(bell.rings, 2);

    auto deep = SceneObject::Create("Rope", SceneObject::Create("tower", thing));
    EXPECT_EQ(SceneComponentBase::FindInChildren(thing, "rope"), deep);
}

TEST_F(Scripts, KeysWriteScreenshots) {
    thing->Add<ScreenshotController>();
    Input::FeedKey(Key::Digit1, true);
    Loop::Frame(0.5);
    auto png = Files::Read(Files::Data("ScreenshotSize1-0.5.png"));
    ASSERT_TRUE(png);
    EXPECT_EQ(png->substr(1, 3), "PNG");
    Input::Reset();
}

struct Shell : Scripts {
    std::string Run(const char* command) {
        std::string log;
        ShellHelper& helper = thing->GetOrAdd<ShellHelper>();
        helper.AddEnvironmentVars({" ", "/own/path"});
        auto request = helper.ProcessCMD(command, "/");
        request->onLog.Add(
            [&](int type, const std::string& line) { log += std::to_string(type) + line + ' '; });
        request->onDone.Add([&] { log += "done"; });
        request->onError.Add([&] { log += "error"; });
        LogWatcher watcher([&](LogLevel, std::string_view) { log += "! "; });
        for (int i = 0; i < 3000 && !log.ends_with("done") && !log.ends_with("error") && log != "! "; ++i) {
            Loop::Frame(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return log;
    }
};

TEST_F(Shell, ReportsWhatACommandPrints) {
    EXPECT_EQ(Run("printf 'a\\\\b\\n'; pwd"), "0a/b 0/ done");
    EXPECT_EQ(Run("echo \"no\" >&2; echo out"), "0out 1no ! error");
    EXPECT_EQ(Run("echo ${PATH##*:}"), "0/own/path done");
    // More error output than a pipe holds, before any other output.
    std::string flood = Run("yes x | head -c 200000 >&2; echo out");
    EXPECT_TRUE(flood.starts_with("0out 1x ! ") && flood.ends_with("error"));
}

TEST_F(Shell, MissingShellIsLoggedAndNothingElse) {
    std::string shell = std::exchange(ShellHelper::shellApp, "");
    EXPECT_EQ(Run("true"), "! ");
    ShellHelper::shellApp = shell;
}

}  // namespace talvenor
