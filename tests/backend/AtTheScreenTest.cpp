#include "BackendTest.h"
#include "app/CampaignBattle.h"
#include "app/GameServerSuggestion.h"
#include "app/PlayFabWebClient.h"
#include "app/settings/PopupChangeName.h"
#include "app/settings/PopupClaimRedemptionCode.h"
#include "battle/GameManager.h"
#include "battle/hud/PopupResult.h"
#include "config/ConfigTip.h"
#include "engine/input/Input.h"
#include "engine/io/Preferences.h"
#include "engine/io/Settings.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "modes/campaign/UIBattleTab.h"
#include "net/api/ServerAPINetwork.h"
#include "shop/CurrencyController.h"
#include "ui/Dialogs.h"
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
    /// Whether the menu waits for a tap.
    bool IsWelcome() {
        const Ref<UIBattleTab> menu = Menu();
        return menu && !Scenes::IsLoading() && !menu->txtStage->GetText().empty() &&
               menu->btnStartBattle->IsInteractable();
    }
    Ref<UIBattleTab> Menu() { return Scenes::Find<UIBattleTab>(); }
    ClientDataPlayer& Me() { return *ServerAPINetwork::GetPlayerMe(); }
    PopupResult* Result() {
        return dynamic_cast<PopupResult*>(UIDialogManager::Instance().GetTopDialogShowing().Get());
    }
    UIMessageBox& Question() { return *static_cast<Overlays&>(UIManager::Instance()).messageBox; }
    void Tap(const Ref<SceneObject>& button) {
        auto corners = button->Get<Box>()->WorldCorners();
        for (Touch::Phase phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
            Input::FeedTouch(0, phase, (corners[0] + corners[2]) * 0.5f);
            Loop::Frame(0.02);
        }
    }
    void Fight() {
        Tap(&Menu()->btnStartBattle->Owner());
        ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    }
    void CutTheConnection() {
        Me().Disconnect();
        ASSERT_TRUE(Wait([&] { return Question().isShown(); }));
        EXPECT_EQ(Question().contentMessage->GetText(), Translate("UI_RECONNECT"));
    }
};

TEST_F(AtTheScreenTest, ThePublishersTablesComeBeforeTheShippedOnes) {
    const std::string bundles = Files::Data("backend/bundles");
    const ConfigTip* shipped = GameConfigManager::configTip;
    Files::Write(bundles + "/gameconfigs.bundle/ConfigTip.tsv", "id\ttip\n1\tRest.\n");
    Settings::Set("bundles.url", backend->Url() + "/bundles");
    ASSERT_TRUE(Wait([&] { return GameConfigManager::configTip != shipped; }));
    EXPECT_EQ(GameConfigManager::configTip->GetConfigById(1)->tip, "Rest.");
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    GameConfigManager::configTip = const_cast<ConfigTip*>(shipped);
    Settings::Set("bundles.url", "");
    std::filesystem::remove_all(bundles);
}

TEST_F(AtTheScreenTest, LogsInAndAsksAfterACut) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const Text id = Me().PlayerId;
    auto isBack = [&] { return Me().IsValidConnection(); };

    CutTheConnection();
    Tap(Question().Btn02);
    EXPECT_FALSE(Question().isShown());
    EXPECT_TRUE(Wait(isBack)) << "again";
    EXPECT_FALSE(UIManager::Instance().IsShowingLoading());

    const Ref<UIBattleTab> before = Menu();
    CutTheConnection();
    Tap(Question().Btn01);
    EXPECT_TRUE(Wait([&] { return !before && IsWelcome() && isBack(); })) << "from the beginning";
    EXPECT_EQ(Me().PlayerId, id);
}

TEST_F(AtTheScreenTest, WinsAStageAndGoesOnToTheNext) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    Tap(Menu()->pnlTeam->Child(0)->FindChild("btnLevelUp"));
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_EQ(Me().Currency.Gold, 960);
    Fight();
    ASSERT_TRUE(Wait([&] { return Result(); }));
    EXPECT_EQ(Result()->txtResult->GetText(), Translate("UI_VICTORY"));
    Tap(Result()->Owner().FindChild("Shade"));
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_EQ(Menu()->txtStage->GetText(), "Stage 1-2");
    EXPECT_EQ(Me().Currency.Gold, 1160);
    EXPECT_EQ(Scenes::Find<CampaignBattle>()->team.size(), 3u) << "a hero has joined";
}

TEST_F(AtTheScreenTest, AVictoryCountsOnceWhateverTheConnectionDoes) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    auto expectNext = [&](const char* stage, int gold) {
        ASSERT_TRUE(Wait([&] { return Result(); }));
        Tap(Result()->Owner().FindChild("Shade"));
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
        EXPECT_EQ(Menu()->txtStage->GetText(), stage);
        EXPECT_EQ(Me().Currency.Gold, gold);
    };
    Fight();
    CutTheConnection();
    ASSERT_TRUE(Wait([&] { return GameManager::instance->isEndGame; }));
    Tap(Question().Btn02);
    expectNext("Stage 1-2", 1200);

    Fight();
    while (kept.Statistic("stage") == 102) {
        Loop::Frame(0.02);
        backend->Update(std::chrono::milliseconds(1));
    }
    // The answer finds nobody: the player has left the game for a moment.
    APINetworkHandler& connection = *ServerAPINetwork::Instance().Handler();
    connection.Stop();
    for (bool hasFocus : {false, true}) connection.OnApplicationFocusOrUnPause(hasFocus);
    expectNext("Stage 1-3", 1460);
}

TEST_F(AtTheScreenTest, ANewNameIsFreeOnceAndACodeWorksOnce) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    auto open = [](UIDialogName name) {
        UIManager::Instance().ShowDialog(name);
        Loop::Run(0.3);
        return UIManager::Instance().GetTopDialogShowing();
    };
    for (const char* name : {"Freya", "Sigrun"}) {
        auto* dialog = static_cast<PopupChangeName*>(open(UIDialogName::PopupChangeName).Get());
        dialog->InputField->SetText(name);
        dialog->OnClickedOK();
        ASSERT_TRUE(Wait([&] { return Me().Profile.DisplayName() == name && Question().isShown(); }));
        UIManager::Instance().HideAllActiveMessageBox();
    }
    EXPECT_EQ(Me().Currency.Gem, 0);
    EXPECT_EQ(Scenes::Find<CurrencyController>()->txtUserName->GetText(), "Sigrun");

    for (bool isFirst : {true, false}) {
        auto* dialog =
            static_cast<PopupClaimRedemptionCode*>(open(UIDialogName::PopupClaimRedemptionCode).Get());
        dialog->InputField->SetText(" welcome ");
        dialog->OnConfirmClick();
        ASSERT_TRUE(Wait([&] { return dialog->state == DialogState::Hidden; }));
        EXPECT_EQ(UIDialogManager::Instance().IsDialogActivating(UIDialogName::PopupReward), isFirst);
        UIManager::Instance().HideDialog(UIDialogName::PopupReward);
    }
    EXPECT_EQ(Me().Currency.Gem, 100);
}

/// As after the removal of the back end's folder.
TEST_F(AtTheScreenTest, AnAccountThatIsGoneBeginsAnew) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const Text id = Me().PlayerId;
    std::filesystem::remove_all(folder);
    Restart();
    Start();
    EXPECT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_NE(Me().PlayerId, id);
}

}  // namespace talvenor::backend
