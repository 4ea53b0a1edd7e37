// Enemies who strike the player's heroes after every second tile that is opened.

#include "engine/core/Messages.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixBoardVisualizer.h"
#include "modes/matrix/MatrixGameSFXPlayer.h"
#include "modes/matrix/TileMatrixComp.h"
#include "modes/matrix/tiles/TileEnemy.h"

namespace talvenor {
namespace {

class Striker : public TileEnemy {
public:
    void DoInitOnSetTile() override { StartCountdown(kTiles); }
    bool DoTriggerOnOpenTile(EMatrixTile) override {
        if (!AdvanceCountdown()) return true;
        Messages::Send(GameMatrixMessageType::OnTileEnemyStrikeDamagePercent, strength_);
        board->Visualizer->PlayTileTriggerAbilityVFXToPlayerStatus(*SelfTileComp(), onArrived_);
        return true;
    }

protected:
    Striker(float strength, void (*onArrived)()) : strength_(strength), onArrived_(onArrived) {}

private:
    static constexpr int kTiles = 2;
    float strength_;  // a share of everybody's health
    void (*onArrived_)();
};

struct TileVigilantEnemy : Striker {
    TileVigilantEnemy()
        : Striker(0.1f, [] { MatrixGameSFXPlayer::PlayOnHit(EMatrixTile::VIGILANT_ENEMY); }) {}
};
struct TileAlertedEnemy : Striker {
    TileAlertedEnemy()
        : Striker(0.05f, [] { MatrixGameSFXPlayer::PlayOnTriggerAbility(EMatrixTile::ALERTED_ENEMY); }) {}
};

const TileRule<TileVigilantEnemy> kVigilant{EMatrixTile::VIGILANT_ENEMY};
const TileRule<TileAlertedEnemy> kAlerted{EMatrixTile::ALERTED_ENEMY};

}  // namespace
}  // namespace talvenor
