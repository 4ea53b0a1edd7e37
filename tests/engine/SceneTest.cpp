#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"
#include "support/EngineTest.h"

namespace talvenor {

/// Logs each hook that is called, and does what a test asks for inside one.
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
DESCRIBE(Witness, MEMBERS(label));

struct Wiring : Component {
    Ref<Witness> witness;
    List<Ref<SceneObject>> objects = kEmpty;
    int unsaved = 0;
    Event<void()> pressed;
};
DESCRIBE(Wiring, MEMBERS(witness, objects));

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

TEST_F(Scene, AllObjectsAreCreatedBeforeAnyIsEnabled) {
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

TEST_F(Scene, ObjectsMayEndInsideWhateverTheEngineCalls) {
    struct Ending : Component {
        void End() {
            DestroyNow(&Owner());
            state = "memory is still there";
            log += state == "memory is still there" && !IsAlive() ? 'x' : '?';
        }
        Routine Wait() {
            co_await NextFrame();
            End();
        }
        Text state = kEmpty;
        std::string& log = Witness::log;
    };
    Event<void()> event;
    constexpr Signal<> kEnd{"End"};
    std::function<void(Ending&)> ways[] = {
        [&](Ending& ending) { event.Add<&Ending::End>(&ending); },
        [&](Ending& ending) { After(0, [&] { ending.End(); }); },
        [&](Ending& ending) { ending.Run(ending.Wait()); },
        [&](Ending& ending) { Messages::Listen<&Ending::End>(kEnd, &ending); },
        [&](Ending& ending) { Tween::ScaleTo(&ending.Owner(), 2, 0).OnComplete([&] { ending.End(); }); },
    };
    std::unordered_map<Ref<Ending>, int> known;
    std::vector<Ref<Ending>> endings;
    for (auto& way : ways) {
        Ending& ending = SceneObject::Create("object")->Add<Ending>();
        known[&ending] = static_cast<int>(endings.size());
        endings.push_back(&ending);
        way(ending);
    }
    event();
    Messages::Send(kEnd);
    Loop::Frame(0.01);
    Loop::Frame(0.01);
    EXPECT_EQ(Log(), "xxxxx");
    for (size_t i = 0; i < endings.size(); ++i) {  // ended references still work as keys
        EXPECT_FALSE(endings[i]);
        EXPECT_EQ(known.at(endings[i]), static_cast<int>(i));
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

TEST_F(Scene, ObjectsStandRelativeToTheirParents) {
    auto parent = SceneObject::Create("parent"), child = SceneObject::Create("child", parent);
    parent->transform.SetPosition({1, 0, 0});
    parent->transform.SetEulerAngles({0, 90, 0});
    parent->transform.SetLocalScale({2, 2, 2});
    child->transform.SetLocalPosition({0, 0, 1});
    EXPECT_TRUE(SamePlace(child->transform.Position(), {3, 0, 0}));  // a quarter turn takes +z to +x
    EXPECT_TRUE(SamePlace(child->transform.Forward(), kRight));
    EXPECT_TRUE(SamePlace(parent->transform.ToLocal({3, 0, 0}), {0, 0, 1}));

    child->SetParent(nullptr);
    EXPECT_TRUE(SamePlace(child->transform.Position(), {3, 0, 0}));
    EXPECT_TRUE(SamePlace(child->transform.LocalScale(), {2, 2, 2}));
    child->SetParent(parent);
    EXPECT_TRUE(SamePlace(child->transform.LocalPosition(), {0, 0, 1}));
    child->SetParent(nullptr, false);
    EXPECT_TRUE(SamePlace(child->transform.Position(), {0, 0, 1}));
    EXPECT_THROW(parent->SetParent(SceneObject::Create("grandchild", parent)), std::invalid_argument);
}

TEST_F(Scene, ChildrenKeepTheirOrder) {
    auto parent = SceneObject::Create("parent");
    for (const char* name : {"a", "b", "c", "d"}) SceneObject::Create(name, parent);
    auto order = [&] {
        std::string names;
        for (int i = 0; i < parent->ChildCount(); ++i) names += parent->Child(i)->name;
        return names;
    };
    parent->Child(1)->MoveToBack();
    EXPECT_EQ(order(), "acdb");
    parent->Child(2)->SetSiblingIndex(1);
    EXPECT_EQ(order(), "adcb");
    parent->Child(3)->MoveToFront();
    EXPECT_EQ(order(), "badc");
    EXPECT_FALSE(parent->Child(4) || parent->Child(-1));
    SceneObject::Create("e", parent->Child(1))->SetActive(false);
    EXPECT_EQ(parent->FindChild("a//e")->name, "e");
    EXPECT_EQ(parent->FindChild(""), parent);
    EXPECT_FALSE(parent->FindChild("e"));
}

SCENE(scene_first) {
    SceneObject::Create("kept")->KeepBetweenScenes();
    Scene::Add(SceneObject::Create("left"), "left");
}
SCENE(scene_second) { Scene::Add(SceneObject::Create("new"), "new"); }

TEST_F(Scene, AnotherSceneReplacesTheOldOneAtTheEndOfTheFrame) {
    std::string changes;
    Subscription subscription = Scenes::OnChanged().Add([&](std::string_view left, std::string_view entered) {
        changes += std::string(left) + ">" + std::string(entered) + " ";
    });
    Scenes::Load("scene_first");
    Loop::Frame(0.01);
    Log();
    Scenes::Load("scene_second");
    EXPECT_TRUE(Scenes::IsLoading());
    Loop::Frame(0.01);
    EXPECT_EQ(Log(), "left:first left:frame left:late left:disabled left:destroyed new:created new:enabled");
    EXPECT_TRUE(Scenes::Find("kept") && Scenes::Find("new") && !Scenes::Find("left"));
    EXPECT_EQ(Scenes::Active(), "scene_second");
    EXPECT_EQ(changes, ">scene_first scene_first>scene_second ");
    Scenes::OnChanged().Remove(subscription);
    Log();
    Loop::Quit();
    EXPECT_EQ(Log(), "new:quit new:disabled new:destroyed");
}

TEST_F(Scene, StandsUntilTheEndOfTheFrameThatQuits) {
    const auto object = SceneObject::Create("object");
    bool hasStood = false;
    After(0, object, [&] {
        Loop::Quit();
        hasStood = static_cast<bool>(object);
    });
    Loop::Frame(0.01);
    EXPECT_TRUE(hasStood);
    EXPECT_FALSE(object);
    EXPECT_TRUE(Loop::IsQuitting());
}

TEST_F(Scene, CopyReferToTheirOwnPartsAndToOthersAsBefore) {
    auto root = SceneObject::Create("root"), child = SceneObject::Create("child", root);
    auto outside = SceneObject::Create("outside");
    Witness& inner = Add(child, "inner");
    inner.SetEnabled(false);
    root->Add<Wiring>([&](Wiring& wiring) {
        wiring.witness = &inner;
        wiring.objects = {root, child, outside, nullptr};
        wiring.unsaved = 5;
        wiring.pressed.Add([] {});
    });
    Log();
    auto copy = SceneObject::Copy(root, outside);
    EXPECT_EQ(Log(), "inner:created");  // its label is already copied; disabled like the original
    Wiring& wiring = *copy->Get<Wiring>();
    EXPECT_EQ(wiring.witness.Get(), copy->Child(0)->Get<Witness>());
    EXPECT_EQ(wiring.objects, (List<Ref<SceneObject>>{copy, copy->Child(0), outside, nullptr}));
    EXPECT_EQ(wiring.unsaved, 0);
    EXPECT_FALSE(wiring.pressed);
}

TEST_F(Scene, TemplatesAreDeadUntilTheyAreCopied) {
    auto original = SceneObject::CreateTemplate("original");
    Add(SceneObject::Create("part", original), "a");
    Loop::Frame(0.01);
    EXPECT_EQ(Log(), "");
    EXPECT_FALSE(Scenes::Find("original") || Scenes::Find<Witness>());
    auto copy = SceneObject::Copy(original);
    EXPECT_TRUE(copy->IsShown() && !copy->IsTemplate());
    EXPECT_EQ(Scenes::Find("original/part")->Parent(), copy);
}

}  // namespace talvenor
