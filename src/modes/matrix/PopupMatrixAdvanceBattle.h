#pragma once

#include "modes/PopupAdvanceBattle.h"
#include "modes/matrix/EMatrixTile.h"

namespace talvenor {

class Image;

/// Who stands on a tile of the matrix board, before the fight.
class PopupMatrixAdvanceBattle : public PopupAdvanceBattle {
public:
    struct MatrixParam : PopupAdvanceBattleParam {
        EMatrixTile eTile{};
        std::string tileInfo;     // translated
        bool canAdvance = false;  // the player can get there
        // In the event, beside the player's own strength:
        int enemyTierRate = 0, enemyDivisionRate = 0;
        float enemyLevelRate = 1;
    };
    using Param = MatrixParam;

    Ref<Label> txtInfo;
    Ref<Image> imgTileIcon;

protected:
    void LoadParameter() override;
    void LoadGameModeInfo(ItemDetails& rewards) override;
    void LoadEnemyFormation() override;
    void DoHandleAdvanceBattle() override;

private:
    MatrixParam matrixParam;
};

}  // namespace talvenor
