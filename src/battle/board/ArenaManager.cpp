#include "battle/board/ArenaManager.h"

#include "battle/BattleMode.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/BattleLight.h"
#include "battle/board/EffectNextChapter.h"
#include "engine/core/Log.h"
#include "engine/scene/Templates.h"
#include "heroes/HeroSignals.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "model/config/ConfigArena.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/GameConfigManager.h"
#include "modes/ModeSignals.h"
#include "ui/UIDialog.h"
#include "ui/UIDialogManager.h"

namespace talvenor {
void ArenaManager::OnCreated() {
    ManualSingletonMono::OnCreated();
    if (Instance().Get() != this) return;
    Messages::Listen<&ArenaManager::OnResetGame>(MessageType::OnResetGame, this);
    Messages::Listen<&ArenaManager::OnShowPopupSetupTeam>(MessageType::OnShowPopupSetupTeam, this);
    Messages::Listen<&ArenaManager::OnClosePopupSetupTeam>(MessageType::OnClosePopupSetupTeam, this);
    Messages::Listen<&ArenaManager::OnBeginChangeNextChapter>(MessageType::OnBeginChangeNextChapter, this);
    Messages::Listen<&ArenaManager::OnHeroesMovedToPortalChapter>(MessageType::OnHeroesMovedToPortalChapter,
                                                                  this);
    Messages::Listen<&ArenaManager::OnReplayGame>(MessageType::OnReplayGame, this);
    UIDialogManager::Instance().OnCloseDialog.Add<&ArenaManager::OnClosePopup>(this);
}

// The code that opened the scene may have chosen an arena already.
void ArenaManager::OnFirstFrame() {
    if (request_ == 0) LoadMapOfCurrentStage();
}

void ArenaManager::LoadMapOfCurrentStage() { LoadMapByCampaignStage(GameManager::GetCurrentStageId()); }

void ArenaManager::LoadMapByCampaignStage(int stage) {
    if (const auto* record = GameConfigManager::configCampaignChapter->GetConfigOrLast(stage))
        LoadMapByArenaId(record->arenaId);
}

void ArenaManager::LoadMapByArenaId(int arenaId) {
    const int request = ++request_;
    const Ref<SceneObject> known = maps.Get(arenaId);
    const ConfigArenaRecord* arena = known ? nullptr : GameConfigManager::configArena->GetConfigById(arenaId);
    if (!known && !arena) return LogError("There is no arena {}", arenaId);

    if (modelMap) modelMap->SetActive(false);
    modelMap = known;
    if (known) return known->SetActive(true);
    if (arena->pathModel.empty()) return;

    // The arena is loaded at once, so that no frame is drawn without a ground.
    if (const auto prefab = Resources::Load<SceneObject>("Maps/" + arena->pathModel)) {
        LoadMapPrefab(prefab);
        maps[arenaId] = modelMap;
        return;
    }
    LogError("Retry load map {}", arenaId);
    After(1, this, [this, arenaId, request] {
        if (request_ == request) LoadMapByArenaId(arenaId);
    });
}

void ArenaManager::LoadMapPrefab(const Ref<SceneObject>& prefab) {
    modelMap = SceneObject::Copy(prefab, &Owner());
    modelMap->transform.SetLocalPosition(prefab->transform.Position());
    modelMap->transform.SetLocalRotation(kNoRotation);
    for (const Ref<Renderer>& seen : modelMap->GetAllInChildren<Renderer>(true))
        seen->material = BattleLight::Ground();
}

int ArenaManager::GetTowerRaceID() {
    switch (GameManager::instance->setup.towerRace) {
        case TowerRace::Beast:
            return IDMapTowerBeast;
        case TowerRace::Elf:
            return IDMapTowerElf;
        case TowerRace::Goblin:
            return IDMapTowerGoblin;
        case TowerRace::Human:
            return IDMapTowerHuman;
        case TowerRace::Undead:
            return IDMapTowerUndead;
        default:
            return IDMapTower;
    }
}

// The arena of the matrix stays until its dialog is closed.
void ArenaManager::OnResetGame(const ResetParam& battle) {
    if (battle.gameMode != GameMode::MATRIX) LoadMapOfCurrentStage();
}
void ArenaManager::OnClosePopupSetupTeam(GameMode mode) {
    if (mode != GameMode::MATRIX) LoadMapOfCurrentStage();
}

void ArenaManager::OnShowPopupSetupTeam(GameMode mode) {
    const int scenery = BattleMode::Of(mode).scenery;
    if (scenery == IDMapOfStage) return LoadMapOfCurrentStage();
    if (scenery == IDMapOfCastle)
        return LoadMapByCampaignStage(GameManager::instance->setup.castleId * 100 + 1);
    if (scenery != 0) LoadMapByArenaId(scenery == IDMapOfTower ? GetTowerRaceID() : scenery);
}

/// Shows the mode's own arena. The current arena stays if the mode has none, or uses that of a stage, tower
/// or castle.
void ArenaManager::OnReplayGame(GameMode mode) {
    const BattleModeTraits& traits = BattleMode::Of(mode);
    if (const int scenery = traits.replayScenery ? traits.replayScenery : traits.scenery; scenery > 0)
        LoadMapByArenaId(scenery);
}

// The matrix dialog also closes when a team is set up for it. Then its arena stays.
void ArenaManager::OnClosePopup(UIDialogName dialogName) {
    if (dialogName != UIDialogName::PopupMatrixGame) return;
    const Ref<UIDialog> top = UIDialogManager::Instance().GetTopDialogShowing();
    if (!top || top->dialogName != UIDialogName::PopupSetupTeam) LoadMapOfCurrentStage();
}

// Effects of hidden maps are skipped.
void ArenaManager::SetChapterEffectActive(bool active) {
    for (const Ref<EffectNextChapter>& effect : Owner().GetAllInChildren<EffectNextChapter>(true)) {
        if (!effect->Owner().Parent()->IsShown()) continue;
        effect->Owner().SetActive(active);
        return;
    }
}

}  // namespace talvenor
