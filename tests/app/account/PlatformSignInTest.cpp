#include <nlohmann/json.hpp>

#include "app/account/LinkAndSwitchEmailComp.h"
#include "app/account/PlatformSignIn.h"
#include "engine/io/Settings.h"
#include "engine/text/Translate.h"
#include "platform/SignInService.h"
#include "support/EngineTest.h"
#include "support/TestAccounts.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

TEST(LinkAndSwitchEmailCompTest, KnowsAddresses) {
    for (const char* good : {"ann@home.net", "a.b-c_d+e@home.sweet-home.co", "9@9.io", "x@a.museum"})
        EXPECT_TRUE(LinkAndSwitchEmailComp::IsEmail(good)) << good;
    for (const char* bad : {"", "ann", "@home.net", "ann@home", "ann@home.n", "ann@.net", "ann@-home.net",
                            "-ann@home.net", "ann_@home.net", "a..b@home.net", "ann@home..net",
                            "ann@home.net ", "ann@home.abcdefghijklmnopqr", "ann@ho@me.net", "änn@home.net"})
        EXPECT_FALSE(LinkAndSwitchEmailComp::IsEmail(bad)) << bad;
    EXPECT_FALSE(LinkAndSwitchEmailComp::IsEmail(std::string(100'000, 'a'))) << "and takes no time for it";
}

struct Listener : UIManager {
    std::string heard;
    Listener() { instance = this; }
    ~Listener() override { instance = nullptr; }
    void Show(MessageBox::MessageItem item) override { heard = item.message; }
};

struct PlatformSignInTest : EngineTest {
    TestAccounts accounts;
    Listener screens;

    PlatformSignInTest() {
        Settings::Set("signIn.FACEBOOK", "token");
        Settings::Set("signIn.OPEN_ID", "token");
    }
    ~PlatformSignInTest() override {
        Settings::Set("signIn.FACEBOOK", "");
        Settings::Set("signIn.OPEN_ID", "");
    }
    void Refuse(const char* operation, int code) {
        accounts.answers[operation] = [code](const auto&) -> TestAccounts::Json {
            throw PlayFabError{.Error = code};
        };
    }
};

TEST_F(PlatformSignInTest, SaysWhyALinkHasFailed) {
    const struct {
        GameAuthType company;
        const char* operation;
        int code;
        const char* term;
    } cases[] = {{GameAuthType::FACEBOOK, "LinkFacebookAccount", 1012, "UI_FB_ALREADY_USE"},
                 {GameAuthType::FACEBOOK, "LinkFacebookAccount", 1011, "UI_PLAYER_ALREADY_LINK_FB"},
                 {GameAuthType::FACEBOOK, "LinkFacebookAccount", 1000, ""},
                 {GameAuthType::OPEN_ID, "LinkOpenIdConnect", 1184, "UI_OPENID_ALREADY_LINK_PLAYER"},
                 {GameAuthType::OPEN_ID, "LinkOpenIdConnect", 1000, "UI_LINK_OPENID_ERROR"}};
    for (const auto& c : cases) {
        Refuse(c.operation, c.code);
        screens.heard = "";
        bool isLinked = true;
        PlatformSignIn::LinkAccount(c.company, "me", [&](bool has) { isLinked = has; });
        EXPECT_FALSE(isLinked);
        EXPECT_EQ(screens.heard, *c.term ? Translate(c.term) : "") << c.operation << c.code;
    }
}

TEST_F(PlatformSignInTest, ACompanyThatNeverAnswersIsNotAwaitedForEver) {
    struct Silent : SignInService {
        using SignInService::SignInService;
        void SignIn(std::function<void(std::string)> done) override { late = std::move(done); }
        std::function<void(std::string)> late;
    };
    const auto silent = std::make_shared<Silent>(GameAuthType::FACEBOOK);
    const auto before = std::exchange(SignInService::Of(GameAuthType::FACEBOOK), silent);
    int answers = 0;
    PlatformSignIn::LinkAccount(GameAuthType::FACEBOOK, "me", [&](bool) { ++answers; });
    Loop::Run(60);
    EXPECT_EQ(answers, 0) << "people type slowly";
    Loop::Run(61);
    EXPECT_EQ(answers, 1);
    silent->late("token");
    EXPECT_EQ(answers, 1);
    SignInService::Of(GameAuthType::FACEBOOK) = before;
}

}  // namespace
}  // namespace talvenor
