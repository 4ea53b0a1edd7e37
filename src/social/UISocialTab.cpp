#include "social/UISocialTab.h"

#include <string>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Toggle.h"
#include "heroes/HeroSignals.h"
#include "model/battle/GameMode.h"
#include "ui/AddPanel.h"
#include "ui/UIManager.h"
#include "ui/menu/MainTabsController.h"
#include "ui/menu/UIRemote.h"
#include "ui/widgets/ChangeSubtabComp.h"

namespace talvenor {

DESCRIBE(UISocialTab, MEMBERS(ChatTab, FriendTab, ClanTab, comp, listToggleUIContent),
         Operation<&Self::OnChangeSubTabClicked>(), Operation<&Self::ToggleClan>(),
         Operation<&Self::ToggleFriend>(), Operation<&Self::ToggleChat>(), Operation<&Self::OnChangedTab>());

void UISocialTab::OnCreated() {
    int place = 0;
    for (const Ref<SceneObject>& holder : {ClanTab, FriendTab, ChatTab})
        listToggleUIContent[place++]->Owner().SetActive(AddPanel(holder, "UI" + std::string(holder->name)));
    Messages::Listen<&UISocialTab::ComeBack>(MessageType::OnClosePopupSetupTeam, this);
    Messages::Listen<&UISocialTab::OnResetGame>(MessageType::OnResetGame, this);
}

void UISocialTab::OnEnabled() {
    Messages::ListenWhileShown<&UISocialTab::Hide>(MessageType::OnShowPopupSetupTeam, this);
    Messages::ListenWhileShown<&UISocialTab::Hide>(MessageType::OnStartReplay, this);
}
void UISocialTab::OnChangeSubTabClicked(int value) { comp->currentIdx = value; }

void UISocialTab::Choose(int tab) {
    if (listToggleUIContent[tab]->Owner().IsActive()) listToggleUIContent[tab]->SetOn(true);
}

void UISocialTab::OnChangedTab() {
    int place = 0;
    for (const Ref<SceneObject>& holder : {ClanTab, FriendTab, ChatTab}) {
        const bool isOn = listToggleUIContent[place]->IsOn();
        holder->SetActive(isOn);
        if (isOn) comp->currentIdx = place;
        ++place;
    }
}

// --- Before and after battles

void UISocialTab::Hide() { Owner().SetActive(false); }

/// Shows the page again with the tab that the player left, unless he is on another page of the menu. After a
/// friendly battle, that tab stays chosen until he opens the page himself.
void UISocialTab::ComeBack(GameMode mode) {
    if (Owner().IsActive()) return;
    const Ref<MainTabsController> menu = MainTabsController::instance;
    const bool isHere = !menu || menu->currentTabIndex == MainTabsController::Tab::Social;
    if (isHere || mode == GameMode::FRIENDLY_BATTLE) comp->flagResetIndex = false;
    if (isHere) Owner().SetActive(true);
}

void UISocialTab::OnResetGame(const ResetParam& battle) {
    ComeBack(battle.gameMode);
    if (battle.gameMode == GameMode::FRIENDLY_BATTLE && !Owner().IsActive())
        UIRemote::Show({UIDirection::TAB_SOCIAL, UIDirection::TAB_FRIEND});
}

}  // namespace talvenor
