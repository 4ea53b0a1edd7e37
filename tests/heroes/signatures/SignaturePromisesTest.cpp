#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

#include "battle/BattleSignals.h"
#include "battle/board/ChessManager.h"
#include "battle/services/BurnedDamagedManager.h"
#include "engine/core/Messages.h"
#include "heroes/signatures/SignatureManager.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

using Unit = Battle::Unit;

/// An effect that the text of a signature item promises. With the item, `measure` must return more than
/// `factor` times the value without it, or less if `factor` is below 1.
struct Promise {
    const char* hero;
    int level;
    const char* text;
    float factor;
    void (*arrange)(Battle&);
    float seconds;
    float (*measure)(Battle&);
};
void PrintTo(const Promise& promise, std::ostream* out) { *out << promise.text; }

void Nothing(Battle&) {}
float LostByAll(Battle& b) { return Lost(b.Enemy(0)) + Lost(b.Enemy(1)); }
void Hurt(const Unit& unit, float percentOfHp, const Unit& by = nullptr) {
    const float damage = static_cast<float>(unit->MaxHP()) * percentOfHp / 100;
    unit->OnTakeSkillDamage({.amount = damage, .type = DamageType::Pure, .attacker = by});
}

/// True if the heroes of the next battle fight without signatures.
bool isIgnored = false;
void Decide() { SignatureManager::Instance().IsIgnore = isIgnored; }
void Ignore(bool isOn) {
    static const bool isListening = (Messages::Of(MessageType::OnPreparePhase).Add<&Decide>(), true);
    isIgnored = isListening && isOn;
}

float Result(const Promise& promise, bool hasSignature) {
    Ignore(!hasSignature);
    Battle battle({Hero(promise.hero).At(2, 2).Level(130).Fury(100).Signature(promise.level),
                   Dummy().At(1, 2).Level(130)},
                  {Dummy().At(2, 4).Level(130).Signature(0), Dummy().At(3, 4).Level(130).Signature(0)});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    Ignore(false);
    promise.arrange(battle);
    battle.Run(promise.seconds);
    EXPECT_EQ(battle.errors, "");
    return promise.measure(battle);
}

class Signature : public testing::TestWithParam<Promise> {};

TEST_P(Signature, DoesWhatItSays) {
    const float with = Result(GetParam(), true), without = Result(GetParam(), false);
    if (GetParam().factor > 1)
        EXPECT_GT(with, without * GetParam().factor);
    else
        EXPECT_LT(with, without * GetParam().factor);
}

