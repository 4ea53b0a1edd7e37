#include <gmock/gmock.h>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/io/Files.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Templates.h"
#include "support/EngineTest.h"

namespace talvenor {

struct Lamp : Component {
    Color light;
    float reach = 1;
    Ref<Animator> flicker;
    List<Ref<SceneObject>> moths = kEmpty;
};
DESCRIBE(Lamp, MEMBERS(light, reach, flicker, moths));

struct TemplatesTest : EngineTest {
    static void Write(std::string_view path, std::string_view text) { Files::Write(Files::Data(path), text); }
};

TEST_F(TemplatesTest, AreBuiltFromTheFilesOfDesigners) {
    Write("Animators/Flame.json", R"({"$type": "AnimatorController", "states": [{"name": "Burn"}]})");
    Write("Models/Lamp.json", R"({"world": true, "name": "Lamp", "position": [0, 2, 0], "layer": 8,
        "Lamp": {"light": "#ff8000", "flicker": "Flame", "moths": ["Moth", "Lamp"], "heat": 5},
        "children": [{"name": "Flame", "hidden": true, "scale": [2, 2, 2],
                      "Animator": {"controller": {"$ref": "Animators/Flame"}}},
                     {"name": "Moth", "Wings": {}}]})");
    std::vector<std::string> log;
    LogWatcher watcher([&](LogLevel, std::string_view line) { log.emplace_back(line); });
    auto original = Resources::Load<SceneObject>("Models/Lamp");
    ASSERT_TRUE(original && original->IsTemplate());
    EXPECT_THAT(log, testing::ElementsAre("Moth: no component has the name Wings",
                                          "Models/Lamp: Lamp: heat: Lamp has no such member"));
    EXPECT_EQ(original, Resources::Load<SceneObject>("Models/Lamp"));

    auto lamp = SceneObject::Copy(original);
    EXPECT_EQ(lamp->transform.Position(), Vector3(0, 2, 0));
    EXPECT_EQ(lamp->layer, 8);
    Ref<SceneObject> flame = lamp->FindChild("Flame");
    EXPECT_FALSE(flame->IsActive());
    EXPECT_EQ(flame->transform.Scale(), Vector3(2));
    const Lamp& values = *lamp->Get<Lamp>();
    EXPECT_EQ(values.light, (Color{1, 128 / 255.0f, 0}));
    EXPECT_EQ(values.reach, 1);
    EXPECT_EQ(values.flicker.Get(), flame->Get<Animator>());
    EXPECT_EQ(values.moths, (List<Ref<SceneObject>>{lamp->FindChild("Moth"), lamp}));
    EXPECT_EQ(values.flicker->controller->states[0].name, "Burn");
    EXPECT_FALSE(Resources::Load<SceneObject>("Models/Unknown"));
    Assets::UnloadAll();
}

}  // namespace talvenor
