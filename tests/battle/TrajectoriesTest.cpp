#include <gtest/gtest.h>

#include "battle/targeting/Trajectory.h"
#include "engine/Loop.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {
namespace {

using Objects = Ref<SceneObject>;
using Path = std::shared_ptr<KTrajectory>;
enum class Place { WhereTheTargetWas, WhereTheTargetIs, Owner, InTheAir };

struct Flight {
    const char* name;
    Path (*make)(const Objects& owner, const Objects& target);
    Place end, endWithoutTarget;
};
void PrintTo(const Flight& flight, std::ostream* out) { *out << flight.name; }

constexpr Vector3 kAim{8, 0, 6};
constexpr float kStep = 1.0f / 60;

/// The target walks for half a second. It may be destroyed before the flight is over.
class Trajectory : public testing::TestWithParam<Flight> {
protected:
    Trajectory() {
        Loop::Reset();
        owner = SceneObject::Create("owner");
        target = SceneObject::Create("target");
        target->transform.SetPosition(kAim);
        path = GetParam().make(owner, target);
        path->ActionCompleted.Add([this] { ++ends; });
    }
    void Fly(int stepsOfTarget) {
        path->Calculate(0);  // as skills do when they launch something
        for (int step = 0; step < 600 && !path->IsCompleted(); ++step) {
            if (step == stepsOfTarget) DestroyNow(target);
            if (target && step < 30) target->transform.SetPosition(last += Vector3{0, 0, 0.1f});
            path->Calculate(kStep);
        }
    }
    void ExpectEnd(Place place) {
        EXPECT_EQ(ends, 1);
        const Vector3 end = path->Current();
        if (place == Place::InTheAir) {
            EXPECT_GT(end.y, 0.5f);
        } else {
            const Vector3 expected = place == Place::Owner               ? kOrigin
                                     : place == Place::WhereTheTargetWas ? kAim
                                                                         : last;
            EXPECT_LT(Distance(end, expected), 0.01f) << end.x << " " << end.y << " " << end.z;
        }
    }

    Objects owner, target;
    Path path;
    Vector3 last = kAim;
    int ends = 0;
};

TEST_P(Trajectory, ComesToItsEndOnce) {
    Fly(-1);
    ExpectEnd(GetParam().end);
}
TEST_P(Trajectory, EndsWithoutItsTarget) {
    Fly(12);
    ExpectEnd(GetParam().endWithoutTarget);
}

template <class T, class... Args>
Path Make(Args... args) {
    return std::make_shared<T>(args...);
}
using enum Place;
INSTANTIATE_TEST_SUITE_P(
    , Trajectory,
    testing::Values(
        Flight{"Linear", [](auto&, auto&) { return Make<LinearTrajectory>(kOrigin, kAim, 10.0f); },
               WhereTheTargetWas, WhereTheTargetWas},
        Flight{"Follow",
               [](auto&, auto& to) { return Make<FollowTrajectory>(kOrigin, to, 10.0f, 0.5f, 1.0f); },
               WhereTheTargetIs, WhereTheTargetIs},
        Flight{"FastAndClumsy",  // turns too slowly, and would circle its target
               [](auto&, auto& to) { return Make<FollowTrajectory>(kOrigin, to, 18.0f, 0.05f, 8.0f); },
               WhereTheTargetIs, WhereTheTargetIs},
        Flight{"SwingBack",
               [](auto& from, auto& to) { return Make<SwingBackTracjectory>(from, to, 10.0f, 0.5f); }, Owner,
               Owner},
        Flight{"SwingBackFromPoint",
               [](auto& from, auto&) { return Make<SwingBackNotFollowUnit>(from, kAim, 10.0f, 0.5f); }, Owner,
               Owner},
        Flight{"Arc", [](auto&, auto& to) { return Make<ParabolTrajectory>(kOrigin, to, 5.0f); },
               WhereTheTargetIs, InTheAir},
        Flight{"ArcToPoint", [](auto&, auto&) { return Make<ParabolTrajectory>(kOrigin, kAim, 5.0f); },
               WhereTheTargetWas, WhereTheTargetWas},
        Flight{"Rebounce", [](auto&, auto& to) { return Make<RebounceParabolTrajectory>(kOrigin, to, 5.0f); },
               WhereTheTargetIs, InTheAir}),
    [](const testing::TestParamInfo<Flight>& info) { return info.param.name; });

struct Steered : testing::Test {
    Objects owner = (Loop::Reset(), SceneObject::Create("owner")), target = SceneObject::Create("target");

    static Vector3 Fly(KTrajectory& path, float seconds) {
        for (int step = 0; step < static_cast<int>(seconds / kStep); ++step) path.Calculate(kStep);
        return path.Current();
    }
};

TEST_F(Steered, ABladeWaitsUntilItIsCalledBackAndEndsWhenItIsTold) {
    ConditionalSwingbackTracjectory path(owner, kAim, 10, 0.5f);
    EXPECT_LT(Distance(Fly(path, 5), kAim), 0.5f);
    path.SwingbackOnCall();
    owner->transform.SetPosition({-2, 0, 0});
    EXPECT_LT(Distance(Fly(path, 3), {-2, 0, 0}), 0.5f);
    EXPECT_FALSE(path.IsCompleted());
    path.CompleteOnCall();
    EXPECT_TRUE(path.IsCompleted());
}

TEST_F(Steered, AnArcRestsUntilItHasAnotherTarget) {
    target->transform.SetPosition(kAim);
    MultiTargetParabolTrajectory path(kOrigin, target, 5);
    EXPECT_EQ(Fly(path, 4), kAim);
    path.SetNewTarget(owner);
    EXPECT_GT(Fly(path, 0.3f).y, 1);
    EXPECT_EQ(Fly(path, 4), kOrigin);
    path.SetNewTarget(owner);  // it is there already
    EXPECT_EQ(Fly(path, 1), kOrigin);
    EXPECT_TRUE(path.IsPaused());
    EXPECT_FALSE(path.IsCompleted());
}

TEST_F(Steered, AnArcComesDownOnAWalker) {
    target->transform.SetPosition(kAim);
    ParabolTrajectory path(kOrigin, target, 5);
    for (int step = 0; step < 300; ++step) {
        target->transform.SetPosition(target->transform.Position() + Vector3{0.05f, 0, 0});
        path.Calculate(kStep);
    }
    EXPECT_TRUE(path.IsCompleted());
}

TEST_F(Steered, AnArcTellsItsTopOnceBeforeItLands) {
    target->transform.SetPosition(kAim);
    RebounceParabolTrajectory path(kOrigin, target, 5);
    std::string story;
    path.callback_.Add([&](KTrajectory& at) { story += at.Current().y > 4 ? "top " : "low "; });
    path.ActionCompleted.Add([&] { story += "end"; });
    Fly(path, 4);
    EXPECT_EQ(story, "top end");
}

}  // namespace
}  // namespace talvenor
