// Tiles that help the player's heroes, or freeze enemies.

#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "model/modes/MatrixFloor.h"
#include "modes/matrix/AbstractTile.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixGameSFXPlayer.h"

namespace talvenor {
namespace {

using News = GameMatrixMessageType;

class TileFreezingSpell : public AbstractTile {
public:
    bool DoTriggerOnInteractItem(int target) override {
        if (!Floor()->tilesInfo.Contains(target)) {
            LogError("[TileFreezingSpell] tile {} not found", target);
            return false;
        }
        MatrixGameSFXPlayer::PlayOnHit(EMatrixTile::FREEZING_SPELL);
        Messages::Send(News::OnMatrixTileBeDisabledAbility, target);
        return true;
    }
};

class TileLifePotion : public AbstractTile {
public:
    bool DoTriggerOnInteractItem(int) override {
        Messages::Send(News::OnTileHealPlayerHP, 0.1f);
        return true;
    }
};

class TileTreeofLife : public AbstractTile {
public:
    /// Applies the ability that the player has chosen from three.
    bool DoTriggerOnInteractItem(int ability) override {
        if (ability == 0) Messages::Send(News::OnTileResurrectPlayerHero, CustomData);
        if (ability == 1) Messages::Send(News::OnTileHealPlayerHP, 0.5f);
        if (ability == 2) Messages::Send(News::OnTileHealPlayerMana, 50);
        return true;
    }
};

class TileAdsLuckyWheel : public AbstractTile {
public:
    bool DoTriggerOnInteractItem(int) override { return true; }
};

const TileRule<TileFreezingSpell> kFreezingSpell{EMatrixTile::FREEZING_SPELL};
const TileRule<TileLifePotion> kLifePotion{EMatrixTile::LIFE_POTION};
const TileRule<TileTreeofLife> kTree{EMatrixTile::TREE_OF_LIFE};
const TileRule<TileAdsLuckyWheel> kWheel{EMatrixTile::ADS_LUCKY_WHEEL};

}  // namespace
}  // namespace talvenor
