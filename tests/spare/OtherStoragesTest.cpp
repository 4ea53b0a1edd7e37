/*
 * Checks the signed requests of a storage client against a local web server that keeps the last
 * request it got. The signature covers the date, so the fixture pins the clock along with the
 * account settings, and resets them afterwards because they are global. The tests turn the loop
 * until a callback has set its flag, then look at the kept request.
 */
#include <mutex>
#include <thread>

#include "engine/io/Http.h"
#include "engine/io/Settings.h"
#include "engine/time/Clock.h"
#include "spare/OtherStorages.h"
#include "support/EngineTest.h"
#include "support/WebServer.h"

namespace talvenor {

struct AzureStorageTest : EngineTest {
    std::string request;
    std::mutex mutex;
    // Declared after the text and the mutex it uses, so it is destroyed before them.
    WebServer service{[this](const std::string& came) {
        std::lock_guard lock(mutex);
        request = came;
        return WebServer::Reply(200, "data");
    }};

    AzureStorageTest() {
        Clock::SetUtcNow(DateTime::Of(2026, 12, 31, 23, 59, 50));
        Settings::Set("azureStorage.account", "ann");
        Settings::Set("azureStorage.key", "YSBzZWNyZXQga2V5");
    }
    ~AzureStorageTest() override {
        Settings::Set("azureStorage.account", "");
        Settings::Set("azureStorage.key", "");
        Clock::SetUtcNow({});
    }
    /// Waits until `isDone`, and returns what the service was asked meanwhile.
    std::string Asked(const bool& isDone) {
        // isDone is a reference, so the loop sees the callback set it.
        for (int i = 0; i < 2000 && !isDone; ++i) {
            Loop::Frame(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        std::lock_guard lock(mutex);
        return request;
    }
};

/// The signatures were made by the openssl command.
TEST_F(AzureStorageTest, SignsWhatItAsks) {
    AzureStorageManager store;
    store.address = service.Url("");
    bool isStored = false;
    store.UploadFile("/replay", "one", "data", "application/octet-stream",
                     [&](const HttpResponse& answer) { isStored = answer.IsSuccess(); });
    const std::string upload = Asked(isStored);
    EXPECT_TRUE(upload.starts_with("PUT /replay/one ")) << upload;
    EXPECT_NE(upload.find("SharedKey ann:oE8+BLTM9L8/vH4g3HS50v1Anv8yl/iKgnv/P9xhneM="), upload.npos)
        << upload;

    bool isThere = false;
    store.DownloadFile("/replay/one", [&](const auto& data) { isThere = data == "data"; });
    EXPECT_NE(Asked(isThere).find("SharedKey ann:45XflJKE9L9teLWMqXAvJ+w4shL0iHPllfpnUEna3ic="), upload.npos)
        << request;
    // Asked also returns when its rounds run out, so the flag has to be checked on its own.
    EXPECT_TRUE(isThere);
}

}  // namespace talvenor
