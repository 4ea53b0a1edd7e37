#pragma once

#include "model/modes/EMatrixTile.h"
#include "modes/PopupAdvanceBattle.h"

namespace talvenor {

class Image;

struct PopupMatrixAdvanceBattleParam : PopupAdvanceBattleParam {
    EMatrixTile eTile{};
    std::string tileInfo;     // translated
    bool canAdvance = false;  // the player can get there
    // In the event, relative to the player's own strength:
    int enemyTierRate = 0, enemyDivisionRate = 0;
    float enemyLevelRate = 1;
};

/// The enemies on a tile of the matrix board, shown before the fight.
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
