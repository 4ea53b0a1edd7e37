#include <string>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/bosses/EventBoss.h"
#include "heroes/abilities/TranquiBoss.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STBaseState.h"
#include "ui/UIManager.h"

namespace talvenor {

/// The boss of an event. The world's weakens two classes, others every few days.
class STEventBossState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        STBaseState::EnterState(dialog);
        const EventBoss& boss = Boss();
        ChessManager& board = *GameManager::instance->heroesManager;
        UnitLoader::LoadPlayerHeroes(PopupSetupTeam::param, true);
        board.DestroyGameObjectByGameTag("Enemy");
        UnitLoader::LoadBoss(boss.bossId);
        popup->txtEnemyPowerRating->SetText(std::to_string(board.GetEnemyPowerRating()));
        popup->txtStage->SetText(Translate(boss.name));
        const char* aura = boss.mode == GameMode::WORLD_BOSS
                               ? EventBoss::AuraOf(TranquiBossAuraAction::GetBossPhaseIndex())
                               : nullptr;
        popup->txtBossAura->Owner().SetActive(aura != nullptr);
        if (aura) popup->txtBossAura->SetText(Translate(aura));
    }

    void HandleOnClickedBack() override {
        if (!popup->btnBack->Owner().IsActive()) return;
        STBaseState::HandleOnClickedBack();
        UIManager::Instance().ShowDialog(UIDialogName::PopupEvents);
        UIManager::Instance().ShowDialog(Boss().dialog);
    }

private:
    static const EventBoss& Boss() { return EventBoss::Of(PopupSetupTeam::param.gameMode); }
};

static const SetupState<STEventBossState> kState{GameMode::WORLD_BOSS, GameMode::LUNAR_BOSS,
                                                 GameMode::NAGA_BOSS};

}  // namespace talvenor
