#pragma once

#include "BackendTest.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/input/Input.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "modes/campaign/UIBattleTab.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/accounts/PlayFabWebClient.h"
#include "net/api/ServerAPINetwork.h"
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
    /// The dialog in front, when it is one of this class.
    template <class Dialog>
    Dialog* Front() {
        return dynamic_cast<Dialog*>(UIDialogManager::Instance().GetTopDialogShowing().Get());
    }
    PopupResult* Result() { return Front<PopupResult>(); }
    PopupSetupTeam* TeamSetup() { return Front<PopupSetupTeam>(); }
    UIMessageBox& Question() { return *static_cast<Overlays&>(UIManager::Instance()).messageBox; }
    /// Once nothing that is still loading covers the screen.
    void Tap(Vector2 place) {
        Wait([] { return !UIManager::Instance().IsShowingLoading(); });
        for (Touch::Phase phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
            Input::FeedTouch(0, phase, place);
            Loop::Frame(0.02);
        }
    }
    /// Once the player has seen it.
    void Tap(const Ref<SceneObject>& button) {
        Loop::Run(0.3);
        const auto corners = button->Get<Box>()->WorldCorners();
        Tap(Vector2((corners[0] + corners[2]) * 0.5f));
    }
    /// A dialog once it has opened.
    template <class Dialog>
    Dialog& Open(UIDialogName name, std::any parameter = {}) {
        OpenDialog(name, std::move(parameter));
        Loop::Run(0.3);
        return dynamic_cast<Dialog&>(*UIDialogManager::Instance().GetDialogShownByDialogName(name));
    }
    /// Whoever has joined after a battle introduces himself first.
    void MeetNewHeroes() { UIManager::Instance().HideDialog(UIDialogName::PopupNewHero); }
    void Fight() {
        MeetNewHeroes();
        Tap(&Menu()->btnStartBattle->Owner());
        ASSERT_TRUE(TeamSetup());
        Tap(&TeamSetup()->btnFight->Owner());
        ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    }
    void CutTheConnection() {
        Me().Disconnect();
        ASSERT_TRUE(Wait([&] { return Question().isShown(); }));
        EXPECT_EQ(Question().contentMessage->GetText(), Translate("UI_RECONNECT"));
    }
};

}  // namespace talvenor::backend
