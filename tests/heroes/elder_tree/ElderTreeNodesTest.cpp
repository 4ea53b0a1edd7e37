#include <gtest/gtest.h>

#include "battle/services/EvasionSystem.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/ShieldManager.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/TargetableSystem.h"
#include "battle/units/BaseController.h"
#include "heroes/elder_tree/ElderTreeManager.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "support/Battle.h"
#include "support/Blows.h"

namespace talvenor {
namespace {

using Unit = Battle::Unit;

/// What the text of a skill of the elder tree says. It has to come true with the skill, and not without it.
struct Promise {
    const char* skill;
    const char* text;
    bool (*isKept)(Battle&);
    int rank = 1;
};
void PrintTo(const Promise& promise, std::ostream* out) { *out << promise.text; }

void UseUltimate(const Unit& unit) {
    SkillController& skills = *unit->skillController;
    skills.UseSkill(skills.FindUltimateSkill());
}

template <class Act, class Test>
bool AmongMany(Act&& act, Test&& test) {
    for (int i = 0; i < 300; ++i) {
        act();
        if (test()) return true;
    }
    return false;
}

/// Changes a unit's attack damage for a second.
SoftToken Change(const Unit& unit, float percent, const Ref<Object>& source) {
    const auto token = std::make_shared<SoftCCValueTimer>(1.0f, percent, 0.0f);
    unit->Give(Stat::AttackDamage, token, source);
    return token;
}

struct Tag : Object, IAbilityTag {
    AbilityTag A_Tag() const override { return AbilityTag::VyUltimate; }
};

class ElderTreeNodes : public testing::TestWithParam<Promise> {};

/// Two equal heroes on each side, of whom the second enemy can't be killed. Nobody fights.
TEST_P(ElderTreeNodes, DoWhatTheySay) {
    for (const bool isLearnt : {true, false}) {
        Battle battle({Dummy().Level(130).At(2, 3), Dummy().Level(130).At(0, 0)},
                      {Dummy().Level(130).At(2, 4), Rock().At(4, 6)});
        if (isLearnt) ElderTreeManager::Instance().Add(GetParam().skill, GetParam().rank, 0);
        ElderTreeManager::Instance().OnStart();
        EXPECT_EQ(GetParam().isKept(battle), isLearnt);
        EXPECT_EQ(battle.errors, "");
    }
}

bool IsTougher(Battle& b) { return b.Mine()->Defense() > b.Enemy()->Defense(); }
bool IsStronger(Battle& b) { return b.Mine()->AttackDamage() > b.Enemy()->AttackDamage(); }

INSTANTIATE_TEST_SUITE_P(
    , ElderTreeNodes,
    testing::Values(
        Promise{"UI_HEALTH", "3 % more HP",
                [](Battle& b) {
                    EXPECT_EQ(Lost(b.Mine()), 0);
                    return std::abs(b.Mine()->CurrentHp() / b.Enemy()->CurrentHp() - 1.03f) < 0.001f;
                },
                3},
        Promise{"UI_ATTACK_2", "more attack", IsStronger}, Promise{"UI_DEFENSE", "more defence", IsTougher},
        Promise{"UI_TOTAL", "more of everything",
                [](Battle& b) {
                    return IsStronger(b) && IsTougher(b) && b.Mine()->MaxHP() > b.Enemy()->MaxHP();
                }},
        Promise{"UI_AGILITY", "dodges more often",
                [](Battle& b) { return b.Mine()->Evasion() == b.Enemy()->Evasion() + 6; }, 3},
        Promise{"UI_INFUSION", "heals better",
                [](Battle& b) {
                    return b.Mine()->PercentHealingIsAmplified() > b.Enemy()->PercentHealingIsAmplified();
                }},
        Promise{"UI_IRON_WILL", "resists curses", [](Battle& b) { return b.Mine()->ResistDebuff() == 12; },
                3},
        Promise{"UI_RAVENOUS", "drains life",
                [](Battle& b) { return b.Mine()->LifeLeech() > b.Enemy()->LifeLeech(); }},

        Promise{"UI_FOCUSED_GUARD", "is tougher when two attack it, even if it taunted them",
                [](Battle& b) {
                    b.Run(0.3f);
                    EXPECT_EQ(b.Mine(1)->Defense(), b.Enemy()->Defense());
                    for (const Unit& enemy : {b.Enemy(0), b.Enemy(1)})
                        enemy->DoTaunt(std::make_shared<CCValueTimer>(1.0f), b.Mine(1));
                    b.Run(0.3f);
                    return b.Mine(1)->Defense() > b.Enemy()->Defense();
                }},
        Promise{"UI_STEALTHY_APPROACH", "is stronger while nobody attacks it",
                [](Battle& b) {
                    for (const Unit& enemy : {b.Enemy(0), b.Enemy(1)})
                        TargetableSystem::Instance().Attack_(enemy->UDID, b.Mine()->UDID);
                    b.Run(0.3f);
                    return !IsStronger(b) && b.Mine(1)->AttackDamage() > b.Enemy()->AttackDamage();
                }},
        Promise{"UI_HARMONY_OF_LIFE", "is stronger against healthier ones",
                [](Battle& b) {
                    Wound(b.Mine(), 0.5f);
                    b.Mine()->Controller().SetTarget(b.Enemy());
                    b.Run(0.3f);
                    return IsStronger(b);
                }},
        Promise{"UI_RUTHLESS_CHASE", "is faster and stronger against the badly hurt",
                [](Battle& b) {
                    Wound(b.Enemy(), 0.7f, b.Mine());
                    EXPECT_FALSE(IsStronger(b));
                    Wound(b.Enemy(), 0.01f, b.Mine());
                    return IsStronger(b) && b.Mine()->AttackSpeed() > b.Enemy()->AttackSpeed();
                }},

        Promise{"UI_BLESS_GIVER", "blessings last longer",
                [](Battle& b) {
                    const SoftToken token = Change(b.Mine(), 10, b.Mine());
                    b.Run(1.2f);
                    return !token->IsCompleted();
                }},
        Promise{"UI_SABOTEUR", "what holds and weakens enemies lasts longer",
                [](Battle& b) {
                    const SoftToken token = Change(b.Enemy(), -10, b.Mine());
                    b.Enemy()->DoStun(std::make_shared<CCValueTimer>(1.0f), b.Mine());
                    b.Run(1.2f);
                    return !token->IsCompleted() && b.Enemy()->IsStunned();
                },
                3},
        Promise{"UI_STRENGTHEN_BLESSING", "some blessings last longer",
                [](Battle& b) {
                    std::vector<SoftToken> tokens;
                    for (int i = 0; i < 10; ++i)
                        tokens.push_back(Change(b.Mine(), 10, Ref<Object>(&b.Make<Tally>())));
                    b.Run(1.1f);
                    return !std::ranges::all_of(tokens, &SoftCCValueTimer::IsCompleted);
                }},
        Promise{"UI_EMERGENCY_RESCUE", "a cursed hero heals better",
                [](Battle& b) {
                    Change(b.Mine(), -10, b.Enemy());
                    return b.Mine()->PercentHealingIsAmplified() > b.Enemy()->PercentHealingIsAmplified();
                }},
        Promise{"UI_DEBILITATION", "stunned enemies take more damage",
                [](Battle& b) {
                    b.Enemy()->DoStun(std::make_shared<CCValueTimer>(1.0f), b.Mine());
                    return b.Enemy()->PercentDecreaseDamge() < 0;
                }},
        Promise{"UI_CORRUPTED_BLESSING", "heals may stun enemies",
                [](Battle& b) {
                    return AmongMany([&] { HealingSystem::Heal(b.Enemy(), {b.Enemy()}, 10, {}, 0); },
                                     [&] { return b.Enemy()->IsStunned(); });
                }},

        Promise{"UI_BLUNT_STRIKE", "blows may stun",
                [](Battle& b) {
                    return AmongMany([&] { Strike(b.Mine(), b.Enemy(1)); },
                                     [&] { return b.Enemy(1)->IsStunned(); });
                }},
        Promise{"UI_BLESS_REMOVER", "blows may strip blessings",
                [](Battle& b) {
                    const SoftToken token = Change(b.Enemy(1), 10, b.Enemy());
                    return AmongMany([&] { Strike(b.Mine(), b.Enemy(1)); },
                                     [&] { return token->IsCompleted(); });
                }},
        Promise{"UI_ADRENALINE_RUSH", "a kill heals",
                [](Battle& b) {
                    Wound(b.Mine(), 0.5f);
                    Wound(b.Enemy(), 9, b.Mine());
                    return b.Mine()->CurrentHpPercent() > 60;
                }},
        Promise{"UI_AGGRESSIVE_DEFENSE", "who strikes the hurt is tougher",
                [](Battle& b) {
                    Strike(b.Mine(), b.Enemy(1));
                    EXPECT_FALSE(IsTougher(b));
                    Wound(b.Enemy(1), 0.6f);
                    Strike(b.Mine(), b.Enemy(1));
                    return IsTougher(b);
                }},
        Promise{"UI_MANTRA_OF_STORM", "who dodges drains life and is tougher",
                [](Battle& b) {
                    b.Mine()->Give(Stat::Evasion, std::make_shared<BuffConst_>(99.0f, 0.0f, 60.0f), b.Mine());
                    return AmongMany([&] { Strike(b.Enemy(), b.Mine()); },
                                     [&] { return IsTougher(b) && b.Mine()->LifeLeech() >= 20; });
                }},
        Promise{"UI_RELENTLESS_STRIKE", "a critical hit is followed by another",
                [](Battle& b) {
                    b.Enemy(1)->OnTakeSkillDamage(
                        {.amount = 100, .type = DamageType::Pure, .isCritical = true, .attacker = b.Mine()});
                    return Lost(b.Enemy(1)) > 101;
                }},
        Promise{"UI_THE_PROTECTION_OF_THE_GOD", "great hits take less",
                [](Battle& b) {
                    Wound(b.Mine(), 0.5f);
                    return b.Mine()->CurrentHpPercent() > 60;
                }},
        Promise{"UI_EMERGENCY_ESCAPE", "nobody finds whom a hit brings near death",
                [](Battle& b) {
                    Wound(b.Mine(), 0.8f);
                    return b.Mine()->IsCantBeChosen();
                }},

        Promise{"UI_EXPLOSIVE_SHIELD", "shields burst",
                [](Battle& b) {
                    ShieldManager::AddInstanceShield(b.Mine(), b.Mine(), 1000, DamageType::All);
                    return Lost(b.Enemy()) > 0;
                }},
        Promise{"UI_GIFT_OF_ABUNDANCE", "too much life becomes a shield",
                [](Battle& b) {
                    b.Mine()->ReceiveBuffHP(500, 0);
                    return ShieldOf(b.Mine()) > 0;
                }},
        Promise{"UI_GIFT_OF_SHARING", "heals reach others",
                [](Battle& b) {
                    for (const Unit& unit : {b.Mine(0), b.Mine(1)}) Wound(unit, 0.5f);
                    HealingSystem::Heal(b.Mine(), {b.Mine()}, 0, {}, 0);  // as skills do that heal by HP
                    HealingSystem::Heal(b.Mine(), {b.Mine()}, 500, {}, 0);
                    return b.Mine(1)->CurrentHpPercent() > 51;
                }},
        Promise{"UI_LAST_GIFT", "who falls heals the others",
                [](Battle& b) {
                    Wound(b.Mine(1), 0.5f);
                    b.Mine()->ImDead();
                    return b.Mine(1)->CurrentHpPercent() > 55;
                }},
        Promise{"UI_MANTRA_OF_BLOOD", "its first heal makes a hero stronger",
                [](Battle& b) {
                    Wound(b.Mine(), 0.5f);
                    HealingSystem::Heal(b.Mine(), {b.Mine()}, 10, {}, 0);
                    const float attack = b.Mine()->AttackDamage();
                    HealingSystem::Heal(b.Mine(), {b.Mine()}, 10, {}, 0);
                    return IsStronger(b) && b.Mine()->AttackDamage() == attack;
                }},
        Promise{"UI_STEEL_YOURSELF", "the badly hurt recover",
                [](Battle& b) {
                    Wound(b.Mine(), 0.7f);
                    b.Run(4);
                    return b.Mine()->CurrentHpPercent() > 35;
                }},
        Promise{"UI_PROLONGED_BATTLE", "the longer the better",
                [](Battle& b) {
                    b.Run(16);
                    EXPECT_FALSE(IsTougher(b));
                    b.Run(4);
                    const bool isTougher = IsTougher(b);
                    Wound(b.Mine(), 0.5f);
                    b.Run(12);
                    const bool isHealed = b.Mine()->CurrentHpPercent() > 60;
                    b.Run(15);
                    return isTougher && isHealed && Lost(b.Enemy(1)) > 0;
                }},

        Promise{"UI_MANTRA_OF_UNIFICATION", "all get stronger when all have used their ultimates",
                [](Battle& b) {
                    UseUltimate(b.Mine(0));
                    UseUltimate(b.Mine(0));
                    EXPECT_FALSE(IsStronger(b));
                    UseUltimate(b.Mine(1));
                    return IsStronger(b);
                }},
        Promise{"UI_OVERCHARGE", "an ultimate gives fury to the others",
                [](Battle& b) {
                    UseUltimate(b.Mine());
                    return b.Mine(1)->Fury() > 0;
                }},
        Promise{"UI_INSPIRED_ATTACK", "an ultimate makes its caster stronger",
                [](Battle& b) {
                    UseUltimate(b.Mine());
                    return IsStronger(b);
                }},
        Promise{"UI_EMERGENCY_SHIELD", "an enemy's ultimate shields the weakest",
                [](Battle& b) {
                    Wound(b.Mine(1), 0.5f);
                    UseUltimate(b.Enemy());
                    return ShieldOf(b.Mine(0)) == 0 && ShieldOf(b.Mine(1)) > 0;
                }},
        Promise{"UI_THE_PURIFICATION_OF_LIFE", "an ultimate frees those it reaches",
                [](Battle& b) {
                    const Tag tag;
                    const Ref<IAbilityTag> ultimate = const_cast<Tag*>(&tag);
                    b.Mine(1)->DoStun(std::make_shared<CCValueTimer>(5.0f), b.Enemy());
                    const SoftToken blessing = Change(b.Enemy(), 10, b.Enemy());
                    ViewUltimate::Add(b.Mine(), ultimate, Characters{b.Mine(1), b.Enemy()});
                    return !b.Mine(1)->IsStunned() && blessing->IsCompleted();
                }},
        Promise{"UI_THE_WILL_OF_THE_DEAD", "the first to fall gets up again",
                [](Battle& b) {
                    Wound(b.Mine(), 9);
                    b.Run(2.5f);
                    return b.Mine()->IsAlive() && std::abs(b.Mine()->CurrentHpPercent() - 30) < 1;
                }}),
    [](const testing::TestParamInfo<Promise>& info) { return info.param.skill; });

/// Ultimates reach others by a blow, a shot, a spear or a throw. A hero's other attacks purify nobody.
TEST(ElderTree, PurifiesWhomUltimatesReachAndRestsThen) {
    for (const char* name : {"Leoric", "Madhawk", "Ares", "Golemus"}) {
        Battle battle({Hero(name).Level(130).At(2, 2)}, {Rock().At(2, 4)});
        ElderTreeManager::Instance().Add("UI_THE_PURIFICATION_OF_LIFE", 1, 0);
        ElderTreeManager::Instance().OnStart();
        const auto isPurified = [&](float seconds, bool byUltimate) {
            const auto blessing = std::make_shared<SoftCCValueTimer>(99.0f, 10.0f, 0.0f);
            battle.Enemy()->Give(Stat::AttackDamage, blessing, battle.Enemy());
            if (byUltimate) UseUltimate(battle.Mine());
            battle.Run(seconds);
            return blessing->IsCompleted();
        };
        EXPECT_FALSE(isPurified(1, false)) << name;
        EXPECT_TRUE(isPurified(3, true)) << name;
        EXPECT_FALSE(isPurified(1, false)) << name;
    }
}

}  // namespace
}  // namespace talvenor
