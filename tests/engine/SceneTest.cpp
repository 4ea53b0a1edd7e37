#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"
#include "support/EngineTest.h"

namespace talvenor {

/// Notes each hook, and does what a test asks for inside one.
struct Witness : Component {
    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnFirstFrame() override { Note("first"); }
    void OnFrame() override { Note("frame"); }
    void OnLateFrame() override { Note("late"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }
    void OnQuit() override { Note("quit"); }
    void Note(std::string_view hook) {
        log += (log.empty() ? "" : " ") + (label.empty() ? "" : label + ":") + std::string(hook);
        if (hook == inside) action();
    }

    Text label = kEmpty;
    std::string inside;
    std::function<void()> action;
    static inline std::string log;
};
DESCRIBE(Witness, Member<&Witness::label>());

struct Scene : EngineTest {
    Scene() { Witness::log.clear(); }
    static std::string Log() { return std::exchange(Witness::log, ""); }
    static Witness& Add(Ref<SceneObject> object, const char* label) {
        return object->Add<Witness>([=](Witness& witness) { witness.label = label; });
    }
};

TEST_F(Scene, HooksRunInOrderAndOnlyWhileShown) {
    auto parent = SceneObject::Create("parent");
    parent->SetActive(false);
    auto child = SceneObject::Create("child", parent);
    Witness& witness = child->Add<Witness>();
    Loop::Run(0.1);
    EXPECT_EQ(Log(), "");
    parent->SetActive(true);
    EXPECT_EQ(Log(), "created enabled");
    Loop::Frame(0.01);
    EXPECT_EQ(Log(), "first frame late");
    witness.SetEnabled(false);
    Loop::Frame(0.01);
    EXPECT_EQ(Log(), "disabled");
    witness.SetEnabled(true);
    Loop::Frame(0.01);
    EXPECT_EQ(Log(), "enabled frame late");
    Destroy(child);
    EXPECT_TRUE(child && child->IsDying());
    Loop::Frame(0.01);
    EXPECT_EQ(Log(), "frame late disabled destroyed");
    EXPECT_FALSE(child);

    auto hidden = SceneObject::Create("hidden");
    hidden->SetActive(false);
    hidden->Add<Witness>();
    DestroyNow(hidden);
    EXPECT_EQ(Log(), "");
}

TEST_F(Scene, WholeTreeIsCreatedBeforeAnythingIsEnabled) {
    auto root = SceneObject::Create("root");
    root->SetActive(false);
    Add(root, "a");
    Add(SceneObject::Create("child", root), "b");
    root->SetActive(true);
    EXPECT_EQ(Log(), "a:created b:created a:enabled b:enabled");
}

TEST_F(Scene, ObjectsMayEndInsideAnyOfTheirHooks) {
    for (const char* hook : {"created", "enabled", "first", "frame", "late", "disabled", "destroyed"}) {
        auto root = SceneObject::Create("root");
        auto object = SceneObject::Create("object", root);
        object->SetActive(false);
        Witness& witness = Add(object, "a");
        Ref<Witness> other = &Add(object, "b");
        witness.inside = hook;
        witness.action = [&, hook = std::string(hook)] {
            DestroyNow(root);
            EXPECT_EQ(static_cast<bool>(root), hook == "destroyed") << hook;
            witness.label = "memory is still there";
        };
        object->SetActive(true);
        Loop::Frame(0.01);
        if (object) object->SetActive(false);
        DestroyNow(root);
        EXPECT_FALSE(root || object || other) << hook;
        Loop::Frame(0.01);
        EXPECT_EQ(Scenes::Roots().size(), 0u) << hook;
    }
}

TEST_F(Scene, FailingHookIsReportedAndStopsNothing) {
    std::vector<std::string> lines;
    LogWatcher watcher([&](LogLevel, std::string_view line) { lines.emplace_back(line); });
    auto object = SceneObject::Create("object");
    Witness& a = Add(object, "a");
    Add(object, "b");
    a.inside = "frame";
    a.action = [] { Ref<Witness>()->label = "nobody"; };
    Log();
    Loop::Frame(0.01);
    EXPECT_EQ(Log(), "a:first b:first a:frame b:frame a:late b:late");
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_NE(lines[0].find("Witness: used an empty reference"), lines[0].npos) << lines[0];
}

}  // namespace talvenor
