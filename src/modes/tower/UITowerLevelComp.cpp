#include "modes/tower/UITowerLevelComp.h"

#include <string>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigTower.h"
#include "model/modes/TowerKind.h"
#include "model/modes/TowerReward.h"
#include "modes/DoorGuard.h"
#include "modes/tower/PopupTowerRace.h"
#include "social/friends/FriendsHere.h"
#include "social/friends/PFFriendManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UITowerLevelComp,
         MEMBERS(txtFloor, txtPowerRating, itemContent, boss_holder, imgBackground, imgGem, imgGate,
                 img_headstone, img_victory, imgShade, pnlChallenge, friendAvatar, imgGround),
         Operation<&Self::OnClickedBattle>());

namespace {

Color StoneColor(TowerRace tower) {
    switch (tower) {
        case TowerRace::Beast:
            return {1, 0.8f, 0.62f, 1};
        case TowerRace::Elf:
            return {0.72f, 0.95f, 0.72f, 1};
        case TowerRace::Goblin:
            return {0.92f, 0.95f, 0.6f, 1};
        case TowerRace::Human:
            return {0.74f, 0.85f, 1, 1};
        case TowerRace::Undead:
            return {0.8f, 0.68f, 0.95f, 1};
        default:
            return {1, 1, 1, 1};
    }
}

}  // namespace

void UITowerLevelComp::SetUp(const ConfigTowerRecord& floor, TowerRace tower, Status itsStatus) {
    conf = &floor;
    towerType = tower;
    status = itsStatus;
    SetupByConfig();
    const bool isPassed = status == Status::Passed;
    if (isPassed) boss_holder->Owner().SetActive(false);
    img_victory->SetActive(isPassed);
    imgGround->SetActive(conf->level == 1);
    img_headstone->SetActive(isPassed && tower == TowerRace::Normal);
    pnlChallenge->Owner().SetActive(status == Status::Current);
}

void UITowerLevelComp::SetupByConfig() {
    txtFloor->SetText(Translate("UI_FLOOR_NAME", conf->level));
    imgBackground->SetColor(StoneColor(towerType));
    imgGem->SetPicture(SpriteResource::GetTowerSprite(towerType));
    itemContent->SetGiftPack(TowerReward(*conf, towerType));
    txtPowerRating->SetText(std::to_string(boss_holder->Show(conf->listEnemyInfo)));
    friendAvatar->Show(
        PFFriendManager::FindSameTowerFloorFriends(conf->level, TowerKind::Of(towerType).statistic));
}

void UITowerLevelComp::Show(float shade, float bars, float seconds) {
    const Ref<GroupAlpha> veil = imgShade;
    Tween::StopAll(veil);
    Tween::StopAll(imgGate);
    if (seconds > 0) {
        Tween::FadeTo(veil, shade, seconds).Unscaled();
        Tween::ScaleTo(imgGate, Axis::Y, bars, seconds).Unscaled();
        return;
    }
    veil->alpha = shade;
    imgGate->transform.SetLocalScale({1, bars, 1});
}

/// Raises the bars before the door.
void UITowerLevelComp::TriggerChallenge() {
    PlayLockAnim();
    Show(0, 0, 0.5f);
}

void UITowerLevelComp::TriggerUnlock() {
    PlayUnlockAnim();
    Tween::CompleteAll(img_victory);
    Tween::PunchScale(img_victory, Vector3(0.5f), 0.6f, 4).Unscaled();
}

void UITowerLevelComp::OnClickedBattle() {
    if (const auto refusal = PopupTowerRace::Refusal(towerType); !refusal.empty())
        return ShowFloatingText(refusal);
    PopupSetupTeam::Open({.gameMode = GameMode::TOWER, .towerRace = towerType});
}

}  // namespace talvenor
