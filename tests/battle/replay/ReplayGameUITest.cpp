#include <thread>

#include "battle/GameManager.h"
#include "battle/replay/Recording.h"
#include "battle/replay/ReplayGameUI.h"
#include "battle/replay/ReplayPackets.h"
#include "engine/io/Preferences.h"
#include "engine/io/Settings.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/TextInput.h"
#include "foundation/SceneName.h"
#include "model/config/GameConfigManager.h"
#include "support/EngineTest.h"
#include "support/TestScreens.h"
#include "support/WebServer.h"

namespace talvenor {

TEST(ReplayGameUI, PlaysWhatIsStoredUnderANumber) {
    Loop::Reset();
    GameConfigManager::LoadAll();
    TestScreens screens;
    Recording recording;
    recording.Add(0, ReplayType::TIME_COUNTDOWN, ReplayIntPacket());
    recording.EndStep();
    std::atomic<int> asked = 0;
    const WebServer store([&, stored = recording.Pack(60)](const std::string& request) {
        ++asked;
        return WebServer::Reply(request.starts_with("GET /replays/replay/7 ") ? 200 : 404, stored);
    });
    Settings::Set("replays.url", store.Url("/replays/"));
    Scenes::Load(SceneName::Replay);
    Loop::Run(0.1);

    const Ref<ReplayGameUI> panel = Scenes::Find<ReplayGameUI>();
    Preferences::SetInt("X2Speed", 1);
    for (const char* name : {"", " ", "../7", "7?x", "seven"}) {
        panel->inputReplayId->SetText(name);
        panel->OnClickedReplayGame();
    }
    EXPECT_EQ(Preferences::GetInt("X2Speed"), 1);
    EXPECT_EQ(screens.floating.size(), 3u) << "nothing was asked for twice";
    const auto watch = [&](const char* name, auto isDone) {
        panel->inputReplayId->SetText(name);
        panel->OnClickedReplayGame();
        for (int i = 0; i < 2000 && !isDone(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            Loop::Frame(0.001);
        }
        EXPECT_TRUE(isDone()) << name;
    };
    watch("8", [&] { return screens.floating.size() == 4; });
    EXPECT_FALSE(GameManager::instance->isReplay);
    GameManager::instance->setup = {.gameMode = GameMode::TOWER, .team = 2, .opponentName = "Ann"};
    watch("7", [] { return GameManager::instance->isReplay; });
    const BattleSetup& shown = GameManager::instance->setup;
    EXPECT_EQ(shown.gameMode, GameMode::CAMPAIGN);
    EXPECT_EQ(shown.team, 0);
    EXPECT_EQ(shown.opponentName, "") << "nothing is left of the last battle";
    EXPECT_EQ(asked, 2);
    EXPECT_EQ(Preferences::GetInt("X2Speed"), 0);
    Settings::Set("replays.url", "");
    Loop::Reset();
}

}  // namespace talvenor
