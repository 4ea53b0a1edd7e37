#pragma once

#include "modes/PopupAdvanceBattle.h"

namespace talvenor {

class HeroTierComp;

/// A single huge enemy, who sits on a heap of coins.
class PopupDungeonTreasureHunt : public PopupAdvanceBattle {
public:
    Ref<HeroTierComp> bossComp;

protected:
    void LoadParameter() override;
    void LoadGameModeInfo(ItemDetails& rewards) override;
    void LoadEnemyFormation() override;
};

}  // namespace talvenor
