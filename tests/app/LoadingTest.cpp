#include "app/LoadingSceneTransition.h"
#include "app/ProgressBar.h"
#include "assets/delivery/GameResourceManager.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "net/accounts/PlayFabClient.h"
#include "net/api/ServerAPINetwork.h"
#include "support/EngineTest.h"
#include "ui/Overlays.h"
#include "ui/UIMessageBox.h"

namespace talvenor {

/// An account service that never answers.
struct SilentAccounts : PlayFabClient {
    void Send(const Text&, const std::string&, const Json&, Answer) override {}
};

struct LoadingTest : EngineTest {
    SilentAccounts accounts;
    std::string logins;
    LogWatcher quiet{[](LogLevel, std::string_view) {}};

    LoadingTest() {
        PlayFabClient::Instance = &accounts;
        Overlays::Open();
        GameResourceManager::Open();
        ServerAPINetwork::Instance().OnLoginStatus.Add([this](LOGIN_STEP step) {
            if (step == LOGIN_STEP::STARTING_LOGIN_PLAYFAB) logins += '!';
        });
    }
    ~LoadingTest() override { PlayFabClient::Instance = nullptr; }
    static GameAssetManager& Content() { return *GameResourceManager::Instance()->gameAssetDelivery; }
    static LoadingSceneTransition& Enter() {
        Scenes::Load("scene_login");
        Loop::Frame(0.01);
        Loop::Frame(0.01);
        return *Scenes::Find<LoadingSceneTransition>();
    }
    static bool ShowsBar(const LoadingSceneTransition& loading) {
        return loading.progressBar->Owner().IsShown();
    }
};

TEST_F(LoadingTest, TheLoginBeginsOnceWhetherTheContentIsThereOrNot) {
    LoadingSceneTransition& first = Enter();
    EXPECT_EQ(logins, "!");
    EXPECT_TRUE(ShowsBar(first));
    ServerAPINetwork::Instance().UpdateLoginStatus(LOGIN_STEP::CONNECT_TO_SERVER);
    EXPECT_EQ(first.txtStatus->GetText(), Translate("UI_LOADING_DATA") + "...");
    Loop::Run(0.2);
    EXPECT_EQ(first.State(), LoadingSceneState::LOADING_COMPLETE);
    EXPECT_GT(first.progressBar->slider->Value(), 0);
    Loop::Run(1);
    EXPECT_FALSE(ShowsBar(first));
    EXPECT_EQ(first.txtStatus->GetText(), Translate("UI_CONNECT_TO_SERVER"));
    EXPECT_EQ(logins, "!");

    LoadingSceneTransition& later = Enter();
    EXPECT_FALSE(ShowsBar(later));
    Loop::Run(0.2);
    EXPECT_EQ(logins, "!!");
}

TEST_F(LoadingTest, AFailedDownloadCanBeSkipped) {
    Content().fastfollowAssetPackNameList = {"lost"};
    Enter();
    Loop::Run(0.2);
    EXPECT_FALSE(Content().LoadResourceDone);
    UIMessageBox& question = *static_cast<Overlays&>(UIManager::Instance()).messageBox;
    EXPECT_EQ(question.contentMessage->GetText(), Translate("UI_DOWNLOAD_RESOURCES_FAILED"));
    question.OnBtnClick(0);
    Loop::Run(0.2);
    EXPECT_TRUE(Content().LoadResourceDone);
    EXPECT_FALSE(question.isShown());
}

TEST_F(LoadingTest, TheBarMovesAlikeAtEveryFrameRateAndArrives) {
    const Ref<SceneObject> object = SceneObject::Create("bar");
    ProgressBar& bar = object->Add<ProgressBar>([&](ProgressBar& made) {
        made.slider = &object->Add<Slider>();
        made.percentLabel = &object->Add<Label>();
    });
    Loop::Frame(0.1);
    const auto after = [&](int frames) {
        bar.slider->SetValue(0);
        bar.SetPercentComplete(0.5f);
        for (int i = 0; i < frames; ++i) Loop::Frame(0.1 / frames);
        return bar.slider->Value();
    };
    EXPECT_NEAR(after(3), after(12), 0.001f);
    Loop::Run(1);
    EXPECT_EQ(bar.slider->Value(), 0.5f);
    EXPECT_EQ(bar.percentLabel->GetText(), "50.0%");
}

}  // namespace talvenor
