#pragma once

#include "foundation/ManualSingletonMono.h"

namespace talvenor {

class ClientDataPlayer;
class Label;
class MainTabsController;
class MenuSlideButtonController;
class UIBattleTab;
struct ResetParam;

/// The menu: its five pages, the row of buttons that leads to them, and the bar above that tells who the
/// player is. The battlefield lies behind it. While a battle is set up or fought, the battle's own screens
/// take the menu's place.
class MainMenuUI : public ManualSingletonMono<MainMenuUI> {
public:
    Ref<SceneObject> uiContent;
    Ref<SceneObject> fxNextChapter;
    Ref<Label> txtFxChapter;
    Ref<MenuSlideButtonController> tabButtons;
    Ref<MainTabsController> tabController;
    Ref<UIBattleTab> battleTab;

    /// Returns the player who is logged in, or null before the login.
    static ClientDataPlayer* player();

    void ActiveMenuUIContent(bool active);
    void ActiveMainGameUIContent(bool active);

    // What buttons can call.

    void OnTournamentClick();
    void OnClickCLeaderboard();
    void OnClickSetting();
    /// Opens the dialog for the name, or the profile if the player has already chosen a name.
    void ChangeName();
    void OpenStoreTab();
    void OpenHeroInfo();
    /// Handles the back key while nothing lies over the menu or the battle.
    void OnEscapePressed();

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void ShowBattle();
    void OnResetGame(const ResetParam& battle);
    void OnBeginChangeNextChapter() { ActiveMenuUIContent(false); }
    void OnHeroesMovedToPortalChapter();
    void OnCompletedChangeNextChapter();
    void OnFirstObjectInteract(const Ref<SceneObject>& touched);
};

}  // namespace talvenor
