#include "app/tutorial/TutorialHeroBehaviour.h"

#include "battle/BattleSignals.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/units/BaseCharacter.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "modes/campaign/IdleBattleManager.h"

namespace talvenor {

DESCRIBE(TutorialHeroBehaviour, MEMBERS(heroId, idxFormation));

void TutorialHeroBehaviour::OnFirstFrame() {
    const Ref<IdleBattleManager> scene = IdleBattleManager::instance;
    if (!scene || !GameConfigManager::configHero->GetConfigRecordById(heroId))
        return LogError("The tutorial can't show the hero {}", heroId);
    figure_ = IdleHeroBehaviour::Create({.idx = idxFormation, .id = heroId, .level = 1}, "Player");
    // Steps find the figure by this name, so this object gets another name.
    figure_->Owner().name = Owner().name;
    Owner().name = "TutorialHeroPlace";
    figure_->refListTarget = &scene->listEnemy;
    figure_->listOwnSide = &scene->listPlayer;
    scene->listPlayer.push_back(figure_);
    figure_->holdPosition =
        BoardGeometryHexagon::KPointFromGrid(ChessBoardHexagon::PLAYER_FORMATION.at(idxFormation));
    figure_->holdPosition.y = 0;
    figure_->PutOn(figure_->holdPosition);
    figure_->RunUpdate = false;
    Messages::Listen<&TutorialHeroBehaviour::OnResetGame>(MessageType::OnResetGame, this);
    searchTimer_ = Every(0.5f, this, [this] { FindOwnHero(); });
}

void TutorialHeroBehaviour::OnDestroyed() {
    if (figure_) Destroy(&figure_->Owner());
}

void TutorialHeroBehaviour::OnResetGame() {
    if (figure_) figure_->RunUpdate = true;
}

void TutorialHeroBehaviour::FindOwnHero() {
    const std::string& id = GameConfigManager::configHero->GetConfigRecordById(heroId)->catalogId;
    const ItemRef own = Me().Inventory.FirstOfItemId(id);
    if (!own && figure_) return;
    searchTimer_.Cancel();
    if (figure_) figure_->Character().InstanceId = own->ItemInstanceId;
}

}  // namespace talvenor
