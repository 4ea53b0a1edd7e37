#include "model/items/ArtifactAttribute.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ArtifactAttribute, UI_HP, UI_ATTACK_DAMAGE, UI_ATTACK_SPEED, UI_CRITICAL_RATE_PERCENT, UI_DEFENSE,
        UI_EVASION_PERCENT, UI_RECOVERY, UI_LIFE_LEECH, UI_MAGICAL_DAMAGE_R_PERCENT,
        UI_PHYSICAL_DAMAGE_R_PERCENT, UI_BONUS_MAX_HP_PERCENT, UI_BONUS_ATK_DAMAGE_PERCENT,
        UI_BONUS_DEFENSE_PERCENT, canEquiped);
COLUMNS(ArtifactDesc, icon, fragmentId, fragmentIcon, fragmentDesc, effect1, effect2, effect3, unlockLevel);

}  // namespace talvenor
