#include <gtest/gtest.h>

#include <filesystem>

#include "engine/Loop.h"
#include "engine/describe/Describe.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/scene/Templates.h"

namespace talvenor {

TEST(Resources, DeviceOwnTextComesBeforeTheShippedOne) {
    auto shipped = Resources::Load<TextAsset>("Texts/English");
    ASSERT_TRUE(shipped);
    EXPECT_EQ(shipped->name, "English");
    Files::Write(Files::Data("Texts/English.tsv"), "\xEF\xBB\xBFown");
    EXPECT_EQ(Resources::Load<TextAsset>("Texts/English")->text, "own");
    unlink(Files::Data("Texts/English.tsv").c_str());
    for (const char* path : {"Texts/Klingon", "Texts", "../README.md", "/etc/hostname"})
        EXPECT_FALSE(Resources::Load<TextAsset>(path)) << path;
    EXPECT_GT(Resources::LoadAll<TextAsset>("Configs/Share").size(), 50u);
}

TEST(Resources, HandmadeFileComesBeforeTheGeneratedOne) {
    const std::filesystem::path before = std::filesystem::current_path();
    std::filesystem::current_path(Files::Data(""));
    Files::Write("content/generated/Sounds/Horn.txt", "written");
    Files::Write("content/handmade/Sounds/Horn.txt", "recorded");
    EXPECT_EQ(Resources::Load<TextAsset>("Sounds/Horn")->text, "recorded");
    EXPECT_EQ(Resources::PathsIn("Sounds"), std::vector<std::string>{"Sounds/Horn"});
    std::filesystem::remove_all("content");
    std::filesystem::current_path(before);
}

TEST(Resources, LoadsWhileTheGameGoesOn) {
    Loop::Reset();
    std::string log;
    auto request = Resources::LoadAsync<TextAsset>("Texts/English");
    request->Then([&](auto& text) { log += text->name + ' '; });
    request->Then([&](auto&) { log += "second "; });
    EXPECT_EQ(log, "");
    Loop::Frame(0);
    EXPECT_EQ(log, "English second ");
    request->Then([&](auto&) { log += "late"; });
    EXPECT_EQ(log, "English second late");
    Loop::Reset();
}

struct PopupResource : Component {};
DESCRIBE(PopupResource);

TEST(Resources, FindsScreensAsTemplates) {
    EXPECT_EQ(Resources::Load<SceneObject>("Dialogs/PopupResource")->name, "PopupResource");
    EXPECT_FALSE(Resources::Load<SceneObject>("Dialogs/PopupNobodyKnows"));
    EXPECT_FALSE(Resources::Load<SceneObject>("Characters/PopupResource"));
    Loop::Reset();
}

}  // namespace talvenor
