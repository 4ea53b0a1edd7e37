#include "heroes/test_hero/TestHeroManager.h"

#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"

namespace talvenor {

static Ref<BaseCharacter> Load(const TestHeroData& hero, std::string_view tag) {
    using Sandbox = TestHeroManager;
    const int signature = Sandbox::isTestingSignature ? Sandbox::playerSignatureLevel : hero.levelSignature;
    return UnitLoader::Add({.idx = hero.formationId,
                            .id = hero.heroId,
                            .instanceId = hero.instanceId,
                            .level = hero.level,
                            .tier = hero.tier,
                            .division = hero.division,
                            .listGearEquipped = hero.listGears,
                            .levelStrengthen = hero.levelStrengthen,
                            .signatureLevel = signature},
                           tag)
        ->Character();
}

Ref<BaseCharacter> TestHeroManager::loadTestHeroPlayerTeamCharacter(const TestHeroData& hero) {
    return Load(hero, "Player");
}
Ref<BaseCharacter> TestHeroManager::loadTestHeroEnemyTeamCharacter(const TestHeroData& hero) {
    return Load(hero, "Enemy");
}

}  // namespace talvenor
