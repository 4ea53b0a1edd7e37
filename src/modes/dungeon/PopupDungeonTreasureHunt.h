#pragma once

#include "modes/PopupAdvanceBattle.h"

namespace talvenor {

class HeroTierComp;

/// Shows the dungeon's mystery boss, a single enemy who gives coins.
class PopupDungeonTreasureHunt : public PopupAdvanceBattle {
public:
    Ref<HeroTierComp> bossComp;

protected:
    void LoadParameter() override;
    void LoadGameModeInfo(ItemDetails& rewards) override;
    void LoadEnemyFormation() override;
};

}  // namespace talvenor
