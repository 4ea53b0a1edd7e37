#include "BackendTest.h"
#include "battle/replay/Recording.h"
#include "battle/replay/ReplayManager.h"
#include "battle/replay/ReplayPackets.h"
#include "engine/io/Settings.h"
#include "engine/scene/Scenes.h"
#include "platform/AWSStorageManager.h"
#include "platform/PlatformUtils.h"

namespace talvenor::backend {

struct ReplayStoreTest : BackendTest {
    ReplayStoreTest() { Settings::Set("replays.url", backend->Url() + "/replays/"); }
    ~ReplayStoreTest() override { Settings::Set("replays.url", ""); }

    bool Store(const char* name, const std::string& data) {
        std::optional<bool> isStored;
        AWSStorageManager().UploadFile("replay/", name, data, [&](bool ok) { isStored = ok; });
        EXPECT_TRUE(Until([&] { return isStored.has_value(); }, [] {}));
        return isStored.value_or(false);
    }
    std::optional<std::string> Fetch(const std::string& name) {
        std::optional<std::string> data;
        bool isDone = false;
        AWSStorageManager().DownloadFile("replay/" + name,
                                         [&](const auto& found) { data = found, isDone = true; });
        EXPECT_TRUE(Until([&] { return isDone; }, [] {}));
        return data;
    }
};

TEST_F(ReplayStoreTest, KeepsReplaysByTheNumberOfTheirBattle) {
    const std::string replay(200'000, '\0');
    EXPECT_TRUE(Store("1234567890123", replay));
    Restart();
    Settings::Set("replays.url", backend->Url() + "/replays/");
    EXPECT_EQ(Fetch("1234567890123"), replay);
    EXPECT_EQ(Fetch("77"), std::nullopt);
    for (const char* name : {"../secret", "..%2Fsecret", "12a", ""}) EXPECT_FALSE(Store(name, "x")) << name;
    EXPECT_FALSE(std::filesystem::exists(Files::Data("backend/secret")));
}

TEST_F(ReplayStoreTest, ABattleIsWatchedOnAnotherDevice) {
    PlatformUtils::isHeadless = true;
    Scenes::Load("scene_battle");
    Loop::Run(0.05);
    ReplayManager& replays = *ReplayManager::Instance();
    for (int second = 90; second > 0; --second) {
        ReplayIntPacket packet;
        packet.value = second;
        replays.snapshots()->Add(0, ReplayType::TIME_COUNTDOWN, packet);
        replays.snapshots()->EndStep();
    }
    std::optional<bool> answer;
    const auto wait = [&] {
        EXPECT_TRUE(Until([&] { return answer.has_value(); }, [] {}));
        return std::exchange(answer, std::nullopt).value_or(false);
    };
    replays.UploadReplay("5", [&](bool isStored, std::string_view) { answer = isStored; });
    EXPECT_TRUE(wait());
    *replays.snapshots() = Recording();
    replays.DownloadReplay("5", [&](bool isThere) { answer = isThere; });
    EXPECT_TRUE(wait());
    EXPECT_EQ(replays.snapshots()->Size(), 180u);

    EXPECT_TRUE(Store("6", "damaged"));
    for (const char* name : {"6", "7"}) {
        replays.DownloadReplay(name, [&](bool isThere) { answer = isThere; });
        EXPECT_FALSE(wait()) << name;
        EXPECT_EQ(replays.snapshots()->Size(), 0u);
    }
}

}  // namespace talvenor::backend