INSTANTIATE_TEST_SUITE_P(
    , Signature,
    testing::Values(
        Promise{"Odin", 0, "his ultimate heals him", 6, [](Battle& b) { b.Mine()->SetCurrentHp(500); }, 3,
                [](Battle& b) { return b.Mine()->CurrentHp(); }},
        Promise{"Odin", 10, "and hurts the healthy more", 1.15f, Nothing, 3, LostByAll},
        Promise{"Elisa", 0, "her ultimate hurts the marked one, too", 1.5f,
                [](Battle& b) {
                    Strike(b.Mine(), b.Enemy(1));
                    b.Enemy(1)->SetCurrentHp(static_cast<float>(b.Enemy(1)->MaxHP()));
                },
                2, [](Battle& b) { return 100 + std::min(Lost(b.Enemy(0)), Lost(b.Enemy(1))); }},
        Promise{"FellowRaven", 0, "hurts more the more enemies are left", 1.04f, Nothing, 3, LostByAll},
        Promise{"Finn", 0, "hurts the weak more", 1.05f, [](Battle& b) { Hurt(b.Enemy(), 60); }, 2,
                LostByAll},
        Promise{"Finn", 10, "drains life when he is badly hurt", 1.5f, [](Battle& b) { Hurt(b.Mine(), 75); },
                1, [](Battle& b) { return 1 + b.Mine()->LifeLeech(); }},
        Promise{"ClockCrank", 0, "grabs harder from afar", 1.1f, Nothing, 2, LostByAll},
        Promise{"ClockCrank", 20, "is faster behind his shield", 1.2f, Nothing, 12,
                [](Battle& b) { return b.Mine()->AttackSpeed(); }},
        Promise{"Dinger", 0, "every second rocket explodes", 1.1f, Nothing, 4, LostByAll},
        Promise{"Bertha", 0, "marks explode", 1.1f, Nothing, 6, LostByAll},
        Promise{"Bertha", 30, "the fallen explode", 1.1f, [](Battle& b) { Hurt(b.Enemy(), 1000); }, 0.1f,
                [](Battle& b) { return 100 + Lost(b.Enemy(1)); }},
        Promise{"Akyla", 0, "begins quick", 1.1f, Nothing, 0.5f,
                [](Battle& b) { return 100 + b.Mine()->Evasion(); }},
        Promise{"Akyla", 20, "shrugs off a curse", 0.5f,
                [](Battle& b) { b.Mine()->DoStun(std::make_shared<CCValueTimer>(9.0f), b.Enemy()); }, 0.1f,
                [](Battle& b) { return b.Mine()->IsStunned() ? 1.0f : 0; }},
        Promise{"Durin", 0, "is tougher when he is hurt", 1.02f, [](Battle& b) { Hurt(b.Mine(), 50); }, 0.1f,
                [](Battle& b) { return b.Mine()->Defense(); }},
        Promise{"Durin", 10, "shields every ally then", 2, [](Battle& b) { Hurt(b.Mine(), 50); }, 0.1f,
                [](Battle& b) { return 1 + ShieldOf(b.Mine(1)); }},
        Promise{"Diggy", 0, "shields hold more", 1.1f, Nothing, 1,
                [](Battle& b) { return ShieldOf(b.Mine(1)); }},
        Promise{"Diggy", 10, "hands out new ones", 2, Nothing, 11,
                [](Battle& b) { return 1 + ShieldOf(b.Mine(1)); }},
        Promise{"Golemus", 0, "his shield holds more", 1.2f, Nothing, 1,
                [](Battle& b) { return ShieldOf(b.Mine()); }},
        Promise{"Golemus", 10, "and turns into fury", 1.2f, Nothing, 10.5f,
                [](Battle& b) { return 100 + b.Mine()->Fury(); }},
        Promise{"Faegon", 0, "steals strength", 0.9f, Nothing, 6,
                [](Battle& b) { return b.Enemy(1)->AttackDamage(); }},
        Promise{"Faegon", 30, "and keeps it", 1.1f,
                [](Battle& b) {
                    b.Enemy()->DoIgnored(std::make_shared<CCConst_>(99.0f), b.Mine());
                    b.Run(4);
                    Hurt(b.Enemy(1), 1000);
                },
                6, [](Battle& b) { return b.Mine()->AttackDamage(); }},
        Promise{"Gumiho", 0, "wisps make her stronger", 1.05f, Nothing, 3,
                [](Battle& b) { return b.Mine()->AttackDamage(); }},
        Promise{"Gumiho", 10, "casts for free", 1.5f, Nothing, 14,
                [](Battle& b) { return 100 + LostByAll(b); }},
        Promise{"Wukong", 0, "shrugs off heavy blows", 0.1f,
                [](Battle& b) { Hurt(b.Mine(), 20), Hurt(b.Mine(), 20); }, 0,
                [](Battle& b) { return Lost(b.Mine()); }},
        Promise{"Wukong", 30, "another self joins in his ultimate", 1.1f, Nothing, 1.5f,
                [](Battle& b) { return static_cast<float>(b.Game().heroesManager->listUnitOnBoard.size()); }},
        Promise{"Chiron", 0, "enemies near him slow down", 0.9f, Nothing, 2,
                [](Battle& b) { return b.Enemy()->AttackSpeed(); }},
        Promise{"Chiron", 30, "protects his pupils", 1.1f, Nothing, 2,
                [](Battle& b) { return 100 + b.Mine(1)->PercentDecreaseDamge(); }},
        Promise{"Balerion", 0, "shares his strength", 1.03f, Nothing, 0.1f,
                [](Battle& b) { return b.Mine(1)->AttackDamage(); }},
        Promise{"MrsHazard", 0, "whoever strikes the weakest enemy is faster", 1.15f,
                [](Battle& b) {
                    b.Enemy()->SetCurrentHp(b.Enemy()->CurrentHp() / 2);
                    b.Run(1.5f);
                    Strike(b.Mine(1), b.Enemy());
                },
                1, [](Battle& b) { return b.Mine(1)->AttackSpeed(); }},
        Promise{"Haze", 0, "stuns last longer", 2,
                [](Battle& b) { b.Enemy()->DoStun(std::make_shared<CCValueTimer>(1.0f), b.Mine()); }, 1.15f,
                [](Battle& b) { return b.Enemy()->IsStunned() ? 3.0f : 1; }},
        Promise{"Haze", 10, "critical blows stun", 2,
                [](Battle& b) {
                    b.Mine()->Give(Stat::CriticalRate, std::make_shared<BuffConst_>(9.0f, 0.0f, 100.0f),
                                                   b.Enemy());
                    Strike(b.Mine(), b.Enemy());
                },
                0, [](Battle& b) { return b.Enemy()->IsStunned() ? 3.0f : 1; }},
        Promise{"Jeath", 0, "every blow heals an ally", 1.05f,
                [](Battle& b) {
                    b.Run(3);
                    b.Mine(1)->SetCurrentHp(500);
                    Strike(b.Mine(), b.Enemy());
                },
                0, [](Battle& b) { return b.Mine(1)->CurrentHp(); }},
        Promise{"Farah", 0, "her opponent hurts her less", 0.85f,
                [](Battle& b) {
                    Strike(b.Mine(), b.Enemy());
                    Hurt(b.Mine(), 10, b.Enemy());
                },
                0, [](Battle& b) { return Lost(b.Mine()); }},
        Promise{"Atharina", 30, "whoever strikes her catches fire", 1.5f,
                [](Battle& b) { Hurt(b.Mine(), 1, b.Enemy(1)); }, 0,
                [](Battle&) { return 1 + static_cast<float>(BurnedDamagedManager::All().size()); }},
        Promise{"Bomber", 0, "his friends grow with his bombs", 1.05f, Nothing, 16, LostByAll},
        Promise{"Dusk", 0, "hits more critically when he is hurt", 1.3f, [](Battle& b) { Hurt(b.Mine(), 50); }, 0,
                [](Battle& b) { return b.Mine()->CriticalRate(); }},
        Promise{"Dusk", 30, "pulls out harder", 1.02f,
                [](Battle& b) {
                    for (int blow = 0; blow < 4; ++blow) Strike(b.Mine(), b.Enemy());
                },
                1, LostByAll},
        Promise{"Sonata", 0, "whoever she calls back is stronger", 1.15f,
                [](Battle& b) {
                    Hurt(b.Mine(1), 1000);
                    b.Mine()->SetFury(100);
                },
                4, [](Battle& b) { return b.Mine(1)->IsAlive() ? b.Mine(1)->AttackDamage() : 0; }}),
    [](const testing::TestParamInfo<Promise>& info) {
        return info.param.hero + std::to_string(info.param.level);
    });

