#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Pool.h"
#include "support/EngineTest.h"

namespace talvenor {

struct Spark : Component {
    void OnCreated() override {
        ++created;
        ended.Add<&Spark::OnEnded>(this);
    }
    void OnEnabled() override { ++lent; }
    void OnEnded() { ++endings; }

    Event<void()> ended;
    Ref<Spark> part;
    List<Ref<Spark>> parts = kEmpty;
    int created = 0, lent = 0, endings = 0;
};
DESCRIBE(Spark, MEMBERS(part, parts));

struct Pools : EngineTest {
    Pools() {
        Ref<SceneObject> original = SceneObject::CreateTemplate("Fx_Hit");
        original->transform.SetLocalPosition({0, 1, 0});
        original->Add<Spark>();
        pool.Add(original);
    }
    Pool& pool = Pool::Of("QEV");
};

TEST_F(Pools, LendTheSameObjectAgainUnderANewIdentity) {
    Ref<SceneObject> first = pool.Spawn("Fx_Hit", {3, 0, 0});
    ASSERT_TRUE(first && first->IsShown() && pool.IsSpawned(first));
    EXPECT_EQ(first->transform.Position(), Vector3(3, 0, 0));
    Ref<Spark> effect = first->Get<Spark>();
    SceneObject* memory = first.Get();
    effect->part = effect;
    effect->parts = {effect};

    pool.Return(first);
    pool.Return(first);
    EXPECT_FALSE(first || effect || pool.IsSpawned(first));
    auto parent = SceneObject::Create("unit");
    Ref<SceneObject> second = pool.Spawn("Fx_Hit", parent);
    EXPECT_EQ(second.Get(), memory);
    EXPECT_FALSE(first || effect);
    EXPECT_EQ(second->transform.Position(), Vector3(0, 1, 0));

    Spark& reused = *second->Get<Spark>();
    EXPECT_EQ(reused.created, 1);
    EXPECT_EQ(reused.lent, 2);
    reused.ended();
    EXPECT_EQ(reused.endings, 1);
    EXPECT_EQ(reused.part.Get(), &reused);
    EXPECT_EQ(reused.parts[0].Get(), &reused);
}

TEST_F(Pools, LendWhatWasAddedOnTheWay) {
    Ref<SceneObject> object = pool.Spawn("Fx_Hit");
    object->Add<Spark>();
    pool.Return(object);
    Ref<Spark> added = pool.Spawn("Fx_Hit")->GetAll<Spark>().back();
    added->ended();
    EXPECT_EQ(added->endings, 1);
}

TEST_F(Pools, TakeBackAfterATimeUnlessItIsBackAlready) {
    Ref<SceneObject> object = pool.Spawn("Fx_Hit");
    pool.Return(object, 1);
    pool.Return(object);
    object = pool.Spawn("Fx_Hit");
    Loop::Run(2);
    EXPECT_TRUE(pool.IsSpawned(object));
    pool.ReturnAll();
    EXPECT_FALSE(object);
}

TEST_F(Pools, TellWhoseValuesCopiesLose) {
    struct Forgetful : Component {};
    const Ref<SceneObject> original = SceneObject::CreateTemplate("Fx_Sign");
    original->Add<Forgetful>();
    pool.Add(original);
    std::string said;
    const LogWatcher watcher([&](LogLevel, std::string_view line) { said += line; });
    pool.Spawn("Fx_Hit");
    EXPECT_EQ(said, "");
    pool.Spawn("Fx_Sign");
    EXPECT_NE(said.find("Forgetful"), said.npos) << said;
}

TEST_F(Pools, MakeDoWithWhatThereIs) {
    EXPECT_FALSE(pool.Spawn("Fx_Unknown"));
    pool.OnMissing.Add([](std::string_view name) { return SceneObject::CreateTemplate(name); });
    EXPECT_TRUE(pool.Spawn("Fx_Unknown"));
    pool.OnMissing.Clear();
    EXPECT_TRUE(pool.Spawn("Fx_Unknown"));

    // Objects can be destroyed with a scene, whether they are in use or wait in the pool.
    Ref<SceneObject> lent = pool.Spawn("Fx_Hit"), waiting = pool.Spawn("Fx_Hit");
    Ref<SceneObject> home = lent->Parent();
    pool.Return(waiting);
    DestroyNow(home);
    EXPECT_FALSE(lent);
    EXPECT_TRUE(pool.Spawn("Fx_Hit"));
}

}  // namespace talvenor
