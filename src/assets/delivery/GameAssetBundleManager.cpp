#include "assets/delivery/GameAssetBundleManager.h"

#include <algorithm>

#include "assets/delivery/GameAssetManager.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Preferences.h"
#include "engine/io/Settings.h"
#include "engine/values/FindBy.h"
#include "foundation/Version.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

DESCRIBE(BundleManifestEntry, MEMBERS(name, size));
DESCRIBE(CacheDownload, MEMBERS(name, hash));

void GameAssetBundleManager::OnCreated() {
    ManualSingletonMono::OnCreated();
    if (url.empty()) url = Settings::Get("bundles.url");
}

std::string GameAssetBundleManager::Address() const { return url + "/" + std::string(kVersion); }

void GameAssetBundleManager::ClearDownload() {
    StopRoutines();
    totalDownloaded = TotalSizeDownload = 0;
    countDownloaded = 0;
    if (abm) Destroy(abm);
    abm = nullptr;
}

void GameAssetBundleManager::ProcessDownload() {
    ClearDownload();
    const std::string address = Address() + "/Android/bundleManifest.json";
    Http::Send({.url = address}, Ref(this),
               [this, address](const HttpResponse& response) { OnManifest(response, address); });
}

void GameAssetBundleManager::OnManifest(const HttpResponse& response, const std::string& address) {
    if (response.outcome == HttpResponse::Outcome::ConnectionError) {
        LogError("Download bundleManifest failed. {}", response.error);
        return OnLoadBundleFailed();
    }
    if (response.body.empty() || response.body.find("BlobNotFound") != std::string::npos) {
        LogError("File not found. Please double check download url. Url:{}", address);
        return OnLoadBundleFailed();
    }
    auto manifest = FromJson<List<BundleManifestEntry>>(response.body);
    if (!manifest) LogError("{}: {}", address, manifest.Error());
    if (!manifest || manifest->empty()) return OnLoadBundleFailed();
    bundleManifestInfo = std::move(*manifest);
    std::erase_if(bundleManifestInfo, [&](const BundleManifestEntry& bundle) {
        return listBundlesNameIgnoreLoadStartup.Contains(bundle.name);
    });
    for (const BundleManifestEntry& bundle : bundleManifestInfo) TotalSizeDownload += bundle.size;

    abm = &Owner().Add<RemoteBundles>();
    abm->Initialize(Address(), [this](bool isThere) {
        if (isThere) return Request();
        LogError("Error initializing ABM.");
        OnLoadBundleFailed();
    });
}

void GameAssetBundleManager::Request() {
    if (const std::string json = Preferences::GetText(KEY_HASH_DOWNLOAD_COMPLETED); !json.empty())
        if (auto known = FromJson<List<CacheDownload>>(json)) dataLocalHashDownloaded = std::move(*known);
    isFirstDownload_ = Preferences::GetInt(KEY_FIRST_DOWNLOAD_COMPLETED) != 1;

    // These records only serve to calculate how much is left to download. RemoteBundles itself checks which
    // versions this device has.
    for (const BundleManifestEntry& bundle : bundleManifestInfo) {
        const CacheDownload current{bundle.name, abm->HashOf(bundle.name)};
        if (dataLocalHashDownloaded.Contains(current))
            totalDownloaded += bundle.size;
        else
            std::erase_if(dataLocalHashDownloaded, [&](const auto& old) { return old.name == bundle.name; });
    }
    cachedDownloadCompleted = totalDownloaded == TotalSizeDownload;
    if (cachedDownloadCompleted) OnCacheDownloadCompleted();
    if (!isFirstDownload_) {
        TotalSizeDownload -= std::min(totalDownloaded, TotalSizeDownload);
        totalDownloaded = 0;
    } else {
        OnTotalDownloadedChanged(totalDownloaded);
    }

    if (bundleManifestInfo.empty()) return Finish();
    for (const BundleManifestEntry& bundle : bundleManifestInfo) {
        const auto before = std::make_shared<uint64_t>(0);
        GetBundleByName(
            bundle.name, [this, name = bundle.name](const Bundle& arrived) { OnBundle(name, arrived); },
            [this, before](uint64_t received) {
                totalDownloaded += received - std::exchange(*before, received);
                OnTotalDownloadedChanged(totalDownloaded);
            });
    }
}

void GameAssetBundleManager::OnBundle(const Text& name, const Bundle& bundle) {
    if (!bundle) return OnLoadBundleFailed();
    if (const auto* entry = FindBy(bundleManifestInfo, &BundleManifestEntry::name, name))
        totalDownloaded += static_cast<uint64_t>(static_cast<float>(entry->size) * 0.1f);
    if (!cachedDownloadCompleted) OnTotalDownloadedChanged(totalDownloaded);
    Record(name);

    if (name.starts_with("maps") || name.starts_with("heroes")) OnPrefabBundleLoaded(bundle);
    if (name.starts_with("configs")) OnConfigBundleLoaded(bundle);
    if (name.starts_with("audios")) OnAudioBundleLoaded(bundle);
    if (++countDownloaded == static_cast<int>(bundleManifestInfo.size())) Finish();
}

void GameAssetBundleManager::Record(const Text& name) {
    const CacheDownload current{name, abm->HashOf(name)};
    if (dataLocalHashDownloaded.Contains(current)) return;
    dataLocalHashDownloaded.push_back(current);
    Preferences::SetText(KEY_HASH_DOWNLOAD_COMPLETED, ToJson(dataLocalHashDownloaded));
    Preferences::Save();
}

void GameAssetBundleManager::Finish() {
    Destroy(abm);
    abm = nullptr;
    LoadResourceDone = true;
    if (isFirstDownload_) Preferences::SetInt(KEY_FIRST_DOWNLOAD_COMPLETED, 1);
    OnCompletedAllDownload();
}

void GameAssetBundleManager::DownloadConfigSilent() {
    const Ref<RemoteBundles> store = &Owner().Add<RemoteBundles>();
    store->Initialize(Address(), [store](bool) {
        const auto isLast = std::make_shared<bool>(false);
        for (const char* name : {"configs/clientonly", "configs/share"})
            store->GetBundle(name, [store, isLast](const Bundle& tables) {
                if (tables) GameConfigManager::LoadConfigByTextAssets(tables->LoadAllTexts());
                if (std::exchange(*isLast, true)) Destroy(store);
            });
    });
}

void GameAssetBundleManager::GetBundleByName(std::string_view name, RemoteBundles::Loaded done,
                                             RemoteBundles::Progress progress) {
    if (abm) return abm->GetBundle(name, std::move(done), std::move(progress));
    const Ref<RemoteBundles> store = &Owner().Add<RemoteBundles>();
    store->Initialize(Address(), [=, name = std::string(name)](bool) {
        const auto andEnd = [=](const Bundle& bundle) {
            if (done) done(bundle);
            Destroy(store);
        };
        store->GetBundle(name, andEnd, progress);
    });
}

void GameAssetBundleManager::YieldLoadScene(std::string_view scene) {
    if (loadingScene_.IsRunning()) return;
    loadingScene_ =
        Run(GameAssetManager::LoadSceneWhen([this] { return LoadResourceDone; }, std::string(scene)));
}

}  // namespace talvenor
