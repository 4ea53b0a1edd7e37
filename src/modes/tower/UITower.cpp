#include "modes/tower/UITower.h"

#include <algorithm>
#include <vector>

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/values/OrEmpty.h"
#include "model/config/ConfigTower.h"
#include "model/modes/TowerKind.h"
#include "model/modes/TowerRaceMode.h"
#include "modes/tower/UITowerLevelComp.h"
#include "net/NetSignals.h"
#include "pvp/PopupLeaderboard.h"
#include "ui/UIManager.h"
#include "ui/menu/MainTabsController.h"
#include "ui/menu/MenuSlideButtonController.h"
#include "ui/popups/PopupInformation.h"

namespace talvenor {

DESCRIBE(UITower, MEMBERS(scroll, towerContent, txtTitleInfo, txtBodyInfo),
         Operation<&Self::OnLeaderboardClick>(), Operation<&Self::OnInforclick>());

using Race = TowerRace;
using Status = UITowerLevelComp::Status;

Ref<UITower> UITower::Find() {
    for (const Ref<SceneObject>& root : Scenes::Roots())
        if (UITower* found = root->GetInChildren<UITower>(true)) return found;
    return nullptr;
}

void UITower::Show(Race tower) {
    TowerRace = tower;
    if (Owner().IsShown()) return SetupTower();
    Owner().SetActive(true);
}

/// Shows the menu's row of buttons, or hides it to make room for the tower.
static void ShowMenuButtons(bool shown) {
    const Ref<MainTabsController> menu = MainTabsController::instance;
    if (menu && menu->slideButtonController) menu->slideButtonController->Owner().SetActive(shown);
}
void UITower::OnEnabled() {
    // At midnight, the server counts the floors anew.
    Messages::ListenWhileShown<&UITower::ShowInfo>(MessageType::OnReceiveSyncDataMessage, this);
    ShowMenuButtons(false);
    SetupTower();
}
void UITower::OnDisabled() {
    climb_.Stop();
    ShowMenuButtons(true);
}

void UITower::SetupTower() {
    climb_.Stop();
    const int current = std::max(1, Me().Statistic.GetTowerLevelByRace(TowerRace));
    if (!cachedCurrentLevel.Find(TowerRace)) cachedCurrentLevel[TowerRace] = current;
    int& seen = cachedCurrentLevel[TowerRace];
    ShowInfo();
    ShowFloors(current);
    if (seen < current) {
        climb_ = Run(Climb(current));
    } else {
        seen = current;
        GoTo(current, 0);
    }
}

void UITower::ShowInfo() {
    if (TowerRace == Race::Normal) {
        txtTitleInfo->SetText(Translate("UI_TOWER_OF_MADNESS"));
        txtBodyInfo->SetText(Translate("UI_TOWER_INFO"));
    } else {
        const TowerRaceMode today = OrEmpty(Me().Data.KeyGameMode.*TowerKind::Of(TowerRace).today);
        txtTitleInfo->SetText(Translate("UI_TOWER_" + ToUpper(ToString(TowerRace))));
        txtBodyInfo->SetText(Translate("UI_RACE_TOWER_INFO", today.countFloorFinished));
    }
}

/// Shows the current floor with two above and two below it. If all are won, it shows the last three.
void UITower::ShowFloors(int current) {
    const ConfigTower& tower = ConfigTower::Of(TowerRace);
    std::vector<const ConfigTowerRecord*> floors;
    const auto add = [&](int level) {
        if (level < 1) return;
        if (const ConfigTowerRecord* floor = tower.GetRecordByIndex(level)) return floors.push_back(floor);
        LogInfo("Cannot load or max tower level {}", level);
    };
    for (int level = current + 2; level >= current; --level) add(level);
    const int behind = floors.empty() ? 3 : 2;
    for (int level = current - 1; level >= current - behind; --level) add(level);

    constexpr int kBelowTheRoof = 1;
    const bool hasTop = !floors.empty() && !tower.GetRecordByIndex(floors.front()->level + 1);
    towerContent->Child(0)->SetActive(hasTop);
    // On a tall screen, the sky is above the roof, but not below the floors.
    towerContent->Get<Box>()->SetPivot({0.5f, hasTop ? 0 : 1});
    Rows(towerContent, floors.size(),
         [&](int i, UITowerLevelComp& floor) {
             const int level = floors[i]->level;
             floor.SetUp(*floors[i], TowerRace,
                         level > current    ? Status::Locked
                         : level == current ? Status::Current
                                            : Status::Passed);
             floor.pnlChallenge->alpha = 1;
             level > current ? floor.PlayLockAnim() : floor.PlayChallengeAnim();
         },
         {.first = kBelowTheRoof, .showFirst = true});
}

Ref<UITowerLevelComp> UITower::FloorOf(int level) const {
    for (int i = 0; i < towerContent->ChildCount(); ++i) {
        auto* floor =
            towerContent->Child(i)->IsActive() ? towerContent->Child(i)->Get<UITowerLevelComp>() : nullptr;
        if (floor && floor->conf && floor->conf->level == level) return floor;
    }
    return nullptr;
}

void UITower::GoTo(int level, float seconds) {
    Layout::Now(*Owner().Get<Box>());
    Tween::StopAll(scroll);
    if (const auto floor = FloorOf(level))
        scroll->CenterOnItem(*floor->Owner().Get<Box>(), seconds);
    else
        scroll->SetVerticalPosition(1);  // the player has won all of them
}

Routine UITower::Climb(int current) {
    constexpr float kRests = 1, kClimbs = 1.2f, kOpens = 0.5f;  // seconds
    const Ref<UITowerLevelComp> floor = FloorOf(current), won = FloorOf(current - 1);
    if (floor) floor->PlayLockAnim(), floor->pnlChallenge->alpha = 0;
    GoTo(current - 1, 0);
    if (won) won->TriggerUnlock();
    co_await UnscaledSeconds(kRests);
    cachedCurrentLevel[TowerRace] = current;
    GoTo(current, kClimbs);
    co_await UnscaledSeconds(kClimbs);
    if (!floor) co_return;
    floor->TriggerChallenge();
    co_await UnscaledSeconds(kOpens);
    Tween::FadeTo(floor->pnlChallenge, 1, kOpens).Unscaled();
}

void UITower::OnLeaderboardClick() {
    OpenDialog<PopupLeaderboard>({TowerKind::Of(TowerRace).board, PopupLeaderboard::Source::Others});
}

void UITower::OnInforclick() {
    OpenDialog<PopupInformation>({txtTitleInfo->GetText(), Translate("UI_TOWER_RULES")});
}

}  // namespace talvenor
