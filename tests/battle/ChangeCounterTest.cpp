#include <gtest/gtest.h>

#include <functional>

#include "battle/units/BaseController.h"
#include "battle/values/ChangeCounter.h"
#include "engine/core/Pooled.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

// Units only decide anew after news. Without it they would attack units that have left or died.
TEST(ChangeCounter, CountsAllThatDecisionsLookAt) {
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
        ChangeStamp seen;
        seen.Note();
        c.happens();
        EXPECT_FALSE(seen.IsCurrent()) << c.name;
    }
}

// A unit that changes its target decides anew, but its attackers don't have to.
TEST(ChangeCounter, CountsAnotherTargetForTheUnitAlone) {
    Battle battle({Dummy()}, {Dummy(), Dummy()});
    const Battle::Unit& unit = battle.Enemy();
    ChangeStamp own, others;
    own.Note(unit->changeCounter);
    others.NoteOther(unit->changeCounter);
    unit->Controller().SetTarget(battle.Enemy(1));
    EXPECT_FALSE(own.IsCurrent(unit->changeCounter));
    EXPECT_TRUE(others.IsCurrentForOther(unit->changeCounter));
}

// Otherwise units would have to decide anew all the time.
TEST(ChangeCounter, StaysWhileUnitsStandOrSinkIntoTheGround) {
    Battle battle({Dummy()}, {Dummy(), Dummy()});
    battle.Run(1);
    const auto isQuiet = [&](float seconds) {
        ChangeStamp seen;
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
