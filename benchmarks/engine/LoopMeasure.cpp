#include "Measure.h"
#include "engine/Loop.h"
#include "engine/core/Messages.h"
#include "engine/scene/Pool.h"
#include "engine/time/After.h"
#include "engine/time/Routine.h"

namespace talvenor::measures {
namespace {

constexpr Signal<int> kTold{"OnTold"};

/// Uses everything that a unit in a battle does in a step.
struct Busy : Component {
    Event<void(int)> onHit;
    int hits = 0;
    Pool& pool = Pool::Of("Busy");

    void OnEnabled() override {
        onHit.Add<&Busy::Hit>(this);
        Messages::Listen<&Busy::OnTold>(kTold, this);
        Run(Jump());
        Again();
    }
    void OnFrame() override {
        onHit(1);
        onHit.Remove<&Busy::Hit>(this);
        onHit.Add<&Busy::Hit>(this);
    }
    void Hit(int n) {
        hits += n;
        if (hits % 32 == 0) pool.Return(pool.Spawn("Fx_Hit", GetTransform().Position()), 0.2f);
    }
    void OnTold(int n) { hits += n; }
    void Again() {
        After(0.01f, this, [this] { Again(); });
    }
    Routine Jump() {
        for (;;) {
            for (int i = 0; i < 3; ++i) co_await NextFixedStep();
            co_await Fall();
        }
    }
    Routine Fall() { co_await Seconds(0.03f); }
};

struct BusyScene {
    BusyScene() {
        Loop::Reset();
        Pool::Of("Busy").Add(SceneObject::CreateTemplate("Fx_Hit"));
        for (int i = 0; i < 14; ++i) SceneObject::Create("unit")->Add<Busy>();
        Loop::Run(5);
    }
    ~BusyScene() { Loop::Reset(); }
    void Step() {
        Messages::Send(kTold, 1);
        Loop::Frame(1.0 / 60);
    }
};

}  // namespace

MEASURE("loop-allocations", "in a second of 14 busy units") {
    BusyScene scene;
    return AllocationsOf([&] {
        for (int i = 0; i < 60; ++i) scene.Step();
    });
}

MEASURE("loop-speed", "x real time with 14 busy units") {
    BusyScene scene;
    return 1 / 60.0 / TimeOf([&] { scene.Step(); });
}

}  // namespace talvenor::measures
