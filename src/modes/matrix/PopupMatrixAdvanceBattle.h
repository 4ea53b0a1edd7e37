#pragma once

#include "model/modes/EMatrixTile.h"
#include "modes/PopupAdvanceBattle.h"

namespace talvenor {

class Image;

struct PopupMatrixAdvanceBattleParam : PopupAdvanceBattleParam {
    EMatrixTile eTile{};
    std::string tileInfo;     // translated
    bool canAdvance = false;  // the player can get there
    // In the event, beside the player's own strength:
    int enemyTierRate = 0, enemyDivisionRate = 0;
    float enemyLevelRate = 1;
};

/// Who stands on a tile of the matrix board, before the fight.
class PopupMatrixAdvanceBattle : public DialogWith<PopupMatrixAdvanceBattleParam, PopupAdvanceBattle> {
public:
    Ref<Label> txtInfo;
    Ref<Image> imgTileIcon;

protected:
    void LoadParameter() override;
    void LoadGameModeInfo(ItemDetails& rewards) override;
    void LoadEnemyFormation() override;
    void DoHandleAdvanceBattle() override;
};

}  // namespace talvenor
