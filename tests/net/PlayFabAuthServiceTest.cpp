#include <nlohmann/json.hpp>

#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "engine/io/Preferences.h"
#include "net/accounts/PlayFabAuthService.h"
#include "platform/Device.h"
#include "support/EngineTest.h"
#include "support/TestAccounts.h"

namespace talvenor {
namespace {

using Json = TestAccounts::Json;

struct PlayFabAuthServiceTest : EngineTest {
    TestAccounts accounts;
    LogWatcher quiet{[](LogLevel, std::string_view) {}};
    Object listener;  // removes its handlers at the end of the test
    std::string outcome;
    std::shared_ptr<CreateParams> create;

    PlayFabAuthServiceTest() {
        Preferences::RemoveAll();
        Listen();
    }
    void Listen() {
        Service().OnLoginSuccess.Add(Ref(&listener),
                                     [this](const auto&, const std::shared_ptr<CreateParams>& params,
                                            const std::shared_ptr<NodeAccount>&) {
                                         outcome = "in";
                                         create = params;
                                     });
        Service().OnLoginFail.Add(Ref(&listener), [this](const PlayFabError&) { outcome = "refused"; });
    }
    static PlayFabAuthService& Service() { return PlayFabAuthService::Instance(); }
    void Store(const char* tokens) { Preferences::SetText(PlayFabAuthService::PREFS_TOKEN_KEY, tokens); }
    std::string LogIn() {
        outcome = "nothing";
        create = nullptr;
        Service().Start();
        return outcome;
    }
};

/// Who the device remembers, and what the account service says, decide what the game server has to create.
TEST_F(PlayFabAuthServiceTest, KnowsWhatTheGameServerHasToCreate) {
    constexpr const char* kKnown = R"({"1":"player","2":[{"0":7,"1":"player","2":"key"}],"3":"player"})";
    constexpr const char* kNode = R"({"1":"master","2":[{"0":7,"1":"player","2":"key"}],"3":"player"})";
    constexpr const char* kTemporary = R"({"1":"master","2":[{"0":5,"1":"5-x","2":"5-x"}],"3":"5-x"})";
    const struct {
        const char *what, *tokens;
        bool isNew;
        int server;  // that the service knows
        const char* outcome;
        bool master, node;
    } cases[] = {{"a new player", "", true, 0, "in", true, false},
                 {"a damaged record", "{", true, 0, "in", true, false},
                 {"a known player", kKnown, false, 7, "in", false, false},
                 {"one without a server", kKnown, false, 0, "in", true, false},
                 {"a node without a server", kNode, false, 0, "in", false, true},
                 {"the first login on another server", kTemporary, true, 0, "in", false, true},
                 {"the same after a lost answer", kTemporary, false, 0, "in", false, true},
                 {"one that the service has forgotten", kKnown, true, 0, "refused", false, false}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        Store(c.tokens);
        accounts.statistics = c.server ? Map<Text, int>{{"server", c.server}} : Map<Text, int>(kEmpty);
        accounts.answers["LoginWithCustomID"] = [&](const Json&) {
            return Json{{"PlayFabId", "player"},
                        {"SessionTicket", "ticket"},
                        {"NewlyCreated", c.isNew},
                        {"InfoResultPayload", accounts.Information()}};
        };
        EXPECT_EQ(LogIn(), c.outcome);
        EXPECT_EQ(create && create->needRegisterMasterAccount, c.master);
        EXPECT_EQ(create && create->needRegisterNodeAccount, c.node);
        if (outcome != "in") continue;
        const auto account = Service().Cluster().GetStartUpAccount();
        ASSERT_TRUE(account);
        EXPECT_EQ(account->playFabId, "player");
        EXPECT_FALSE(account->IsTempAccount());
        EXPECT_EQ(Service().Cluster().accounts.size(), 1u);
    }
}

TEST_F(PlayFabAuthServiceTest, TheDeviceCanBeALogin) {
    accounts.answers["LoginWithAndroidDeviceID"] = accounts.answers["LoginWithCustomID"];
    Service().LoginWithAndroidDevice(nullptr);
    EXPECT_EQ(outcome, "in");
    EXPECT_EQ(Service().Cluster().GetStartUpAccount()->customId, Device::UniqueIdentifier());
}

TEST_F(PlayFabAuthServiceTest, ABlockedDeviceStaysOutside) {
    const std::string device = Device::UniqueIdentifier();
    const std::pair<std::string, const char*> cases[] = {
        {"[\"" + device + "\"]", "nothing"}, {"[\"other\"]", "in"}, {"[]", "in"}, {"no list", "in"}};
    for (const auto& [blocked, expected] : cases) {
        accounts.readOnlyDocuments["Devices_Blocked"] = blocked;
        Preferences::Remove(PlayFabAuthService::PREFS_TOKEN_KEY);
        EXPECT_EQ(LogIn(), expected) << blocked;
        EXPECT_EQ(Preferences::Has(PlayFabAuthService::PREFS_TOKEN_KEY), expected == std::string("in"));
    }
}

/// The login is the only way back to an account that isn't linked.
TEST_F(PlayFabAuthServiceTest, AReplacedAccountKeepsItsLogin) {
    const auto kept = [] { return Preferences::GetText(PlayFabAuthService::PREFS_REPLACED_KEY); };
    Store(R"({"2":[{"1":"ann","2":"ann's key"}],"3":"ann"})");
    LogIn();
    const auto player = Service().Cluster().GetStartUpAccount()->playFabId;
    Service().SwitchToMasterAccount("bob", "bob's key");
    EXPECT_EQ(Service().Cluster().accounts.size(), 1u);
    EXPECT_NE(kept().find("ann's key"), std::string::npos);
    Service().RemoveLocal();
    EXPECT_NE(kept().find("ann's key"), std::string::npos);
    EXPECT_NE(kept().find("bob's key"), std::string::npos);
    const std::string before = kept();
    Service().RemoveLocal();
    EXPECT_EQ(kept(), before) << "once is enough";
}

TEST_F(PlayFabAuthServiceTest, ARefusedAccountCostsNoOther) {
    const auto next = [&](const char* tokens) {
        Store(tokens);
        accounts.isBroken = true;
        accounts.answers["LoginWithCustomID"] = [](const Json&) -> Json {
            throw PlayFabError{.Error = 1123};
        };
        LogIn();
        Service().LeaveRefusedAccount();
        auto cluster =
            FromJson<ClusterAccount>(Preferences::GetText(PlayFabAuthService::PREFS_TOKEN_KEY, "{}"));
        return cluster->startUpPlayFabId;
    };
    EXPECT_EQ(next(R"({"1":"m","2":[{"1":"a","2":"k"},{"1":"m","2":"k"},{"1":"5-x","2":"5-x"}],"3":"5-x"})"),
              "m");
    EXPECT_EQ(next(R"({"1":"m","2":[{"1":"a","2":"k"},{"1":"5-x","2":"5-x"}],"3":"5-x"})"), "a")
        << "the master was never on this device";
    EXPECT_EQ(next(R"({"1":"m","2":[{"1":"m","2":"k"}],"3":"m"})"), "");
}

}  // namespace
}  // namespace talvenor
