#include <gtest/gtest.h>

#include <chrono>
#include <map>
#include <mutex>
#include <thread>

#include "assets/DynamicAssetsManager.h"
#include "assets/delivery/GameAssetBundleManager.h"
#include "assets/delivery/GameAssetPack.h"
#include "assets/delivery/GameResourceManager.h"
#include "assets/delivery/RemoteBundles.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DataSkill.h"
#include "engine/draw/FigureLook.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Picture.h"
#include "engine/io/AssetBundle.h"
#include "engine/io/Files.h"
#include "engine/io/Gzip.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Templates.h"
#include "engine/sound/AudioClip.h"
#include "engine/text/Translate.h"
#include "foundation/Version.h"
#include "support/EngineTest.h"
#include "support/WebServer.h"

namespace talvenor {
namespace {

const std::string kMap = R"({"name": "Moon", "world": true})";

std::string Png() {
    const std::vector<std::byte> file = Pictures::ToPng({"dot", 2, 1, {0xFFFF0000, 0xFF00FF00}});
    return {reinterpret_cast<const char*>(file.data()), file.size()};
}

/// Writes a bundle with a picture and a map, and returns its folder.
std::string FolderOf(const std::string& name) {
    const std::string folder = Files::Data("test/" + name);
    Files::Write(folder + "/Pictures/Far/Dot.png", Png());
    Files::Write(folder + "/Places/Moon.json", kMap);
    return folder;
}

template <class Condition>
bool Happens(Condition isTrue) {
    for (int i = 0; i < 3000; ++i) {
        if (isTrue()) return true;
        Loop::Frame(0.1);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return false;
}

}  // namespace

struct DeliveryTest : EngineTest {};

TEST_F(DeliveryTest, FilesOfABundleAreFoundWhileItIsOpen) {
    const std::string folder = FolderOf("moon");
    for (int time = 0; time < 2; ++time) {  // twice, because failures must not be cached, either
        EXPECT_FALSE(Resources::Load<Picture>("Pictures/Far/Dot"));
        EXPECT_FALSE(Pictures::Named("dot"));
        auto bundle = AssetBundle::Open("moon", folder);
        ASSERT_TRUE(bundle);
        EXPECT_EQ(Resources::Load<Picture>("Pictures/Far/Dot")->Width(), 2);
        EXPECT_TRUE(Pictures::Named("dot"));
        EXPECT_EQ(Resources::Load<SceneObject>(bundle->PathOf("Moon"))->name, "Moon");
        EXPECT_EQ(bundle->PathOf("Mo"), "");
    }
    EXPECT_FALSE(AssetBundle::Open("sun", Files::Data("test/sun")));
}

TEST_F(DeliveryTest, ABundleBringsDesignsFiguresSkillsAndTexts) {
    const std::string folder = Files::Data("test/more");
    Files::Write(folder + "/Dialogs/PopupFar.json", R"({"children": [{"name": "Far"}]})");
    Files::Write(folder + "/Dialogs/PopupUserBanned.json", R"({"children": [{"name": "Other"}]})");
    Files::Write(folder + "/Figures/Durin.json", R"({"$type": "FigureLook", "head": "Other"})");
    Files::Write(folder + "/Skills/Far.json", R"({"$type": "DataSkill", "Index": 7})");
    Files::Write(folder + "/Texts/English.tsv", "UI_FAR\tFar away\n");
    const std::string head = FigureLook::Of("Durin")->head, notice = Translate("UI_NOTICE");
    for (int time = 0; time < 2; ++time) {
        const auto shows = [](const char* dialog, const char* child) {
            const Ref<SceneObject> found = Resources::Load<SceneObject>(dialog);
            return found && found->FindChild(child);
        };
        EXPECT_FALSE(shows("Dialogs/PopupFar", "Far"));
        EXPECT_FALSE(shows("Dialogs/PopupUserBanned", "Other"));
        EXPECT_EQ(FigureLook::Of("Durin")->head, head);
        EXPECT_FALSE(AbilityManager::Instance().Get("far"));
        EXPECT_EQ(Translate("UI_FAR"), "UI_FAR");
        const auto bundle = AssetBundle::Open("more", folder);
        EXPECT_TRUE(shows("Dialogs/PopupFar", "Far"));
        EXPECT_TRUE(shows("Dialogs/PopupUserBanned", "Other"));
        EXPECT_EQ(FigureLook::Of("Durin")->head, "Other");
        ASSERT_TRUE(AbilityManager::Instance().Get("far"));
        EXPECT_EQ(AbilityManager::Instance().Get("far")->Index, 7);
        EXPECT_EQ(Translate("UI_FAR"), "Far away");
        EXPECT_EQ(Translate("UI_NOTICE"), notice);
    }
}

TEST_F(DeliveryTest, ABundleArrivesWholeOrNotAtAll) {
    const std::string packed = AssetBundle::Pack(FolderOf("moon")), target = Files::Data("test/unpacked");
    std::string broken = packed;
    broken[broken.size() / 2] ^= 1;
    EXPECT_FALSE(AssetBundle::Unpack(broken, target));
    EXPECT_FALSE(AssetBundle::Unpack(packed.substr(0, 50), target));
    EXPECT_FALSE(Files::Read(target + "/Places/Moon.json"));
    EXPECT_TRUE(AssetBundle::Unpack(packed, target));
    EXPECT_EQ(Files::Read(target + "/Places/Moon.json"), kMap);

    // A manipulated bundle that would write outside of the folder. The name keeps its length.
    std::string evil = *Gunzip(packed);
    evil.replace(evil.find("Places/Moon.json"), 16, "../../../../x.js");
    EXPECT_FALSE(AssetBundle::Unpack(Gzip(evil), target));
    EXPECT_EQ(Files::Read(target + "/Places/Moon.json"), kMap);
}

// --- The start

struct TestStore : AssetDelivery {
    bool IsDownloaded(std::string_view pack) override { return pack != "lost"; }
    std::shared_ptr<AssetPackRequest> Retrieve(std::string_view pack) override {
        auto request = std::make_shared<AssetPackRequest>();
        request->status = IsDownloaded(pack) ? AssetDeliveryStatus::Loaded : AssetDeliveryStatus::Failed;
        if (IsDownloaded(pack)) request->folder = FolderOf(std::string(pack));
        return request;
    }
};

struct StartTest : DeliveryTest {
    std::shared_ptr<AssetDelivery> store =
        std::exchange(AssetDelivery::Instance(), std::make_shared<TestStore>());
    GameAssetManager& manager = SceneObject::Create("assets")->Add<GameAssetManager>();
    ~StartTest() override { AssetDelivery::Instance() = store; }
};

TEST_F(StartTest, EndsWhateverIsThere) {
    struct {
        List<Text> packs;
        int failures;
        bool hasMoon;
    } cases[] = {{kEmpty, 0, false}, {{"lost"}, 1, false}, {{"lost", "moon", "moon"}, 1, true}};
    for (const auto& c : cases) {
        int failures = 0, ends = 0;
        GameAssetManager& packs = SceneObject::Create("assets")->Add<GameAssetManager>();
        packs.fastfollowAssetPackNameList = c.packs;
        packs.OnLoadBundleFailed.Add([&] { ++failures; });
        packs.OnLoadAllAssetsCompleted.Add([&] { ++ends; });
        packs.StartLoadingAssetBundlesFromAssetPacks();
        for (int i = 0; i < 9; ++i) Loop::Frame(0.1);
        EXPECT_EQ(ends, 1);
        EXPECT_EQ(failures, c.failures);
        EXPECT_EQ(static_cast<bool>(packs.GameObjectAsset("Moon")), c.hasMoon);
        EXPECT_EQ(static_cast<bool>(packs.SpriteAsset("Dot")), c.hasMoon);
        DestroyNow(&packs.Owner());
    }
}

TEST_F(StartTest, AModelIsAnsweredOrDenied) {
    GameResourceManager& models = SceneObject::Create("models")->Add<GameResourceManager>();
    models.gameAssetDelivery = &manager;
    std::string answers;
    auto ask = [&](const char* model, const char* bundle) {
        GameResourceManager::LoadBundlePrefab(model, bundle,
                                              [&answers, model](const Ref<SceneObject>& found) {
                                                  answers += std::string(model) + (found ? " " : "? ");
                                              });
    };
    manager.ondemandAssetPackNameList = {"ondemand"};
    manager.DownloadOnDemandPack();
    ask("Durin", "");
    ask("Durin", "heroes/durin");
    EXPECT_EQ(answers, "Durin? Durin ");
    ask("Moon", "maps/moon");
    ask("Nobody", "heroes/nobody");
    EXPECT_TRUE(Happens([&] { return answers.size() > 25; }));
    EXPECT_EQ(answers, "Durin? Durin Moon? Nobody? ");  // the pack isn't loaded yet
    EXPECT_TRUE(Happens([&] { return manager.GetAssetBundleForName("ondemand") != nullptr; }));
    EXPECT_TRUE(GameResourceManager::GetPrefab("Moon"));
    EXPECT_FALSE(GameResourceManager::GetPrefab("moon"));
}

// --- From the web

struct WebTest : DeliveryTest {
    std::mutex mutex;
    std::map<std::string, std::string> files;
    std::vector<std::string> asked;
    WebServer server{[this](const std::string& request) {
        std::string path = request.substr(request.find(' ') + 1);
        path = path.substr(0, path.find(' '));
        std::lock_guard lock(mutex);
        asked.push_back(path);
        return files.contains(path) ? WebServer::Reply(200, files[path])
                                    : WebServer::Reply(404, "BlobNotFound");
    }};
    void Put(const std::string& path, std::string file) {
        std::lock_guard lock(mutex);
        files[path] = std::move(file);
    }
    int Asked(const std::string& path) {
        std::lock_guard lock(mutex);
        return static_cast<int>(std::ranges::count(asked, path));
    }
};

TEST_F(WebTest, OnePictureServesAllWhoWaitAndAFailedOneIsTriedAgain) {
    int answers = 0, pictures = 0;
    auto ask = [&] {
        DynamicAssetsManager::LoadTextureByImageUrl(
            server.Url("/a.png"),
            [&](const PictureRef& picture) {
                ++answers;
                pictures += picture != nullptr;
            },
            "nowhere");
    };
    ask(), ask(), ask();
    EXPECT_TRUE(Happens([&] { return answers == 3; }));
    EXPECT_EQ(pictures, 0);
    EXPECT_EQ(Asked("/a.png"), 1);
    Put("/a.png", Png());
    ask();
    EXPECT_EQ(answers, 4) << "not at once";
    Loop::Run(DynamicAssetsManager::kSecondsUntilNextTry + 1);
    ask();
    EXPECT_TRUE(Happens([&] { return answers == 5; }));
    ask();
    EXPECT_EQ(answers, 6);
    EXPECT_EQ(pictures, 2);
    EXPECT_EQ(Asked("/a.png"), 2);
    DynamicAssetsManager::Clear();
}

TEST_F(WebTest, ADownloadCountsItsBytesAndComesOnce) {
    Preferences::RemoveAll();
    const std::string packed = AssetBundle::Pack(FolderOf("moon")), folder = "/" + std::string(kVersion);
    const std::string version(32, 'a');
    auto& manager = SceneObject::Create("bundles")->Add<GameAssetBundleManager>();
    manager.url = server.Url("");
    std::string log;
    manager.OnLoadBundleFailed.Add([&] { log += "failed "; });
    manager.OnCacheDownloadCompleted.Add([&] { log += "cached "; });
    manager.OnPrefabBundleLoaded.Add([&](const auto& bundle) { log += bundle->Name() + " "; });
    manager.OnCompletedAllDownload.Add([&] { log += "done "; });
    auto download = [&] {
        log.clear();
        manager.ProcessDownload();
        Happens([&] { return log.ends_with("done ") || log.ends_with("failed "); });
        return log;
    };
    EXPECT_EQ(download(), "failed ");
    Put(folder + "/Android/bundleManifest.json", "no JSON");
    EXPECT_EQ(download(), "failed ");
    Put(folder + "/Android/bundleManifest.json",
        R"([{"name": "maps/moon", "size": )" + std::to_string(packed.size()) + "}]");
    EXPECT_EQ(download(), "failed ");  // bundles.json is still missing
    Put(folder + "/bundles.json", R"({"maps/moon": ")" + version + R"(", "../out": ")" + version + R"("})");
    Put(folder + "/maps/moon", packed.substr(9));
    EXPECT_EQ(download(), "failed ");
    Put(folder + "/maps/moon", packed);

    uint64_t most = 0;
    manager.OnTotalDownloadedChanged.Add([&](uint64_t bytes) { most = std::max(most, bytes); });
    EXPECT_EQ(download(), "maps/moon done ");
    EXPECT_EQ(most, packed.size() + packed.size() / 10);
    EXPECT_EQ(download(), "cached maps/moon done ");
    EXPECT_EQ(manager.TotalSizeDownload, 0u);
    EXPECT_EQ(Asked(folder + "/maps/moon"), 2);
}

TEST_F(WebTest, ABundleIsKeptWithoutAConnectionButNotAfterItsWithdrawal) {
    const auto get = [](const std::string& address) {
        RemoteBundles& store = SceneObject::Create("store")->Add<RemoteBundles>();
        std::string answer;
        store.Initialize(address, [&](bool) {
            store.GetBundle("maps/moon", [&](const auto& bundle) { answer = bundle ? "moon" : "nothing"; });
        });
        Happens([&] { return !answer.empty(); });
        return answer;
    };
    const std::string nowhere = "http://127.0.0.1:1";
    Put("/bundles.json", R"({"maps/moon": ")" + std::string(32, 'b') + R"("})");
    Put("/maps/moon", AssetBundle::Pack(FolderOf("moon")));
    EXPECT_EQ(get(server.Url("")), "moon");
    EXPECT_EQ(get(nowhere), "moon");
    Put("/bundles.json", "{}");
    EXPECT_EQ(get(server.Url("")), "nothing");
    EXPECT_EQ(get(nowhere), "nothing");
}

TEST_F(WebTest, TextsCanUseTheFontsOfABundle) {
    constexpr char32_t kRare = 0x10880;  // a letter that the game's usual fonts lack
    const std::string folder = Files::Data("test/fonts"), version(32, 'a');
    const auto font = Files::Read("/usr/share/fonts/truetype/noto/NotoSansNabataean-Regular.ttf");
    if (!font) GTEST_SKIP() << "needs the package fonts-noto-core";
    Files::Write(folder + "/Fonts/Rare.ttf", *font);
    Files::Write(folder + "/Fonts/about.txt", "no font");
    Put("/" + std::string(kVersion) + "/bundles.json", R"({"fonts": ")" + version + R"("})");
    Put("/" + std::string(kVersion) + "/fonts", AssetBundle::Pack(folder));
    SceneObject::Create("bundles")->Add<GameAssetBundleManager>().url = server.Url("");

    const int before = Fonts::Find(kRare, false);
    std::string answers;
    for (const char* bundle : {"", "fonts", "nothing"})
        GameResourceManager::LoadBundleFont(bundle, [&](const std::string& name) { answers += name + ";"; });
    EXPECT_TRUE(Happens([&] { return answers.size() >= 7; }));
    EXPECT_TRUE(answers == ";Rare;;" || answers == ";;Rare;") << answers;
    EXPECT_NE(Fonts::Find(kRare, false), before);
}

}  // namespace talvenor
