// Items and objects that damage enemies before a fight. A boss takes half the damage.

#include <chrono>

#include "engine/core/Log.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixFloor.h"
#include "model/modes/MatrixRules.h"
#include "modes/matrix/AbstractTile.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixBoardVisualizer.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/MatrixGameSFXPlayer.h"
#include "modes/matrix/TileMatrixComp.h"

namespace talvenor {
namespace {

/// What all weapons have in common.
class Weapon : public AbstractTile {
protected:
    /// Returns the target's tile. If there are no enemies, returns null and logs it.
    Ref<TileMatrixComp> FindTarget(std::string_view weapon, int target) const {
        const Ref<TileMatrixComp> tile = target < 0 ? nullptr : board->GetTile(target);
        if (!tile || !Floor()->tilesInfo.Contains(target)) {
            if (target >= 0) LogError("[{}] tile {} not found", weapon, target);
            return nullptr;
        }
        if (tile->TileInfo()->listEnemies.empty()) {
            LogError("[{}] {} empty enemies", weapon, target);
            return nullptr;
        }
        return tile;
    }
    static void Hit(MatrixBoard& board, TileMatrixComp& enemy, float share) {
        if (!GameMatrixBoardHelper::IsEnemyTile(enemy.ETile)) return;  // it has fallen meanwhile
        if (enemy.ETile == EMatrixTile::BOSS) share /= 2;
        board.Visualizer->ShowDamage(enemy, share);
        enemy.TakeDamage(share);
    }
};

class TileBullet : public Weapon {
public:
    bool DoTriggerOnInteractItem(int target) override {
        return Throw(EMatrixTile::BULLET, "TileBullet", target, 0.2f, "CanonBullet_Explode");
    }

protected:
    bool Throw(EMatrixTile kind, std::string_view name, int target, float share, std::string_view effect) {
        const Ref<TileMatrixComp> enemy = FindTarget(name, target);
        if (!enemy) return false;
        board->Visualizer->SpawnFx(effect, *enemy);
        MatrixGameSFXPlayer::PlayOnHit(kind);
        Hit(*board, *enemy, share);
        return true;
    }
};
class TileSmallBomb : public TileBullet {
public:
    bool DoTriggerOnInteractItem(int target) override {
        return Throw(EMatrixTile::SMALL_BOMB, "TileSmallBomb", target, 0.35f, "Bomb_Explode");
    }
};

/// Flies from enemy to enemy, and hits each one harder than the one before.
class TileBoomerang : public Weapon {
public:
    bool DoTriggerOnInteractItem(int target) override {
        if (target < 0) return false;
        MatrixGameSFXPlayer::PlayOnTriggerAbility(EMatrixTile::BOOMERANG);
        if (const Ref<TileMatrixComp> from = SelfTileComp())
            HandleThrowBoomerang(*board, *from, FindTarget("TileBoomerang", target), 0, kEmpty);
        return true;
    }

private:
    static void HandleThrowBoomerang(MatrixBoard& board, TileMatrixComp& from,
                                     const Ref<TileMatrixComp>& target, int bounces, List<int> hit) {
        constexpr float kSpeed = 13.45f, kStrength = 0.12f;
        constexpr int kMaxHits = 3;
        if (!target || bounces == kMaxHits) return;
        hit.push_back(target->Index);
        const float way = Distance(from.GetTransform().Position(), target->GetTransform().Position());
        board.Visualizer->SpawnFxTranslate("Boomerang_Projectile", "Boomerang_Explode", from, *target,
                                           way / kSpeed);
        board.Later(way / kSpeed, [board = &board, target, bounces, hit = std::move(hit)] {
            MatrixGameSFXPlayer::PlayOnHit(EMatrixTile::BOOMERANG);
            Hit(*board, *target, kStrength * static_cast<float>(bounces + 1));
            List<int> others = Floor()->GetListTileIndexEnemy();
            std::erase_if(others, [&](int other) { return hit.Contains(other); });
            const int next = GameMatrixBoardHelper::FindGridNearest(Floor()->matrix, target->Index, others);
            HandleThrowBoomerang(*board, *target, board->GetTile(next), bounces + 1, hit);
        });
    }
};

/// Hits a random enemy after every third tile that is opened.
class TileElecGun : public Weapon {
public:
    void DoInitOnSetTile() override { StartCountdown(kTiles); }
    bool DoTriggerOnOpenTile(EMatrixTile) override {
        if (!AdvanceCountdown()) return true;
        static Random random(
            static_cast<uint64_t>(std::chrono::steady_clock::now().time_since_epoch().count()));
        const auto enemies = Floor()->GetListTileInfoEnemy();
        if (enemies.empty()) return true;
        const Ref<TileMatrixComp> enemy = board->GetTile(enemies.At(random.Int(0, enemies.Count())).first);
        board->Visualizer->SpawnFx("Electromagnetic", *enemy);
        MatrixGameSFXPlayer::PlayOnTriggerAbility(EMatrixTile::ELEC_GUN);
        Hit(*board, *enemy, 0.15f);
        return true;
    }

private:
    static constexpr int kTiles = 3;
};

/// Fires a shot that hits everything up to the edge of the board, and opens the hidden tiles on its way.
class TileCannon : public Weapon {
public:
    bool DoTriggerOnInteractItem(int direction) override {
        if (direction < 0 || direction >= MatrixRules::kDirections) {
            LogError("[TileCannon] wrong dir target");
            return false;
        }
        constexpr float kEachTile = 0.125f, kStrength = 0.5f;  // seconds, and a share of health
        const auto run = MatrixGameManager::PlayerMatrix();
        const List<int> line = MatrixRules::LineOfFire(*run, Index, direction);
        float delay = 0;
        for (const int index : line) {
            delay += kEachTile;
            const EMatrixTile kind = Floor()->GetETileByIndex(index);
            const bool isHidden = GameMatrixBoardHelper::IsHidden(kind);
            if (!isHidden && !GameMatrixBoardHelper::IsEnemyTile(kind)) continue;
            // The floor changes at once, as it does on the server; it is seen when the shot gets there.
            List<int> opened = kEmpty;
            if (isHidden) opened = MatrixRules::Open(*run, *board->currConfigMatrixStage, index);
            std::erase_if(opened, [&](int tile) { return line.IndexOf(tile) > line.IndexOf(index); });
            board->Later(delay, [board = board, index, isHidden, opened] {
                const Ref<TileMatrixComp> tile = board->GetTile(index);
                if (isHidden) {
                    board->Visualizer->PlayTileVFX(*tile);
                    board->AddPathSeed(index);
                    board->ShowChanges(opened);
                }
                board->Visualizer->SpawnFx("CanonBullet_Explode", *tile);
                MatrixGameSFXPlayer::PlayOnHit(EMatrixTile::BULLET);
                Hit(*board, *tile, kStrength);
            });
        }
        if (direction % 2) SelfTileComp()->isMirrored = direction == 3;  // to the left
        if (!line.empty())
            board->Visualizer->PlayTileTriggerAbilityVFX(*SelfTileComp(), *board->GetTile(line.back()),
                                                         delay);
        MatrixGameSFXPlayer::PlayOnTriggerAbility(EMatrixTile::CANNON);
        return true;
    }
};

const TileRule<TileBullet> kBullet{EMatrixTile::BULLET};
const TileRule<TileSmallBomb> kBomb{EMatrixTile::SMALL_BOMB};
const TileRule<TileBoomerang> kBoomerang{EMatrixTile::BOOMERANG};
const TileRule<TileElecGun> kElecGun{EMatrixTile::ELEC_GUN};
const TileRule<TileCannon> kCannon{EMatrixTile::CANNON};

}  // namespace
}  // namespace talvenor
