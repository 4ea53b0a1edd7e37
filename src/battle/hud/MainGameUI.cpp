#include "battle/hud/MainGameUI.h"

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/StateLooks.h"
#include "battle/units/AIController.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "foundation/MessageType.h"

namespace talvenor {

void MainGameUI::OnCreated() {
    instance = this;
    if (!canvas_HeroHUD) canvas_HeroHUD = SceneObject::Create("canvas_HeroHUD");
    Messages::Listen<&MainGameUI::OnBattlePhase>(MessageType::OnBattlePhase, this);
    Messages::Listen<&MainGameUI::OnBattlePhase>(MessageType::OnBattleTestHeroPhase, this);
}
void MainGameUI::OnDestroyed() {
    Messages::StopListening<&MainGameUI::OnBattlePhase>(MessageType::OnBattlePhase, this);
    Messages::StopListening<&MainGameUI::OnBattlePhase>(MessageType::OnBattleTestHeroPhase, this);
}

void MainGameUI::OnBattlePhase() {
    if (!GameManager::instance) return;
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
        if (unit) CreateHPBar(unit);
}

void MainGameUI::CreateHPBar(const Ref<BaseController>& unit) {
    SceneObject& object = unit->Owner();
    if (!object.FindChild("States"))
        SceneObject::Create("States", &object)->Add<StateLooks>([&](StateLooks& looks) {
            looks.unit = unit->Character();
        });
    if (!unit->hudController)
        unit->hudController =
            &SceneObject::Create("HP", canvas_HeroHUD)->Add<HPBarController>([](HPBarController& bar) {
                bar.sortingOrder = -2;  // below the texts, and all widgets
            });
    unit->hudController->Subscribe(unit->Character());
}

void MainGameUI::HideHPBar() {
    for (const Ref<HPBarController>& bar : canvas_HeroHUD->GetAllInChildren<HPBarController>(true))
        bar->Hide();
}

}  // namespace talvenor
