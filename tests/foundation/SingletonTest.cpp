#include <gtest/gtest.h>

#include "foundation/ManualSingletonMono.h"
#include "foundation/MonoSingleton.h"
#include "foundation/Singleton.h"
#include "spare/SelfNamedSingleton.h"
#include "spare/UISingleton.h"
#include "support/EngineTest.h"

namespace talvenor {

struct Quartermaster : MonoSingleton<Quartermaster> {
    void Init() override { ++inits; }
    static inline int inits = 0;
};
struct Innkeeper : ManualSingletonMono<Innkeeper> {};
struct Herald : UISingleton<Herald> {};
struct Smith : SelfNamedSingleton<Smith> {
    void Initialize() override { ++inits; }
    int inits = 0;
};
struct Ledger : Singleton<Ledger> {
    int entries = 0;
};

SCENE(scene_inn) {
    SceneObject::Create("kitchen")->Add<Quartermaster>();
    SceneObject::Create("bar")->Add<Innkeeper>();
    SceneObject::Create("porch")->Add<Herald>();
}
SCENE(scene_road) {}

struct Singletons : EngineTest {
    Singletons() { Quartermaster::inits = 0; }
    static void Go(std::string_view scene) {
        Scenes::Load(scene);
        Loop::Frame(0.01);
    }
};

TEST_F(Singletons, ManagerIsMadeOnceOnFirstUseAndStays) {
    EXPECT_FALSE(Quartermaster::HasInstance());
    Quartermaster& made = Quartermaster::Instance();
    EXPECT_EQ(made.Owner().name, "Temp Instance of Quartermaster");
    Go("scene_inn");  // has a second one, which is removed
    EXPECT_EQ(&Quartermaster::Instance(), &made);
    EXPECT_TRUE(Scenes::Find("kitchen"));
    EXPECT_EQ(Scenes::Find("kitchen")->Get<Quartermaster>(), nullptr);
    EXPECT_EQ(Quartermaster::inits, 1);
}

TEST_F(Singletons, OneThatReplacesAnotherIsNotInitialisedAgain) {
    auto holder = SceneObject::Create("holder");
    Ref<Quartermaster> first = &SceneObject::Create("first", holder)->Add<Quartermaster>();
    Go("scene_inn");
    EXPECT_FALSE(first);
    EXPECT_EQ(Quartermaster::Instance().Owner().name, "kitchen");
    Go("scene_road");  // only the first to be initialised stays between scenes
    EXPECT_EQ(Quartermaster::Instance().Owner().name, "Temp Instance of Quartermaster");
    EXPECT_EQ(Quartermaster::inits, 1);
}

TEST_F(Singletons, SingletonsAreNotCreatedDuringShutdown) {
    struct Debtor : Component {
        void OnDestroyed() override { Quartermaster::Instance(); }
    };
    Quartermaster::Instance();
    SceneObject::Create("debtor")->Add<Debtor>();
    Loop::Quit();
    EXPECT_FALSE(Quartermaster::HasInstance());
    EXPECT_TRUE(Scenes::Roots().empty());
}

TEST_F(Singletons, ManagerOfASceneGoesWithIt) {
    EXPECT_FALSE(Innkeeper::IsInstanceValid());
    Go("scene_inn");
    Ref<Innkeeper> keeper = Innkeeper::Instance();
    SceneObject::Create("rival")->Add<Innkeeper>();
    EXPECT_TRUE(keeper);
    EXPECT_EQ(Innkeeper::Instance(), keeper);
    Go("scene_road");
    EXPECT_FALSE(Innkeeper::IsInstanceValid());
}

TEST_F(Singletons, ManagerOfScreensStaysWithItsWholeTree) {
    EXPECT_FALSE(Herald::Instance());
    auto root = SceneObject::Create("screens");
    Ref<Herald> herald = &SceneObject::Create("herald", root)->Add<Herald>();
    Go("scene_inn");
    EXPECT_EQ(Herald::Instance(), herald);
    EXPECT_TRUE(root);
    EXPECT_EQ(Scenes::Find("porch")->Get<Herald>(), nullptr);
}

TEST_F(Singletons, SelfNamedOneTakesItsRivalsObjectAway) {
    Smith& smith = Smith::Instance();
    EXPECT_EQ(smith.Owner().name, "Smith");
    auto rival = SceneObject::Create("rival");
    rival->Add<Smith>();
    EXPECT_FALSE(rival);
    EXPECT_EQ(Smith::Instance().inits, 1);
}

TEST_F(Singletons, ServiceIsMadeOnFirstUse) {
    EXPECT_FALSE(Ledger::IsInstanceValid());
    ++Ledger::Instance().entries;
    EXPECT_EQ(Ledger::Instance().entries, 1);
}

}  // namespace talvenor
