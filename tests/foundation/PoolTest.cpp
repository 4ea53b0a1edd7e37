#include <gtest/gtest.h>

#include "engine/scene/Scenes.h"
#include "foundation/ACPoolManager.h"
#include "spare/KObjectPool.h"
#include "spare/KStackPool.h"
#include "support/EngineTest.h"

namespace talvenor {

SCENE(scene_of_pools) {}

namespace {

struct Pool : EngineTest {
    Ref<SceneObject> arrow = SceneObject::CreateTemplate("arrow");
    ACPoolManager& pool = ACPoolManager::instance();
};

}  // namespace

TEST_F(Pool, CopiesAreUsedAgain) {
    EXPECT_FALSE(pool.PopFromPool(arrow, nullptr, false));
    auto quiver = SceneObject::Create("quiver");
    Ref<SceneObject> copy = pool.PopFromPool(arrow, quiver), first = copy;
    EXPECT_EQ(copy->name, "arrow");
    EXPECT_EQ(copy->Get<SimplePoolItem>()->Prefab, arrow);
    EXPECT_EQ(copy->Parent(), quiver);

    pool.PushToPool(copy, true);
    EXPECT_FALSE(copy);
    EXPECT_FALSE(first->IsActive());
    EXPECT_EQ(first->Parent()->Get<ACPoolManager>(), &pool);
    EXPECT_EQ(first->transform.Position(), Vector3(0, -1000, 0));
    pool.PushToPool(first);  // a second time
    EXPECT_EQ(pool.PopFromPool(arrow, quiver), first);
    EXPECT_TRUE(first->IsActive());
    EXPECT_NE(pool.PopFromPool(arrow, quiver), first);
}

TEST_F(Pool, TakesStrangersOnlyWhenAsked) {
    auto stranger = SceneObject::Create("stranger"), kept = stranger;
    pool.PushToPool(stranger, true, nullptr, true);
    EXPECT_FALSE(kept->IsActive());
    EXPECT_EQ(pool.PopFromPool(kept, nullptr, false)->name, "stranger");
    pool.PushToPool(SceneObject::Create("another"));
    Loop::Frame(0);
    EXPECT_FALSE(Scenes::Find("another"));
}

TEST_F(Pool, CopyComesBackAfterAWhile) {
    Ref<SceneObject> copy = pool.PopFromPool(arrow);
    pool.InactiveAfterFunc(copy, 0.5f);
    Loop::Run(0.4);
    EXPECT_TRUE(copy->IsActive());
    Loop::Run(0.2);
    EXPECT_FALSE(copy->IsActive());
}

TEST_F(Pool, NewSceneBeginsWithAnEmptyPool) {
    pool.AddToPool(arrow, 3);
    auto kept = SceneObject::Create("kept");
    kept->KeepBetweenScenes();
    Ref<SceneObject> inUse = pool.PopFromPool(arrow, kept);
    Loop::Frame(0);
    Scenes::Load("scene_of_pools");
    Loop::Frame(0);
    Loop::Frame(0);
    EXPECT_FALSE(inUse);
    EXPECT_FALSE(pool.PopFromPool(arrow, nullptr, false));
    EXPECT_EQ(pool.Owner().ChildCount(), 0);
}

TEST(RecordPools, HandOutWhatCameBack) {
    int made = 0;
    auto factory = [&] { return std::make_shared<int>(++made); };
    KObjectPool<int> slots(factory, 4);
    for (int i = 10; i < 15; ++i) slots.Free(std::make_shared<int>(i));
    std::vector<int> taken;
    for (int i = 0; i < 5; ++i) taken.push_back(*slots.Allocate());
    EXPECT_EQ(taken, (std::vector<int>{10, 11, 12, 13, 1}));

    KStackPool<int> stack(factory);
    auto a = stack.Allocate(), b = stack.Allocate();
    for (auto& item : {a, b, a}) stack.Free(item);
    EXPECT_EQ(stack.Allocate(), b);
    EXPECT_EQ(stack.Allocate(), a);
    EXPECT_EQ(*stack.Allocate(), 4);
}

}  // namespace talvenor
