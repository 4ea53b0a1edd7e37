#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "assets/delivery/RemoteBundles.h"
#include "engine/core/Event.h"
#include "engine/time/Routine.h"
#include "engine/values/List.h"
#include "foundation/ManualSingletonMono.h"

namespace talvenor {

/// A bundle on the download server and its size, as an entry of "bundleManifest.json".
struct BundleManifestEntry {
    Text name;
    uint64_t size = 0;
};
/// The version of a bundle that this device has downloaded.
struct CacheDownload {
    Text name, hash;
    bool operator==(const CacheDownload&) const = default;
};

/// Downloads bundles from the download server, and reports the progress.
class GameAssetBundleManager : public ManualSingletonMono<GameAssetBundleManager> {
public:
    static constexpr std::string_view KEY_HASH_DOWNLOAD_COMPLETED = "hashDownload";
    static constexpr std::string_view KEY_FIRST_DOWNLOAD_COMPLETED = "firstDownload";
    using Bundle = std::shared_ptr<AssetBundle>;

    std::string url;  // of the server; the setting "bundles.url"
    List<Text> listBundlesNameIgnoreLoadStartup = kEmpty;

    Event<void(uint64_t totalDownloaded)> OnTotalDownloadedChanged;
    Event<void()> OnCompletedAllDownload, OnLoadBundleFailed, OnCacheDownloadCompleted;
    /// Raised when ProcessDownload has loaded a bundle whose name begins with "maps" or "heroes", "configs",
    /// "audios". A handler has to keep the pointer if it still needs the bundle later.
    Event<void(const Bundle&)> OnPrefabBundleLoaded, OnConfigBundleLoaded, OnAudioBundleLoaded;
    uint64_t TotalSizeDownload = 0;
    bool LoadResourceDone = false;

    void ProcessDownload();
    void ClearDownload();
    /// Downloads only the tables of "configs/clientonly" and "configs/share", which override those that came
    /// with the game.
    void DownloadConfigSilent();
    /// Gets one bundle. `done` gets null if the bundle isn't available.
    void GetBundleByName(std::string_view name, RemoteBundles::Loaded done, RemoteBundles::Progress progress);
    void GetBundleAsyncByName(std::string_view name, RemoteBundles::Loaded done) {
        GetBundleByName(name, std::move(done), {});
    }
    void YieldLoadScene(std::string_view scene);

    void OnCreated() override;

private:
    std::string Address() const;
    void OnManifest(const HttpResponse& response, const std::string& address);
    void Request();
    void OnBundle(const Text& name, const Bundle& bundle);
    void Record(const Text& name);
    void Finish();

    Ref<RemoteBundles> abm;
    List<BundleManifestEntry> bundleManifestInfo = kEmpty;
    List<CacheDownload> dataLocalHashDownloaded = kEmpty;
    uint64_t totalDownloaded = 0;
    int countDownloaded = 0;
    bool isFirstDownload_ = false, cachedDownloadCompleted = false;
    RoutineHandle loadingScene_;
};

}  // namespace talvenor
