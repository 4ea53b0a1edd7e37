#include "heroes/team_setup/PopupSetupTeam.h"
#include "modes/STRunState.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/MatrixMode.h"

namespace talvenor {

/// A fight for a tile of the matrix board.
class STMatrixState : public STRunState {
protected:
    void LoadEnemies() override {
        PopupSetupTeamParam& param = PopupSetupTeam::param;
        // After a lost fight the run knows better than whoever has opened the dialog.
        if (const auto run = MatrixGameManager::PlayerMatrix())
            if (const auto known = run->GetListEnemiesByCurrentStageFloor(param.tileIndex); !known.empty())
                param.listEnemies = known;
        STRunState::LoadEnemies();
    }
};

static const SetupState<STMatrixState> kState{GameMode::MATRIX};

}  // namespace talvenor
