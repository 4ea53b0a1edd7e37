#include "battle/units/BossCharacter.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/presentation/EffectManager.h"
#include "battle/presentation/FxParticlePlayer.h"
#include "battle/units/AIController.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "model/battle/SpecialUnits.h"

namespace talvenor {

float BossCharacter::PercentReceive() const {
    return static_cast<float>(DamagedReceive) / static_cast<float>(std::max(1u, MaxDamagedCanReceive));
}

bool BossCharacter::Give(HardState state, const CCToken& token, const Ref<Object>& source) {
    if (state != HardState::Stasis || !IsImmuned()) return BaseCharacter::Give(state, token, source);
    HUDTextManager::ShowStatus("UI_IMMUNE", *this);
    return false;
}

int BossCharacter::CalculateHpRest(const Ref<BaseCharacter>& attacker, int damage) {
    if (damage > 0) {
        uint64_t received = uint64_t{DamagedReceive} + static_cast<uint32_t>(damage);
        DamagedReceive = static_cast<uint32_t>(std::min<uint64_t>(received, UINT32_MAX));
        if (DamagedReceive >= MaxDamagedCanReceive) ImDead();
        OnBossTakeDamaged(this, damage);
    }
    return BaseCharacter::CalculateHpRest(attacker, damage);
}

void BossCharacter::InitOriginAttribute(const CharacterAttribute& attributes) {
    BaseCharacter::InitOriginAttribute(attributes);
    DamagedReceive = 0;
    OnBossTakeDamaged.Add<&BossCharacter::OnTakeDamage>(this);
    OnBossLosingAHealthBar.Add<&BossCharacter::ShowChest>(this);
    OnBossLose1_5Life.Add<&BossCharacter::ShowChest>(this);
    auto attach = [&](const char* name) -> Ref<FxParticlePlayer> {
        Ref<SceneObject> effect = EffectManager::Attach(name, Owner());
        return effect ? effect->Get<FxParticlePlayer>() : nullptr;
    };
    if (!vfxOnHit) vfxOnHit = attach("FxBossHit");
    if (vfxChests.empty())
        for (const char* name : {"FxClanBoss_Chest1", "FxClanBoss_Chest2", "FxClanBoss_Chest3"})
            if (Ref<FxParticlePlayer> chest = attach(name)) vfxChests.push_back(chest);
}

void BossCharacter::OnTakeDamage(const Ref<BossCharacter>&, int) {
    if (vfxOnHit) vfxOnHit->Play();
}

bool BossCharacter::IsWorldBossAgainst(const IAbilityExecuter& caster) {
    const auto* battle = talvenor::GameManager::instance.Get();
    return battle && std::ranges::any_of(battle->heroesManager->listUnitOnBoard, [&](const auto& unit) {
               const Ref<BossCharacter> boss =
                   unit ? unit->Character().template As<BossCharacter>() : nullptr;
               return boss && boss->Id() == kLordOfFlames && boss->IdTeam() != caster.IdTeam();
           });
}

void BossCharacter::ShowChest() {
    static Random random;  // only for looks
    if (!vfxChests.empty()) vfxChests[random.Int(0, static_cast<int>(vfxChests.size()))]->Play();
}

void BossCharacter::ClearAllCallback() {
    BaseCharacter::ClearAllCallback();
    OnBossTakeDamaged.Clear();
    OnBossLosingAHealthBar.Clear();
    OnChangedTotalEnrage.Clear();
    OnBossLose1_5Life.Clear();
}

}  // namespace talvenor
