#include "engine/Loop.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "support/EngineTest.h"

namespace talvenor {

struct Card : Component {
    void OnFlipped() { log += "flipped "; }
    void OnChangeSprite(int sprite) { log += "sprite " + std::to_string(sprite) + " "; }
    std::string log;
};
DESCRIBE(Card, Operation<&Card::OnFlipped>(), Operation<&Card::OnChangeSprite>());

struct Animators : EngineTest {
    Animators() {
        controller.states = {
            {"Idle", {"hero_idle", 1, true}},
            {"Flip", {"flip", 0.5f, false, {{0.25f, "OnChangeSprite", {}, 7}, {0.5f, "OnFlipped"}}}},
            {"Attack", {"attack", 1}, "AttackSpeed"}};
        controller.transitions = {{"Flip", "Idle", {}, true},
                                  {"", "Attack", {{"StartAttack"}}},
                                  {"Attack", "Idle", {{"IsAttacking", AnimatorTest::False}}}};
    }

    AnimatorController controller;
    Ref<SceneObject> object = SceneObject::Create("model");
    Animator& animator = object->Add<Animator>([this](Animator& a) { a.controller = &controller; });
    Card& card = object->Add<Card>();
};

TEST_F(Animators, TellTheNewStateAtOnceAndCallItsOperationsOnTime) {
    EXPECT_EQ(animator.Clip()->name, "hero_idle");
    animator.Play("Flip");
    EXPECT_TRUE(animator.IsIn("Flip"));
    EXPECT_EQ(animator.Length(), 0.5f);
    EXPECT_EQ(animator.NormalizedTime(), 0);
    Loop::Frame(0.2);
    EXPECT_EQ(card.log, "");
    Loop::Frame(0.2);
    EXPECT_EQ(card.log, "sprite 7 ");
    EXPECT_FLOAT_EQ(animator.NormalizedTime(), 0.8f);
    Loop::Frame(0.2);
    EXPECT_EQ(card.log, "sprite 7 flipped ");
    EXPECT_TRUE(animator.IsIn("Idle"));
    Loop::Run(3);
    EXPECT_EQ(card.log, "sprite 7 flipped ");
}

TEST_F(Animators, FollowTheirParameters) {
    animator.SetBool("IsAttacking", true);
    animator.SetFloat("AttackSpeed", 2);
    animator.SetTrigger("StartAttack");
    Loop::Frame(0.1);
    EXPECT_TRUE(animator.IsIn("Attack"));
    EXPECT_FALSE(animator.GetBool("StartAttack"));
    Loop::Frame(0.1);
    EXPECT_FLOAT_EQ(animator.NormalizedTime(), 0.2f);
    animator.speed = 0;
    Loop::Frame(0.1);
    EXPECT_FLOAT_EQ(animator.NormalizedTime(), 0.2f);
    animator.SetBool("IsAttacking", false);
    Loop::Frame(0.1);
    EXPECT_TRUE(animator.IsIn("Idle"));
}

TEST_F(Animators, PlayAlsoWhatNobodyHasDrawn) {
    animator.Play("Close");
    EXPECT_FLOAT_EQ(animator.Length(), 0.3f);
    Loop::Run(1);
    EXPECT_TRUE(animator.IsIn("Close"));
    EXPECT_GT(animator.NormalizedTime(), 0.99f);  // just below 1 at the end: screens wait for that
    EXPECT_LT(animator.NormalizedTime(), 1);
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_TRUE(animator.IsIn("Idle"));
}

}  // namespace talvenor
