#include <nlohmann/json.hpp>

#include "BackendTest.h"
#include "ReplayStore.h"
#include "battle/replay/Recording.h"
#include "battle/replay/ReplayManager.h"
#include "battle/replay/ReplayPackets.h"
#include "engine/io/Gzip.h"
#include "engine/io/Settings.h"
#include "engine/scene/Scenes.h"
#include "net/accounts/PlayFabWebClient.h"
#include "platform/AWSStorageManager.h"
#include "platform/PlatformUtils.h"

namespace talvenor::backend {

struct ReplayStoreTest : BackendTest {
    std::unique_ptr<PlayFabWebClient> accounts;

    ReplayStoreTest() {
        std::filesystem::remove_all(Files::Data("backend/replays"));
        PlayAs("ann");
    }
    ~ReplayStoreTest() override {
        Settings::Set("replays.url", "");
        PlatformUtils::isHeadless = false;  // or else the tests that follow would have no battlefield to see
    }

    void PlayAs(const char* device) {
        Settings::Set("replays.url", backend->Url() + "/replays/");
        accounts = std::make_unique<PlayFabWebClient>(backend->Url());
        PlayFabClient::Instance = accounts.get();
        PlayFabClient::LogIn({.SessionTicket = LogIn(device)["SessionTicket"].get<std::string>()});
    }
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
    PlayAs("ann");
    EXPECT_EQ(Fetch("1234567890123"), replay);
    EXPECT_EQ(Fetch("77"), std::nullopt);
    Files::Write(Files::Data("backend/replays/ANN/78"), "old");
    EXPECT_EQ(Fetch("78"), "old") << "Players lose their replays, because earlier versions keep them there.";
    for (const char* name : {"../secret", "..%2Fsecret", "12a", ""}) EXPECT_FALSE(Store(name, "x")) << name;
    EXPECT_FALSE(std::filesystem::exists(Files::Data("backend/secret")));
}

TEST_F(ReplayStoreTest, ReplaysOfOtherPlayersCannotBeOverwritten) {
    EXPECT_TRUE(Store("1", "Ann's"));
    PlayFabClient::ForgetCredentials();
    EXPECT_FALSE(Store("2", "a stranger's"));
    PlayAs("bob");
    EXPECT_FALSE(Store("1", "Bob's"));
    StoredPlayer bob;
    bob.id = "bob";
    for (int id = 1000; id < 1201; ++id)
        ReplayStore::Answer({.path = "/replays/" + std::to_string(id), .ticket = "", .body = "Bob's"}, &bob);
    EXPECT_EQ(Fetch("1"), "Ann's");
    EXPECT_EQ(Fetch("1000"), std::nullopt) << "he has stored too many";
    EXPECT_EQ(Fetch("1200"), "Bob's");
    const std::string longest(4 << 20, 'x');
    for (int id = 2000; id < 2009; ++id)
        ReplayStore::Answer({.path = "/replays/" + std::to_string(id), .ticket = "", .body = longest}, &bob);
    EXPECT_EQ(Fetch("1200"), std::nullopt) << "and too long ones";
    EXPECT_EQ(Fetch("2008"), longest);
}

TEST_F(ReplayStoreTest, AFewBytesDoNotBecomeMillionsOfPackets) {
    std::string packets("\x92\xdd\x00\x4c\x4b\x40", 6);  // announces five million packets
    for (int i = 0; i < 5'000'000; ++i) packets += "\xc4" + std::string(1, '\0');
    EXPECT_FALSE(Recording::Unpack(Gzip(packets + '\x3c')));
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
    replays.DownloadReplay(
        "5", [&](bool isThere) { answer = isThere; }, kNobody);
    EXPECT_FALSE(wait()) << "the player has left";
    EXPECT_EQ(replays.snapshots()->Size(), 0u);
}

}  // namespace talvenor::backend
