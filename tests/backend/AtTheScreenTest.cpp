#include "BackendTest.h"
#include "app/GameAuthenUIv2.h"
#include "app/GameServerSuggestion.h"
#include "app/PlayFabWebClient.h"
#include "engine/input/Input.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "net/api/ServerAPINetwork.h"
#include "ui/Overlays.h"
#include "ui/UIMessageBox.h"

namespace talvenor::backend {

/// The game as it starts, and somebody who reads the screen and taps on it.
struct AtTheScreenTest : BackendTest {
    std::unique_ptr<PlayFabWebClient> accounts;

    AtTheScreenTest() {
        Preferences::RemoveAll();
        Start();
    }
    ~AtTheScreenTest() override {
        Loop::Reset();
        PlayFabClient::Instance = nullptr;
    }

    void Start() {
        Loop::Reset();
        NetApiConfig::Instance().secret = "open sesame";
        NetApiConfig::Instance().buildVersion = "7";
        accounts = std::make_unique<PlayFabWebClient>(backend->Url());
        PlayFabClient::Instance = accounts.get();
        Scenes::Load("scene_startup");
    }
    bool Wait(auto condition) {
        return Until(condition, [] { Loop::Frame(0.02); });
    }
    bool IsWelcome() {
        auto login = Scenes::Find<GameAuthenUIv2>();
        return login && login->txtStatus->GetText() == Translate("UI_START_GAME");
    }
    UIMessageBox& Question() { return *static_cast<Overlays&>(UIManager::Instance()).messageBox; }
    void Tap(const Ref<SceneObject>& button) {
        auto corners = button->Get<Box>()->WorldCorners();
        for (Touch::Phase phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
            Input::FeedTouch(0, phase, (corners[0] + corners[2]) * 0.5f);
            Loop::Frame(0.02);
        }
    }
    void CutTheConnection() {
        ServerAPINetwork::GetPlayerMe()->Disconnect();
        ASSERT_TRUE(Wait([&] { return Question().IsShown(); }));
        EXPECT_EQ(Question().contentMessage->GetText(), Translate("UI_RECONNECT"));
    }
};

TEST_F(AtTheScreenTest, LogsInAndAsksAfterACut) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const Text id = ServerAPINetwork::GetPlayerMe()->PlayerId;
    auto isBack = [&] { return ServerAPINetwork::GetPlayerMe()->IsValidConnection(); };

    CutTheConnection();
    Tap(Question().Btn02);
    EXPECT_FALSE(Question().IsShown());
    EXPECT_TRUE(Wait(isBack)) << "again";
    EXPECT_FALSE(UIManager::Instance().IsShowingLoading());

    const Ref<GameAuthenUIv2> before = Scenes::Find<GameAuthenUIv2>();
    CutTheConnection();
    Tap(Question().Btn01);
    EXPECT_TRUE(Wait([&] { return !before && IsWelcome() && isBack(); })) << "from the beginning";
    EXPECT_EQ(ServerAPINetwork::GetPlayerMe()->PlayerId, id);
}

/// As after the removal of the back end's folder.
TEST_F(AtTheScreenTest, AnAccountThatIsGoneBeginsAnew) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const Text id = ServerAPINetwork::GetPlayerMe()->PlayerId;
    std::filesystem::remove_all(folder);
    Restart();
    Start();
    EXPECT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_NE(ServerAPINetwork::GetPlayerMe()->PlayerId, id);
}

}  // namespace talvenor::backend
