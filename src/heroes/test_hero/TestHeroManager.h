#pragma once

#include <memory>

#include "engine/core/Ref.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

class BaseCharacter;
struct HeroGearInfo;

/// A unit of the sandbox, grown as far as it can be.
struct TestHeroData {
    int heroId = 0, formationId = 0;
    Text instanceId;
    int level = 240, tier = 5, division = 4;
    int levelStrengthen = 0, levelSignature = -1;
    List<std::shared_ptr<HeroGearInfo>> listGears;
};

struct TestHeroParam {
    TestHeroData playerHero;
    List<TestHeroData> supportHeroes = kEmpty, enemyHeroes = kEmpty;
};

/// What the sandbox does for the hero that is tried there.
class THSetupState {
public:
    virtual ~THSetupState() = default;

    bool isEnableEnemySkill = false;
    /// The fight begins: it may follow the unit's death, to bring it back.
    virtual void SetupCallBackOnDead(const Ref<BaseCharacter>&) {}
};

/// The sandbox in which the player tries a hero, in a battle that never ends.
struct TestHeroManager {
    static inline bool isTestingHero = false;
    static inline std::shared_ptr<THSetupState> setupState = std::make_shared<THSetupState>();
    static inline Ref<BaseCharacter> currentHeroCharacter;
    static inline bool isTestingSignature = false;
    static inline int playerSignatureLevel = -1;

    /// Puts a unit on the cell of its place in the formation.
    static Ref<BaseCharacter> loadTestHeroPlayerTeamCharacter(const TestHeroData& hero);
    static Ref<BaseCharacter> loadTestHeroEnemyTeamCharacter(const TestHeroData& hero);
};

}  // namespace talvenor
