#include <gmock/gmock.h>

#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/io/Settings.h"
#include "engine/text/Format.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PlayerNotice.h"
#include "platform/AnalyticsServices.h"
#include "platform/GameAnalytic.h"
#include "platform/ZKFirebaseAPI.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct GameAnalyticTest : EngineTest {
    GameAnalyticTest() {
        ZKFirebaseAPI::IsInitialized = true;
        Settings::Set("adjust.tutorial_begin", "abc123");
        Settings::Set("adjust.complete_chapter2", "def456");
        AnalyticsServices::Firebase.Add(Ref(&listener), [this](std::string_view event, const auto& details) {
            std::string line = "Firebase " + std::string(event);
            for (const auto& [name, value] : details) {
                line += " " + name + "=";
                std::visit([&](const auto& kind) { line += Format("{0}", kind); }, value);
                line += "ift"[value.index()];  // int64_t, fraction, text
            }
            told.push_back(line);
        });
        AnalyticsServices::AppsFlyer.Add(Ref(&listener), [this](std::string_view event, const auto& details) {
            told.push_back("AppsFlyer " + std::string(event) + Written(details));
        });
        AnalyticsServices::Adjust.Add(Ref(&listener), [this](const AnalyticsServices::AdjustEvent& event) {
            told.push_back("Adjust " + event.token + Written(event.partnerParameters));
        });
    }
    ~GameAnalyticTest() override {
        ZKFirebaseAPI::IsInitialized = false;
        GameAnalytic::useDelay = false;
        Settings::Set("adjust.tutorial_begin", "");
        Settings::Set("adjust.complete_chapter2", "");
        PFDataManager::Instance().notices = nullptr;
    }
    static std::string Written(const AnalyticsServices::Texts& details) {
        std::string text;
        for (const auto& [name, value] : details) text += " " + name + "=" + value;
        return text;
    }
    std::vector<std::string> Told() { return std::exchange(told, {}); }

    Object listener;
    std::vector<std::string> told;
};

TEST_F(GameAnalyticTest, EachEventGoesToItsServices) {
    GameAnalytic::CompleteChapter(2);
    EXPECT_THAT(Told(), ElementsAre("Firebase complete_chapter2", "Adjust def456"));
    GameAnalytic::TutorialBegin(7);
    EXPECT_THAT(Told(), ElementsAre("Firebase tutorial_begin tutorial_id=7t",
                                    "AppsFlyer tutorial_begin tutorial_id=7"));

    GameAnalytic::useDelay = true;
    GameAnalytic::CompleteChapter(2);
    GameAnalytic::TutorialBegin(7);
    GameAnalytic::useDelay = false;
    ZKFirebaseAPI::IsInitialized = false;  // checked when the event is sent, not when it happens
    Loop::Run(4.9);
    EXPECT_THAT(Told(), IsEmpty());
    Loop::Run(0.2);
    EXPECT_THAT(Told(), ElementsAre("AppsFlyer complete_chapter2", "Adjust abc123 tutorial_id=7",
                                    "AppsFlyer tutorial_begin tutorial_id=7"));
}

TEST_F(GameAnalyticTest, ValuesKeepTheirKindWhereTheServiceHasOne) {
    GameAnalytic::AddCustomEvent("many",
                                 {{"a", 7}, {"b", "7"}, {"c", 4000000000u}, {"d", true}, {"e", 4.99}});
    EXPECT_THAT(Told(), ElementsAre("Firebase many a=7i b=7t c=4000000000i d=Truet e=4.99f",
                                    "AppsFlyer many a=7 b=7 c=4000000000 d=True e=4.99"));
    std::string logged;
    const LogWatcher watching([&](LogLevel, std::string_view line) { logged = line; });
    GameAnalytic::AddCustomEvent("poor", {{"a", 7}, {"b", Text()}});
    EXPECT_THAT(Told(), ElementsAre("Firebase poor", "AppsFlyer poor a=7 b="));
    EXPECT_THAT(logged, HasSubstr("no value for b"));
}

TEST_F(GameAnalyticTest, EventsToComeSayByThemselvesWhatTheyTell) {
    GameAnalytic::NormalQuestCompleted(3, 17);
    GameAnalytic::RenewQuest();
    EXPECT_THAT(Told(), ElementsAre("Firebase normal_quest_completed quest_length=3i quest_id=17t",
                                    "AppsFlyer normal_quest_completed quest_length=3 quest_id=17",
                                    "Firebase renew_quest"));
}

TEST_F(GameAnalyticTest, OnlySomeCurrenciesAreReported) {
    ZKFirebaseAPI::IsInitialized = false;
    GameAnalytic::EarnVirtualCurrency({{"GE", 50}, {"vipExp", 3}, {"HC", 2}}, "mail_gift_reward");
    EXPECT_THAT(Told(), ElementsAre("AppsFlyer earn_gem value=50 context=mail_gift_reward",
                                    "AppsFlyer earn_hero_coin value=2"));
}

TEST_F(GameAnalyticTest, TheFirstPurchaseIsToldOnce) {
    ZKFirebaseAPI::IsInitialized = false;
    const ClientDataPlayer me("me");
    const auto buy = [&] { GameAnalytic::CheckSendFirstPurchase(&me, "gems", 4.99, "EUR"); };
    buy();
    EXPECT_THAT(Told(), IsEmpty()) << "whether it is the first is not known yet";
    EXPECT_EQ(PFDataManager::Instance().notices, nullptr);
    PFDataManager::Instance().notices = std::make_shared<PlayerNotice>();
    buy();
    buy();
    EXPECT_THAT(Told(),
                ElementsAre("AppsFlyer first_purchase level=1 played_days=0 pack_name=gems value=4.99 "
                            "currency=EUR server=0"));
}

}  // namespace
}  // namespace talvenor
