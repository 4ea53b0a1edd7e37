#include <gtest/gtest.h>

#include "foundation/ACPoolManager.h"
#include "spare/ACModeling.h"
#include "support/EngineTest.h"

namespace talvenor {

struct Modelling : EngineTest {
    Modelling() {
        static Ref<SceneObject> ares;  // the one template there is
        ares = SceneObject::CreateTemplate("Ares");
        wanted = Templates::OnRequested().Add(
            [](std::string_view path) { return path == "Characters/Ares" ? ares : Ref<SceneObject>(); });
    }
    ~Modelling() override { Templates::OnRequested().Remove(wanted); }
    Subscription wanted;
    Ref<SceneObject> parent = SceneObject::Create("parent");
};

TEST_F(Modelling, PlacesCopies) {
    parent->transform.SetPosition({5, 0, 0});
    auto ares = ACModeling::LoadObject<SimplePoolItem>("Characters/Ares", "Player", parent);
    EXPECT_EQ(ares->transform.Position(), Vector3(5, 0, 0));
    EXPECT_EQ(ares->tag, "Player");
    EXPECT_TRUE(ares->Get<SimplePoolItem>());
    EXPECT_FALSE(ACModeling::LoadObject<SimplePoolItem>("Characters/Nobody", "Player", parent));

    auto pooled =
        ACModeling::Instantiate(Resources::Load<SceneObject>("Characters/Ares"), Vector3(2), "Enemy");
    EXPECT_EQ(pooled->transform.LocalScale(), Vector3(2));
}

TEST_F(Modelling, LoadsWhileTheGameGoesOn) {
    std::string log;
    auto note = [&](const char* what) {
        return [&log, what](const Ref<SceneObject>& object) {
            log += what + (object ? ':' + object->name : std::string()) + ' ';
        };
    };
    ACModeling::LoadAsyncObject("Characters/Ares", note("copy"));
    ACModeling::LoadAsyncObject("Characters/Nobody", note("none"));
    ACModeling::LoadAsyncObject<SceneObject>(
        "Characters/Ares", [&](auto& loaded, auto& goOn) { goOn(loaded->IsTemplate() ? parent : nullptr); },
        note("job"));
    ACModeling::LoadAsyncObject<SceneObject>(
        "Characters/Ares", [](auto&, auto&) {}, note("never"));
    auto request = ACModeling::LoadAsyncObject("Characters/Ares", "Player", parent);
    ACModeling::AddCallBack(request, [&] { log += std::to_string(parent->ChildCount()); });
    EXPECT_EQ(log, "");
    Loop::Frame(0);
    EXPECT_EQ(log, "copy:Ares none job:parent 1");
}

}  // namespace talvenor
