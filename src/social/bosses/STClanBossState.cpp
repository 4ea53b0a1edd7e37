#include <string>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STBaseState.h"
#include "social/bosses/BossPage.h"
#include "social/clan/ClanTypes.h"

namespace talvenor {

/// One of the great bosses, of the clan or found by friends.
class STClanBossState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        STBaseState::EnterState(dialog);
        const PopupSetupTeamParam& param = PopupSetupTeam::param;
        UnitLoader::LoadPlayerHeroes(param, true);
        GameManager::instance->heroesManager->DestroyGameObjectByGameTag("Enemy");
        const int boss = BossOf(param);
        UnitLoader::LoadBoss(boss);
        const bool isOfClan = param.gameMode != GameMode::FRIEND_BOSS;
        popup->txtStage->SetText(
            isOfClan ? Translate("UI_" + std::string(ToString(static_cast<ClanBossType>(boss))))
                     : BossPage::NameOf(boss));
        popup->txtEnemyPowerRating->SetText(
            std::to_string(GameManager::instance->heroesManager->GetEnemyPowerRating()));
    }

private:
    static int BossOf(const PopupSetupTeamParam& param) {
        switch (param.gameMode) {
            case GameMode::CLAN_BOSS_QOD:
                return static_cast<int>(ClanBossType::QUEEN_OF_DARKNESS);
            case GameMode::CLAN_BOSS_KOL:
                return static_cast<int>(ClanBossType::KING_OF_LIGHT);
            default:
                return param.bossId;
        }
    }
};

static const SetupState<STClanBossState> kState{GameMode::CLAN_BOSS_KOL, GameMode::CLAN_BOSS_QOD,
                                                GameMode::FRIEND_BOSS};

}  // namespace talvenor
