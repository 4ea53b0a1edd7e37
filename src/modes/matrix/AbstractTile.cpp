#include "modes/matrix/AbstractTile.h"

#include <map>

#include "model/modes/MatrixFloor.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/TileMatrixComp.h"

namespace talvenor {

static std::map<EMatrixTile, TileRules::Make>& Makers() {
    static std::map<EMatrixTile, TileRules::Make> makers;
    return makers;
}
void TileRules::Register(EMatrixTile kind, Make make) { Makers()[kind] = make; }

std::unique_ptr<AbstractTile> TileRules::Of(EMatrixTile kind, MatrixBoard& board, int tile) {
    const auto maker = Makers().find(kind);
    auto rule = maker == Makers().end() ? std::make_unique<AbstractTile>() : maker->second();
    rule->board = &board;
    rule->Index = tile;
    return rule;
}

std::shared_ptr<MatrixFloor> AbstractTile::Floor() { return MatrixGameManager::PlayerFloor(); }
Ref<TileMatrixComp> AbstractTile::SelfTileComp() const { return board->GetTile(Index); }
std::shared_ptr<MatrixTileInfo> AbstractTile::TileInfo() const {
    const Ref<TileMatrixComp> tile = SelfTileComp();
    return tile ? tile->TileInfo() : std::make_shared<MatrixTileInfo>();
}

void AbstractTile::StartCountdown(int count) {
    IsCountdownTile = true;
    start_ = count;
}
int AbstractTile::Countdown() const {
    const int saved = TileInfo()->countdownProgress;
    return saved > 0 ? saved : start_;
}
bool AbstractTile::AdvanceCountdown() {
    const int left = Countdown() - 1;
    TileInfo()->countdownProgress = left > 0 ? left : start_;
    return left <= 0;
}

}  // namespace talvenor
