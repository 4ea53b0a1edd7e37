#pragma once

#include <functional>

#include "BackendTest.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/input/Input.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "engine/ui/Selectable.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "modes/campaign/UIBattleTab.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/accounts/PlayFabWebClient.h"
#include "net/api/ServerAPINetwork.h"
#include "ui/AddPanel.h"
#include "ui/Dialogs.h"
#include "ui/Overlays.h"
#include "ui/UIMessageBox.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/EmptyNote.h"
#include "ui/widgets/OwnedCurrency.h"

namespace talvenor::backend {

/// The whole game from its start, with functions that tap on what the screen shows.
struct AtTheScreenTest : BackendTest {
    static constexpr double kGaps[] = {0.1, 0.2, 0.35, 0.5};  // seconds between the taps of impatient players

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
        const DateTime now = Clock::UtcNow();
        Loop::Reset();
        Clock::SetUtcNow(now);
        accounts = std::make_unique<PlayFabWebClient>(backend->Url());
        PlayFabClient::Instance = accounts.get();
        Scenes::Load("scene_startup");
    }
    /// Lets the game run until something has come true, and then until the server has answered all that the
    /// game has asked. Otherwise a busy machine would show the player's new data before the screen gets the
    /// answer that it waits for.
    bool Wait(auto condition) {
        return WaitFor([&] { return static_cast<bool>(condition()); });
    }
    bool WaitFor(const std::function<bool()>& condition);
    /// Returns true once the menu is ready for taps.
    bool IsWelcome() {
        const Ref<UIBattleTab> menu = Menu();
        return menu && !Scenes::IsLoading() && !menu->txtStage->GetText().empty() &&
               menu->btnStartBattle->IsInteractable();
    }
    Ref<UIBattleTab> Menu() { return Scenes::Find<UIBattleTab>(); }
    ClientDataPlayer& Me() { return *ServerAPINetwork::GetPlayerMe(); }
    /// Returns the dialog in front if it is of this class, otherwise null.
    template <class Dialog>
    Dialog* Front() {
        return dynamic_cast<Dialog*>(UIDialogManager::Instance().GetTopDialogShowing().Get());
    }
    PopupResult* Result() { return Front<PopupResult>(); }
    PopupSetupTeam* TeamSetup() { return Front<PopupSetupTeam>(); }
    UIMessageBox& Question() { return *static_cast<Overlays&>(UIManager::Instance()).messageBox; }
    /// Taps on a place as soon as no loading screen covers it. Questions lie above the loading screen.
    void Tap(Vector2 place) {
        const auto isCovered = [&] {
            return UIManager::Instance().IsShowingLoading() && !Question().isShown();
        };
        if (isCovered()) Wait([&] { return !isCovered(); });
        for (Touch::Phase phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
            Input::FeedTouch(0, phase, place);
            Loop::Frame(0.02);
        }
    }
    /// Taps on a button after a moment in which a player would see it. That is longer if the tap costs
    /// something.
    void Tap(const Ref<SceneObject>& button) {
        const auto* widget = button->Get<Selectable>();
        Loop::Run(widget && !widget->cost.empty() ? 1.2 : 0.3);
        Tap(MiddleOf(button));
    }
    /// Answers a question by the text on a button, as soon as the game asks: Answer("UI_YES").
    void Answer(std::string_view button);
    /// Taps like an impatient player: three times in a row, `gap` seconds apart.
    void TapThrice(Vector2 place, double gap);
    /// Lets the game and its servers run for some seconds of the game's clock.
    void Play(double seconds);
    static Vector2 MiddleOf(const Ref<SceneObject>& widget) {
        const auto corners = widget->Get<Box>()->WorldCorners();
        return Vector2((corners[0] + corners[2]) * 0.5f);
    }
    template <class Dialog>
    Dialog& Open(UIDialogName name, std::any parameter = {}) {
        OpenDialog(name, std::move(parameter));
        Loop::Run(0.3);
        return dynamic_cast<Dialog&>(*UIDialogManager::Instance().GetDialogShownByDialogName(name));
    }
    /// Shows a panel of content/handmade/Widgets by itself, so that a test needn't open the page around it.
    template <class Page>
    Page& Show(const char* name) {
        const Ref<SceneObject> screen = SceneObject::Create("screen");
        screen->Add<Canvas>();
        AddPanel(screen, name);
        Loop::Run(0.1);
        return *screen->GetInChildren<Page>();
    }
    /// Returns the text that says why a list on a page is empty, or an empty text if none says so.
    static std::string EmptyNoteOn(const Component& page) {
        Loop::Frame(0.02);  // because notes check their list with each frame
        for (const Ref<EmptyNote>& note : page.Owner().GetAllInChildren<EmptyNote>())
            if (const auto* label = note->Owner().Get<Label>(); label->IsEnabled())
                return std::string(label->GetText());
        return "";
    }
    static std::string Caption(const Ref<Button>& button) {
        return std::string(button->Owner().GetInChildren<Label>()->GetText());
    }
    static int PriceOn(const Ref<Button>& button) { return std::stoi(Caption(button)); }
    /// Returns what a player sees on a part of the screen: texts, marks, and which buttons work. Leaves out
    /// countdowns, and balances, which approach their new value step by step.
    static std::string Seen(const SceneObject& part) {
        std::string seen;
        for (int i = 0; i < part.ChildCount(); ++i) {
            const SceneObject& child = *part.Child(i);
            if (!child.IsActive() || child.Get<Countdown>() || child.Get<OwnedCurrency>()) continue;
            seen += child.name;
            if (const auto* label = child.Get<Label>()) seen += ": " + std::string(label->GetText());
            if (const auto* widget = child.Get<Selectable>(); widget && !widget->IsInteractable())
                seen += " (off)";
            seen += "\n" + Seen(child);
        }
        return seen;
    }
    /// Checks that a dialog shows the newest data: it must look the same when it is opened again.
    static void ExpectUpToDate(UIDialog& dialog) {
        Loop::Run(0.5);
        const std::string before = Seen(dialog.Owner());
        dialog.Shown();
        Loop::Run(0.5);
        EXPECT_EQ(before, Seen(dialog.Owner())) << ToString(dialog.dialogName);
    }
    /// Closes the dialog that introduces new heroes.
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
    /// Loses the connection in the menu, and waits until the menu is there again.
    void LogInAgain() {
        const Ref<UIBattleTab> before = Menu();
        CutTheConnection();
        Answer("UI_RETRY");
        ASSERT_TRUE(Wait([&] { return !before && IsWelcome() && Me().IsValidConnection(); }));
    }
};

}  // namespace talvenor::backend