/// Returns a hash of a fight in which the first hero has the effects of his item at `level`, or none.
uint64_t Fight(const std::string& hero, int level, uint64_t seed) {
    Ignore(true);
    // One enemy has much health. In every fourth fight the others are weak.
    const auto put = [](const std::string& name) { return Hero(name).Level(130).Signature(0); };
    const auto foe = [&](const char* name, uint64_t lasts) {
        return put(name).Level(seed % 4 ? 130 : 20).Health(seed % 4 == lasts ? 200000 : 0);
    };
    Battle battle({put(hero).Health(seed % 2 ? 200000 : 0), put("Kha"), put("Jeath"), put("Zak")},
                  {foe("Durin", 0), foe("Tidus", 2), foe("Haze", 1).At(5, 6), foe("Lorki", 3).At(0, 6)},
                  seed);
    Ignore(false);
    SignatureManager::Instance().IsIgnore = false;
    if (level >= 0) SignatureManager::Instance().Set(battle.Mine(), level);
    // There is fury for several ultimates, and the hero gets weaker. In half of the fights, others fall, too.
    for (int i = 0; i < 5; ++i) {
        if (const Unit& me = battle.Mine(); me && me->IsAlive()) {
            me->SetFury(100);
            if (i > 0) SetHp(me, 0.8f - 0.2f * static_cast<float>(i));
        }
        battle.Run(3);
        for (const Unit& unit : {battle.Enemy(3 - i % 4), battle.Mine(1 + i % 3)})
            if (seed % 4 < 2 && i < 3 && unit && unit->IsAlive()) unit->SetCurrentHp(1);
        battle.Run(5);
    }
    EXPECT_EQ(battle.errors, "");
    return battle.Trace();
}

TEST(SignatureSteps, EachChangesAFight) {
    for (const ConfigSignatureAbilityRecord* record : GameConfigManager::configSignatureAbility->Records()) {
        constexpr int kFights = 60;
        std::set<int> idle{0, 10, 20, 30};
        for (int seed = 1; seed <= kFights && !idle.empty(); ++seed) {
            uint64_t before = Fight(record->name, -1, seed);
            for (const int level : {0, 10, 20, 30}) {
                const uint64_t now = Fight(record->name, level, seed);
                if (now != before) idle.erase(level);
                before = now;
            }
        }
        EXPECT_THAT(idle, testing::IsEmpty()) << record->name << " gets nothing there";
    }
}

}  // namespace
}  // namespace talvenor
