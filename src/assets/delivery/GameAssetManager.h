#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

class AssetBundle;
class AudioClip;
class GameAssetPack;
class Picture;
class SceneObject;

/// Loads content that is delivered separately from the game: bundles, packs from the app store, tables from
/// the web. The game only waits until the bundles are there; their files are read when they are needed. If a
/// bundle can't be loaded at the start, this is logged and raises OnLoadBundleFailed. The game then tries
/// once more from the login, and after that goes on without it.
class GameAssetManager : public Component {
public:
    // The available content, from the settings: see GameResourceManager::Open.
    List<Text> discreteAssetNameList = kEmpty;  // loose pictures
    List<Text> installtimeAssetPackNameList = kEmpty, fastfollowAssetPackNameList = kEmpty,
               ondemandAssetPackNameList = kEmpty;
    Text discreteAssetPackName;  // the one pack that holds loose pictures
    Text bundleUrl;              // download server for bundles; empty: there is none

    bool LoadResourceDone = false;
    Event<void()> OnCompletedAllDownload, OnLoadBundleFailed, OnLoadAllAssetsCompleted;
    Event<void(float)> OnPercentAssetsLoaded;  // progress of the current step, 0 to 1

    // Loading at the start. One of the first two functions loads the bundles, then StartLoadingAssets raises
    // OnLoadAllAssetsCompleted, and LoadingSceneTransition calls TriggerLoadResourceCompleted. Loose
    // pictures aren't loaded at the start.
    void StartLoadingAssetBundlesFromAssetPacks();
    /// Uses the bundles in content/handmade/Bundles.
    void StartLoadingAssetBundlesFromStreaming();
    void StartLoadingDiscreteAssetPack();
    void SetupDiscreteAssetsStreaming();
    void StartLoadingAssets();
    void TriggerLoadResourceCompleted();

    /// Downloads the tables of the bundle "gameconfigs", which override those that came with the game.
    void DownloadConfigSilent();
    void DownloadOnDemandPack();
    bool IsDownloadingOnDemand() const;
    /// Calls `done` with the delivered template of this name, or an empty reference if there is none. Waits
    /// for a pack that is being downloaded, unless the download itself waits for Wi-Fi.
    Routine AddAssetPackFromOnDemand(std::string name, std::function<void(const Ref<SceneObject>&)> done);
    /// Loads a scene as soon as the assets are loaded and the game server has accepted the login. Does
    /// nothing if another scene is already waiting.
    void YieldLoadScene(std::string_view scene);
    static Routine LoadSceneWhen(std::function<bool()> isLoaded, std::string scene);

    // These functions find loaded content by its name. They return an empty reference if there is none.
    std::shared_ptr<AssetBundle> GetAssetBundleForName(std::string_view name) const {
        return bundles_.Get(name);
    }
    Ref<SceneObject> GameObjectAsset(std::string_view name) const;
    std::shared_ptr<const Picture> SpriteAsset(std::string_view name) const;
    Ref<AudioClip> AudioClipAsset(std::string_view name) const;

    List<Text> GetAssetPackNameList() const;
    bool IsSingleAssetBundleAssetPack(std::string_view name) const { return discreteAssetPackName != name; }

    void OnFrame() override;

private:
    Routine LoadBundles(std::vector<std::string> names, bool fromStore);
    Routine LoadPictures(std::string pack);
    Routine EndLoading();
    void ReadPictures(const std::string& folder);
    void Fail(std::string_view kind, std::string_view name, std::string_view reason);
    std::string PathOf(std::string_view name) const;

    Map<Text, std::shared_ptr<AssetBundle>> bundles_{kEmpty};
    Map<Text, std::shared_ptr<const Picture>> pictures_{kEmpty};
    Ref<GameAssetPack> onDemand_;
    RoutineHandle loadingScene_;
};

}  // namespace talvenor
