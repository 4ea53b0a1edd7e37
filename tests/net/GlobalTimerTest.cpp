#include <nlohmann/json.hpp>

#include "engine/core/Log.h"
#include "engine/io/Preferences.h"
#include "engine/io/Settings.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "foundation/Version.h"
#include "net/accounts/GlobalTimer.h"
#include "net/accounts/PlayFabAuthService.h"
#include "spare/GameAuthenUI.h"
#include "spare/realtime/ZKNetClient.h"
#include "support/EngineTest.h"
#include "support/TestAccounts.h"
#include "ui/Overlays.h"
#include "ui/UIMessageBox.h"

namespace talvenor {
namespace {

const DateTime kEvening = DateTime::Of(2026, 12, 31, 23, 59, 50);

struct GlobalTimerTest : EngineTest {
    TestAccounts accounts;
    LogWatcher quiet{[](LogLevel, std::string_view) {}};

    GlobalTimerTest() {
        GlobalTimer::gotServerTime = false;
        Clock::SetUtcNow(kEvening.AddDays(-40));  // the device's clock is wrong
        accounts.answers["GetTime"] = [](const TestAccounts::Json&) {
            return TestAccounts::Json{{"Time", kEvening.ToText()}};
        };
        PlayFabClient::LogIn({.PlayFabId = "player", .SessionTicket = "ticket"});
        SceneObject::Create("clock")->Add<GlobalTimer>();
        Loop::Frame(0.01);
    }
    ~GlobalTimerTest() override {
        PlayFabClient::Instance = nullptr;
        GlobalTimer::SetTimeServer(Clock::UtcNow());
        GlobalTimer::gotServerTime = false;
        Clock::SetUtcNow({});
    }
};

}  // namespace

TEST_F(GlobalTimerTest, ADayBeginsOnceWhenTheServerSaysSoAndAlsoAfterASleep) {
    int days = 0;
    const Subscription listening = GlobalTimer::OnChangedDay().Add([&] { ++days; });
    GlobalTimer::GetServerTime();
    EXPECT_EQ(GlobalTimer::timeServer(), kEvening);
    Clock::SetTimeScale(0);  // a paused battle
    Loop::Run(9);
    EXPECT_EQ(days, 0);
    Loop::Run(3);
    EXPECT_EQ(days, 1);
    Loop::Run(5);
    EXPECT_EQ(days, 1);
    Clock::SetUtcNow(Clock::UtcNow().AddDays(3));
    Loop::Run(2);
    EXPECT_EQ(days, 2);
    GlobalTimer::OnChangedDay().Remove(listening);
}

TEST_F(GlobalTimerTest, WithoutAnAnswerTheDevicesClockCounts) {
    accounts.isBroken = true;
    std::string answers;
    GlobalTimer::GetServerTime([&](bool hasAnswered) { answers += hasAnswered ? "yes" : "no"; });
    EXPECT_EQ(accounts.asked["GetTime"], 5);
    EXPECT_EQ(answers, "no");
    EXPECT_TRUE(GlobalTimer::gotServerTime);
}

/// The older login, with the buttons of a plain screen.
struct GameAuthenUITest : GlobalTimerTest {
    GameAuthenUI& login = SceneObject::Create("login")->Add<GameAuthenUI>();
    ZKNetClient& client = SceneObject::Create("client")->Add<ZKNetClient>();
    int connected = 0;

    GameAuthenUITest() {
        Preferences::RemoveAll();
        Overlays::Open();
        login.txtStatus = &SceneObject::Create("status")->Add<Label>();
        client.OnConnectToPlayfabSuccess.Add([this] { ++connected; });
        Loop::Frame(0.01);
    }
    static std::string Message() {
        UIMessageBox& box = *static_cast<Overlays&>(UIManager::Instance()).messageBox;
        return box.isShown() ? std::string(box.contentMessage->GetText()) : "";
    }
};

TEST_F(GameAuthenUITest, TheDevicesOwnAccountIsKeptOnceItHasWorked) {
    const auto let = accounts.answers["LoginWithCustomID"];
    accounts.answers["LoginWithCustomID"] = [](const TestAccounts::Json&) -> TestAccounts::Json {
        throw PlayFabError{.Error = PlayFabError::ServiceUnavailable};
    };
    login.CheckAuthOnLaunch();
    EXPECT_NE(Message(), "");
    EXPECT_FALSE(Preferences::Has("CustomUID"));
    UIManager::Instance().HideAllActiveMessageBox();

    std::string used;
    accounts.answers["LoginWithCustomID"] = [&](const TestAccounts::Json& request) {
        used = request["CustomId"];
        return let(request);
    };
    login.CheckAuthOnLaunch();
    EXPECT_EQ(used.size(), 36u);
    EXPECT_EQ(Preferences::GetText("CustomUID"), used);
    Loop::Run(0.1);
    EXPECT_EQ(connected, 1);
    EXPECT_EQ(client.SessionTicket, "ticket");
}

TEST_F(GameAuthenUITest, OnlyTheVersionThatIsWantedMayPlay) {
    Settings::Set("realtime.titleData", "STATUS");
    client.serverEnv = ZKNetClient::ServerEnvironment::REAL;
    struct {
        std::string status;
        bool mayPlay;
    } cases[] = {{R"({"clientVersion": " )" + std::string(kVersion) + R"( "})", true},
                 {R"({"clientVersion": "9"})", false},
                 {R"({"maintain": 1, "clientVersion": "9"})", false}};
    for (const auto& c : cases) {
        connected = 0;
        UIManager::Instance().HideAllActiveMessageBox();
        login.Owner().SetActive(true);
        accounts.titleData["STATUS"] = c.status;
        login.CheckAuthOnLaunch();
        Loop::Run(0.1);
        EXPECT_EQ(connected == 1, c.mayPlay) << c.status;
        EXPECT_EQ(Message().empty(), c.mayPlay) << c.status;
    }
}

}  // namespace talvenor
