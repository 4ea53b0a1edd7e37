// Nodes that give shields or react to them.

#include <algorithm>

#include "battle/hud/HUDTextManager.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseCharacter.h"
#include "heroes/elder_tree/ElderTreeNode.h"

namespace talvenor {

/// Hurts the enemies around a unit that gets a shield.
class ElderTreeExplosiveShield : public ElderTreeNode {
public:
    float PercentDamagedBasedOnShieldValue = 0;  // the damage, as a share of the shield's strength
    DamageType TypeOfDamaged = DamageType::Magical;
    int Range = 0;  // cells
    float Cooldown = 0;
    Effect _Vfx;

    void OnStartBattlePhase() override {
        ShieldManager::Instance().ShieldSystem.OnListen.Add<&ElderTreeExplosiveShield::OnShield>(this);
    }

private:
    void OnShield(Unit unit, const ShieldRef& shield) {
        if (!unit || unit->IdTeam() != _IdTeam || IsResting(this)) return;
        Rest(this, Cooldown);
        ShowAt(_Vfx, unit);
        Characters enemies;
        FinderCharacter::FindDontIgnoreUnTargetable(unit, unit->Position(), static_cast<float>(Range),
                                                    RelationShip::Enemies, enemies);
        const float damage = PercentDamagedBasedOnShieldValue * shield->Amount;
        for (Unit enemy : enemies) {
            const Ref<BaseCharacter> victim = enemy.As<BaseCharacter>();
            if (!victim || victim->IsDied()) continue;
            const ResultDamaged result =
                victim->OnTakeDamagedIgnoreNotify({.amount = damage, .type = TypeOfDamaged});
            HUDTextManager::SpawnHUD(result, victim->Position());
        }
    }
};

/// Turns healing beyond a unit's maximum HP into a shield for a while.
class ElderTreeGiftofAbundance : public ElderTreeNode {
public:
    float PercentMaxHpToLimit = 0;  // the strongest shield, as a share of the maximum HP
    float TimeExist = 0;
    float Cooldown = 0;  // seconds, for each unit
    Effect _Vfx;

    void OnStartBattlePhase() override {
        for (Unit unit : OwnUnits())
            unit->OnConvertHpToShield.Add<&ElderTreeGiftofAbundance::OnOverflow>(this);
    }

private:
    void OnOverflow(Unit giver, Unit unit, float excess) {
        if (excess <= 0 || IsResting(unit)) return;
        Rest(unit, Cooldown);
        const float amount = std::min((1 + giver->PercentShieldingIsAmplified() / 100) * excess,
                                      PercentMaxHpToLimit * static_cast<float>(unit->MaxHP()));
        ShowOn(_Vfx, unit);
        ShieldManager::Instance().ShieldSystem.Listen(
            ShieldManager::CreateTimer(unit, giver, amount, DamageType::All, TimeExist));
    }
};

DESCRIBE(ElderTreeExplosiveShield,
         MEMBERS(PercentDamagedBasedOnShieldValue, TypeOfDamaged, Range, Cooldown, _Vfx));
DESCRIBE(ElderTreeGiftofAbundance, MEMBERS(PercentMaxHpToLimit, TimeExist, Cooldown, _Vfx));

}  // namespace talvenor
