#include "engine/Loop.h"
#include "engine/math/Curve.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

struct Tweens : EngineTest {
    float X() const { return object->transform.LocalPosition().x; }
    /// Returns where the object is at the end of each quarter of a second.
    std::vector<float> Course(int quarters) {
        std::vector<float> course;
        for (int i = 0; i < quarters; ++i) {
            Loop::Frame(0.25);
            course.push_back(std::round(X() * 100) / 100);
        }
        return course;
    }
    Tween Move(float x, float seconds) {
        return Tween::MoveLocallyTo(object, Axis::X, x, seconds).Eased(Ease::Linear);
    }

    Ref<SceneObject> object = SceneObject::Create("object");
};

using Floats = std::vector<float>;

TEST_F(Tweens, FollowTheirSettings) {
    struct Case {
        const char* name;
        std::function<Tween()> make;
        Floats course;
    } cases[] = {
        {"plain", [&] { return Move(8, 1); }, {2, 4, 6, 8, 8}},
        {"default ease",
         [&] {
             return Tween::MoveLocallyTo(object, {8, 0, 0}, 1);
         },
         {3.5, 6, 7.5, 8}},
        {"delay", [&] { return Move(8, 1).Delayed(0.5f); }, {0, 0, 2, 4, 6, 8, 8}},
        {"restart", [&] { return Move(8, 0.5f).Looped(2); }, {4, 0, 4, 8, 8}},
        {"back and forth", [&] { return Move(8, 0.5f).Looped(2, true); }, {4, 8, 4, 0, 0}},
        {"endless", [&] { return Move(8, 0.5f).Looped(-1, true); }, {4, 8, 4, 0, 4, 8, 4, 0, 4}},
        {"no loops is one", [&] { return Move(8, 0.5f).Looped(0); }, {4, 8, 8}},
        {"no time", [&] { return Move(8, 0); }, {8, 8}},
        {"curve",
         [&] {
             return Move(8, 1).Eased(Curve{{0, 0}, {0.5f, 1}, {1, 0}});
         },
         {4, 8, 4, 0}},
        {"sequence",
         [&] { return Tween::Sequence().Append(Move(4, 0.5f)).Append(Move(0, 0.5f).Delayed(0.25f)); },
         {2, 4, 4, 2, 0, 0}},
        {"looped sequence",
         [&] { return Tween::Sequence().Append(Move(4, 0.5f)).Append(Move(8, 0.5f)).Looped(2); },
         {2, 4, 6, 0, 2, 4, 6, 8}},
        {"returning sequence",
         [&] { return Tween::Sequence().Append(Move(4, 0.5f)).Append(Move(8, 0.5f)).Looped(2, true); },
         {2, 4, 6, 8, 6, 4, 2, 0, 0}},
    };
    for (const Case& c : cases) {
        object->transform.SetLocalPosition({0, 0, 0});
        Tween tween = c.make();
        EXPECT_EQ(Course(static_cast<int>(c.course.size())), c.course) << c.name;
        tween.Stop();
    }
}

TEST_F(Tweens, EverythingBeginsWhenTheDelayIsOverAndEndsWithTheTarget) {
    std::string log;
    auto note = [&](const char* what) { return [&log, what] { log += what; }; };
    Move(8, 0.5f).Delayed(0.5f).OnStart(note("start ")).OnUpdate(note("u")).OnComplete(note(" done"));
    object->transform.SetLocalPosition({4, 0, 0});  // the tween reads its start when it begins
    EXPECT_EQ(Course(4), (Floats{4, 4, 6, 8}));
    EXPECT_EQ(log, "start uuu done");
    EXPECT_FALSE(Tween::IsAnyRunning(object));

    log.clear();
    Move(0, 1).OnComplete(note("stopped"));
    Tween::StopAll(object);
    EXPECT_EQ(Course(4), (Floats{8, 8, 8, 8}));
    Move(0, 1).OnComplete(note("completed"));
    Tween::CompleteAll(object);
    EXPECT_EQ(X(), 0);
    Move(8, 1).OnComplete(note("target is gone"));
    Tween::Sequence().Append(Move(8, 1)).OnComplete(note("target is gone"));
    DestroyNow(object);
    Loop::Run(2);
    EXPECT_EQ(log, "completed");
}

TEST_F(Tweens, FadeWhateverHasAnAlpha) {
    Ref<GroupAlpha> group = &object->Add<GroupAlpha>();
    Ref<Image> image = &object->Add<Image>();
    Tween::FadeTo(group, 0, 1).Eased(Ease::Linear);
    Tween::FadeTo(image, 0.5f, 1).Eased(Ease::Linear);
    Loop::Frame(0.5);
    EXPECT_FLOAT_EQ(group->alpha, 0.5f);
    EXPECT_FLOAT_EQ(image->Alpha(), 0.75f);
}

TEST_F(Tweens, TurnTheShortestWay) {
    object->transform.SetLocalEulerAngles({0, 350, 0});
    Tween::TurnLocallyTo(object, {0, 30, 0}, 1).Eased(Ease::Linear);
    Loop::Frame(0.5);
    EXPECT_NEAR(object->transform.LocalEulerAngles().y, 10, 0.01);
    Loop::Frame(0.5);
    EXPECT_NEAR(object->transform.LocalEulerAngles().y, 30, 0.01);
}

TEST_F(Tweens, ComeToRestWhereTheyShookIt) {
    object->transform.SetLocalScale({2, 2, 2});
    Tween::PunchScale(object, Vector3(0.5f), 0.5f, 3, 1);
    Tween::ShakeRotation(object, 20, 0.5f);
    float largest = 0, turned = 0;
    for (int i = 0; i < 30; ++i) {
        Loop::Frame(1 / 60.0);
        largest = std::max(largest, object->transform.LocalScale().x);
        turned = std::max(turned, Angle(object->transform.Forward(), kForward));
    }
    EXPECT_GT(largest, 2.2f);
    EXPECT_GT(turned, 5);
    Loop::Frame(0.1);
    EXPECT_EQ(object->transform.LocalScale(), Vector3(2));
    EXPECT_LT(Angle(object->transform.Forward(), kForward), 0.1f);
}

TEST(Curve, PassesSmoothlyThroughItsKeys) {
    Curve hop{{0, 0, 0, 5}, {0.5f, 1}, {1, 0, -5, 0}};
    EXPECT_FLOAT_EQ(hop.At(-1), 0);
    EXPECT_FLOAT_EQ(hop.At(0.25f), 0.5f + 5 * 0.5f / 8);  // cubic Hermite in the middle of a stretch
    EXPECT_FLOAT_EQ(hop.At(0.5f), 1);
    EXPECT_FLOAT_EQ(hop.At(0.75f), hop.At(0.25f));
    EXPECT_FLOAT_EQ(hop.At(7), 0);
    Curve thirds{{0, 0, 0, 2, 0, 1 / 3.0f}, {1, 1, 3, 0, 1 / 3.0f, 0}}, usual{{0, 0, 0, 2}, {1, 1, 3, 0}};
    EXPECT_NEAR(thirds.At(0.3f), usual.At(0.3f), 1e-4f);
}

}  // namespace
}  // namespace talvenor
