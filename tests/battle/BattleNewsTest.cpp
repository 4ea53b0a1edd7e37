#include <gtest/gtest.h>

#include <functional>

#include "battle/units/BaseController.h"
#include "battle/values/BattleNews.h"
#include "engine/core/Pooled.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

// Units only decide anew after news. Without it they would attack units that have left or died.
TEST(BattleNews, TellOfAllThatDecisionsLookAt) {
    Battle battle({Dummy()}, {Dummy(), Dummy()});
    const Battle::Unit &unit = battle.Enemy(), &other = battle.Mine();
    const CCToken stun = MakePooled<CCValueTimer>(1.0f), root = MakePooled<CCValueTimer>(9.0f);
    const struct {
        const char* name;
        std::function<void()> happens;
    } cases[] = {
        {"a step", [&] { unit->SetPosition(unit->Position() + kForward); }},
        {"another cell",
         [&] {
             unit->SetGridPoint({3, 3});
         }},
        {"a stun", [&] { unit->DoStun(stun, other); }},
        {"its end", [&] { battle.Run(1.1f); }},
        {"a root", [&] { unit->DoRoot(root, other); }},
        {"who takes it back", [&] { unit->RemoveRoot(root, other); }},
        {"a death", [&] { unit->SetCurrentHp(0); }},
        {"a resurrection", [&] { unit->ImResurrected(); }},
        {"a step after it", [&] { unit->SetPosition(unit->Position() + kForward); }},
    };
    for (const auto& c : cases) {
        AsOfNews seen;
        seen.Note();
        c.happens();
        EXPECT_FALSE(seen.IsCurrent()) << c.name;
    }
}

// A unit that changes its target decides anew, but its attackers don't have to.
TEST(BattleNews, OfAnotherTargetIsForTheUnitAlone) {
    Battle battle({Dummy()}, {Dummy(), Dummy()});
    const Battle::Unit& unit = battle.Enemy();
    AsOfNews own, others;
    own.Note(unit->news);
    others.NoteOther(unit->news);
    unit->Controller().SetTarget(battle.Enemy(1));
    EXPECT_FALSE(own.IsCurrent(unit->news));
    EXPECT_TRUE(others.IsCurrentForOther(unit->news));
}

// Otherwise units would have to decide anew all the time.
TEST(BattleNews, AreNoneWhileUnitsStandOrSinkIntoTheGround) {
    Battle battle({Dummy()}, {Dummy(), Dummy()});
    battle.Run(1);
    const auto isQuiet = [&](float seconds) {
        AsOfNews seen;
        seen.Note();
        battle.Run(seconds);
        return seen.IsCurrent();
    };
    EXPECT_TRUE(isQuiet(1));
    battle.Enemy()->SetCurrentHp(0);
    battle.Run(1);
    const float height = battle.Enemy()->Position().y;
    EXPECT_TRUE(isQuiet(2.5f));
    EXPECT_LT(battle.Enemy()->Position().y, height);
}

}  // namespace
}  // namespace talvenor
