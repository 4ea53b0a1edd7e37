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

/// Makes content usable that is delivered beside the game: bundles, packs of the store, tables from the web.
/// The game only waits until the bundles are there; what they hold is read when it is needed. What can't be
/// had is logged and reported by OnLoadBundleFailed, and holds nothing up.
class GameAssetManager : public Component {
public:
    // What there is, set by the scene.
    List<Text> discreteAssetNameList = kEmpty;  // loose pictures
    List<Text> installtimeAssetPackNameList = kEmpty, fastfollowAssetPackNameList = kEmpty,
               ondemandAssetPackNameList = kEmpty;
    Text discreteAssetPackName;  // the one pack that holds loose pictures
    Text bundleUrl;              // of the store on the web; empty: there is none

    bool LoadResourceDone = false;
    Event<void()> OnCompletedAllDownload, OnLoadBundleFailed, OnLoadAllAssetsCompleted;
    Event<void(float)> OnPercentAssetsLoaded;  // of the current step, 0 to 1

    // The steps of a start. Each goes on to the next; the last one raises OnLoadAllAssetsCompleted.
    void StartLoadingAssetBundlesFromAssetPacks();
    /// Uses the bundles in content/Bundles.
    void StartLoadingAssetBundlesFromStreaming();
    void StartLoadingDiscreteAssetPack();
    void SetupDiscreteAssetsStreaming();
    void StartLoadingAssets();
    void TriggerLoadResourceCompleted();

    /// Downloads the tables of the bundle "gameconfigs", which override those that came with the game.
    void DownloadConfigSilent();
    void DownloadOnDemandPack();
    bool IsDownloadingOnDemand() const;
    /// Waits for a pack that is being downloaded, and then gives `done` the template of this name; empty if
    /// there is none in any pack.
    Routine AddAssetPackFromOnDemand(std::string name, std::function<void(const Ref<SceneObject>&)> done);
    /// Loads a scene as soon as the assets are there and the game server has let the player in. Does nothing
    /// while another scene waits for that.
    void YieldLoadScene(std::string_view scene);
    static Routine LoadSceneWhen(std::function<bool()> isLoaded, std::string scene);

    // Find things by their own names in all that has been delivered; empty if they aren't there.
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
