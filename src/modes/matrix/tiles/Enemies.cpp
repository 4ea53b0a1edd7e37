// Kinds of enemies that make others stronger or weaker.

#include <algorithm>
#include <utility>

#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixFloor.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixBoardVisualizer.h"
#include "modes/matrix/MatrixGameSFXPlayer.h"
#include "modes/matrix/TileMatrixComp.h"
#include "modes/matrix/tiles/TileEnemy.h"

namespace talvenor {

void TileEnemy::ForEnemies(const std::function<void(TileMatrixComp&)>& action) const {
    for (const int index : Floor()->GetListTileIndexEnemy()) {
        const Ref<TileMatrixComp> enemy = board->GetTile(index);
        // A cannon shot opens tiles on the floor before they are seen.
        if (enemy && GameMatrixBoardHelper::IsEnemyTile(enemy->ETile) &&
            GameMatrixBoardHelper::IsEnemyTile(Floor()->GetETileByIndex(index)))
            action(*enemy);
    }
}
void TileEnemy::ForOtherEnemies(const std::function<void(TileMatrixComp&)>& action) const {
    ForEnemies([&](TileMatrixComp& enemy) {
        if (enemy.Index != Index) action(enemy);
    });
}

namespace {

constexpr float kBoost = 0.15f, kFlight = 0.5f;

/// Heals itself whenever another enemy falls. The first time, it also gets stronger.
class TileGhoul : public TileEnemy {
public:
    bool DoTriggerOnDefeatEnemy() override {
        constexpr float kHeal = 0.3f;
        const Ref<TileMatrixComp> self = SelfTileComp();
        if (TileInfo()->listEnemies.empty()) return false;
        self->BuffDamage(kBoost);
        self->Heal(kHeal);
        board->Visualizer->ShowHeal(*self, kHeal);
        MatrixGameSFXPlayer::PlayOnTriggerAbility(EMatrixTile::GHOUL);
        return true;
    }
};

class TilePriest : public TileEnemy {
public:
    void DoInitOnSetTile() override { StartCountdown(kTiles); }
    bool DoTriggerOnOpenTile(EMatrixTile) override {
        if (!AdvanceCountdown()) return true;
        ForEnemies([this](TileMatrixComp& enemy) {
            constexpr float kHeal = 0.15f;
            enemy.Heal(kHeal);
            board->Visualizer->SpawnFxTranslate("Ghoul_BuffHeal_Projectile", "Ghoul_BuffHeal_Heal",
                                                *SelfTileComp(), enemy, kFlight);
            board->Later(kFlight, [board = board, enemy = Ref(&enemy)] {
                board->Visualizer->ShowHeal(*enemy, kHeal);
            });
        });
        return true;
    }

private:
    static constexpr int kTiles = 3;
};

/// Makes the other enemies stronger until it falls. Enemies that have a larger boost from elsewhere keep that
/// boost.
class TileShaman : public TileEnemy {
public:
    void DoInitOnSetTile() override { StartCountdown(kTiles); }
    bool DoTriggerOnOpenTile(EMatrixTile) override {
        if (!AdvanceCountdown()) return true;
        ForOtherEnemies([this](TileMatrixComp& enemy) {
            if (enemy.TileInfo()->listEnemies.empty()) return;
            board->Visualizer->SpawnFxTranslate("Ghoul_BuffHeal_Projectile", "Ghoul_BuffHeal_Heal",
                                                *SelfTileComp(), enemy, kFlight);
            board->Later(kFlight, [enemy = Ref(&enemy)] {
                if (!HasLargerBoost(*enemy)) enemy->BuffDamage(kBoost);
            });
        });
        return true;
    }
    bool DoTriggerOnSelfDestroy() override {
        ForEnemies([](TileMatrixComp& enemy) {
            if (!HasLargerBoost(enemy)) enemy.DeBuffDamage(kBoost);
        });
        return true;
    }
    bool DoTriggerOnBeDisabledAbility() override {
        TileEnemy::DoTriggerOnBeDisabledAbility();
        return DoTriggerOnSelfDestroy();
    }

private:
    static constexpr int kTiles = 3;
    static bool HasLargerBoost(TileMatrixComp& enemy) {
        return enemy.TileInfo()->GetTotalBuffPercent() > kBoost;
    }
};

/// Grows stronger with the number of other enemies on the floor.
class TileWerewolf : public TileEnemy {
public:
    void DoInitOnSetTile() override {
        const int others = Floor()->GetListTileInfoEnemy().Count() - 1;
        if (others < 0 || TileInfo()->listEnemies.empty()) return;
        stackBoost_ = kBoost * static_cast<float>(others);
        constexpr float kWakesUp = 0.1f;
        board->Later(kWakesUp, [tile = SelfTileComp(), boost = stackBoost_] {
            tile->BuffDamage(boost);
            MatrixGameSFXPlayer::PlayOnTriggerAbility(EMatrixTile::WEREWOLF);
        });
    }
    bool DoTriggerOnOpenTile(EMatrixTile opened) override {
        if (GameMatrixBoardHelper::IsEnemyTile(opened)) SelfTileComp()->BuffDamage(stackBoost_ += kBoost);
        return true;
    }
    bool DoTriggerOnDefeatEnemy() override {
        stackBoost_ = std::max(stackBoost_ - kBoost, 0.0f);
        SelfTileComp()->DeBuffDamage(kBoost);
        return true;
    }
    bool DoTriggerOnBeDisabledAbility() override {
        SelfTileComp()->DeBuffDamage(std::exchange(stackBoost_, 0.0f));
        return TileEnemy::DoTriggerOnBeDisabledAbility();
    }

private:
    float stackBoost_ = 0;
};

/// Damages all other enemies when it falls.
class TileBomber : public TileEnemy {
public:
    bool DoTriggerOnSelfDestroy() override {
        const Ref<TileMatrixComp> self = SelfTileComp();
        bool hasThrown = false;
        ForOtherEnemies([&](TileMatrixComp& enemy) {
            if (enemy.TileInfo()->listEnemies.empty()) return;
            hasThrown = true;
            const float damage = enemy.ETile == EMatrixTile::BOSS ? 0.1f : 0.2f;
            board->Visualizer->SpawnFxTranslate("Bomb_Projectile", "Bomb_Explode", *self, enemy, kFlight);
            board->Later(kFlight, [board = board, enemy = Ref(&enemy), damage] {
                MatrixGameSFXPlayer::PlayOnHit(EMatrixTile::BOMBER);
                board->Visualizer->ShowDamage(*enemy, damage);
            });
            enemy.TakeDamage(damage);
        });
        if (hasThrown) MatrixGameSFXPlayer::PlayOnTriggerAbility(EMatrixTile::BOMBER);
        return true;
    }
};

const TileRule<TileEnemy> kEnemy{EMatrixTile::NORMAL_ENEMY}, kBoss{EMatrixTile::BOSS};
const TileRule<TileGhoul> kGhoul{EMatrixTile::GHOUL};
const TileRule<TilePriest> kPriest{EMatrixTile::PRIEST};
const TileRule<TileShaman> kShaman{EMatrixTile::SHAMAN};
const TileRule<TileWerewolf> kWerewolf{EMatrixTile::WEREWOLF};
const TileRule<TileBomber> kBomber{EMatrixTile::BOMBER};

}  // namespace
}  // namespace talvenor
