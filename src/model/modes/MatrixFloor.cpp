#include "model/modes/MatrixFloor.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/math/Numbers.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/heroes/HeroConfigInfo.h"
#include "model/modes/GameMatrixBoardHelper.h"

namespace talvenor {

DESCRIBE(MatrixTileInfo,
         Member<&Self::countdownProgress>(0, "c"),
         Member<&Self::listEnemies>(1, "l"),
         Member<&Self::listRunesId>(2, "r"),
         Member<&Self::listHeroSupport>(3, "h"),
         Member<&Self::beDisabledAbility>(4, "d"));
DESCRIBE(MatrixFloor, Member<&Self::matrix>(0, "m"), Member<&Self::tilesInfo>(1, "t"));

using Helper = GameMatrixBoardHelper;
using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

// --- The enemies of a tile

static bool Lives(const std::shared_ptr<BattleHeroInfo>& hero) {
    return hero && hero->status == HeroStatus::ALIVE;
}
static void Die(BattleHeroInfo& hero) {
    hero.status = HeroStatus::DIED;
    hero.idx = -1;  // it has no slot in battles any more
}
template <class F>
static void ForLiving(const Heroes& heroes, F change) {
    for (const auto& hero : heroes)
        if (Lives(hero)) change(*hero);
}
static float Share(float value, float most) { return RoundToDecimals(std::clamp(value, 0.0f, most), 3); }

bool MatrixTileInfo::IsAllEnemiesDied() const { return std::ranges::none_of(listEnemies, Lives); }

Heroes MatrixTileInfo::ConvertListSupportToBattleHero(std::string_view instanceId) const {
    Heroes heroes;
    for (const auto& support : listHeroSupport) {
        if (!support) continue;
        BattleHeroInfo hero = support->ToBattleHeroInfo();
        hero.idx = -1;
        hero.instanceId = std::string(instanceId) + std::to_string(support->id);
        heroes.push_back(std::make_shared<BattleHeroInfo>(std::move(hero)));
    }
    return heroes;
}

void MatrixTileInfo::TakeDamage(float share) {
    ForLiving(listEnemies, [share](BattleHeroInfo& enemy) {
        enemy.hpPercent = Share(enemy.hpPercent - share, 1);
        if (enemy.hpPercent <= 0) Die(enemy);
    });
    std::erase_if(listEnemies, [](const auto& enemy) { return !enemy || enemy->idx < 0; });
}
void MatrixTileInfo::Heal(float share) {
    ForLiving(listEnemies,
              [share](BattleHeroInfo& enemy) { enemy.hpPercent = Share(enemy.hpPercent + share, 1); });
}

static constexpr float kMaxBoost = 10;
void MatrixTileInfo::BoostDamage(float share) {
    ForLiving(listEnemies,
              [share](BattleHeroInfo& enemy) { enemy.damageBoostPercent = Share(share, kMaxBoost); });
}
void MatrixTileInfo::LowerDamageBoost(float share) {
    ForLiving(listEnemies, [share](BattleHeroInfo& enemy) {
        enemy.damageBoostPercent = Share(enemy.damageBoostPercent - share, kMaxBoost);
    });
}

void MatrixTileInfo::ApplyFightResult(const Heroes& winners) {
    for (const auto& winner : winners) {
        const auto enemy = std::ranges::find_if(listEnemies, [&](const auto& one) {
            return one && winner && one->instanceId == winner->instanceId;
        });
        if (enemy == listEnemies.end()) continue;
        BattleHeroInfo& left = **enemy;
        left.hpPercent = std::clamp(winner->hpPercent, 0.0f, 1.0f);
        left.mana = winner->mana;
        left.status = winner->status;
        left.idx = winner->idx;
        if (left.hpPercent <= 0 || left.status == HeroStatus::DIED) Die(left);
    }
}

float MatrixTileInfo::GetTotalHPPercent() const {
    float sum = 0;
    for (const auto& enemy : listEnemies) sum += enemy ? enemy->hpPercent : 0;
    return listEnemies.empty() ? 0 : sum / static_cast<float>(listEnemies.size());
}
float MatrixTileInfo::GetTotalBuffPercent() const {
    const auto alive = std::ranges::find_if(listEnemies, Lives);
    return alive == listEnemies.end() ? 0 : (*alive)->damageBoostPercent;
}

// --- The floor

EMatrixTile MatrixFloor::GetETileByIndex(int tile) const {
    return tile >= 0 && tile < matrix.Cells().Count() ? matrix.Cells()[tile] : EMatrixTile::EMPTY;
}
bool MatrixFloor::HasAnyEnemyOnBoard() const {
    return std::ranges::any_of(matrix.Cells(), Helper::IsEnemyTile);
}

int MatrixFloor::GetCountEMatrixTile(EMatrixTile kind) const { return GetListIndexEMatrixTile(kind).Count(); }
List<int> MatrixFloor::GetListIndexEMatrixTile(EMatrixTile kind) const {
    if (tilesInfo.empty()) return kEmpty;
    return Helper::Find(matrix, [kind](EMatrixTile tile) { return tile == kind; });
}
List<int> MatrixFloor::GetListTileIndexEnemy() const {
    if (tilesInfo.empty()) return kEmpty;
    return Helper::Find(matrix, Helper::IsEnemyTile);
}

Map<int, std::shared_ptr<MatrixTileInfo>> MatrixFloor::GetListTileInfoEnemy() const {
    Map<int, std::shared_ptr<MatrixTileInfo>> enemies = kEmpty;
    for (const int tile : GetListTileIndexEnemy())
        if (const auto info = tilesInfo.Get(tile)) enemies[tile] = info;
    return enemies;
}

void MatrixFloor::OpenGate() {
    const auto gate = std::ranges::find(matrix.Cells(), EMatrixTile::GATE_CLOSED);
    if (gate != matrix.Cells().end()) *gate = EMatrixTile::GATE_OPENED;
}

std::string MatrixFloor::ToMapString() const {
    std::string map;
    for (int row = 0; row < matrix.Rows(); ++row) {
        map += "[";
        for (int column = 0; column < matrix.Columns(); ++column)
            map.append(ToString(matrix(row, column))).append(", ");
        map += "]\n";
    }
    return map;
}

}  // namespace talvenor
