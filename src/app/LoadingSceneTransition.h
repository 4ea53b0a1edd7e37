#pragma once

#include "engine/describe/Enum.h"
#include "engine/scene/Component.h"
#include "engine/values/Text.h"

namespace talvenor {

class GameAssetManager;
class Label;
class ProgressBar;
enum class LOGIN_STEP;

ENUM(LoadingSceneState, int, LOADING_STARTUP, LOADING_ASSETBUNDLES, LOADING_DISCRETE, LOADING_ASSETS,
     LOADING_COMPLETE, LOADING_ERROR)

/// Gets the game from the login to the menu: what it needs is loaded while the player is logged in. Both have
/// to be done. On the way back to the login the content is there already.
class LoadingSceneTransition : public Component {
public:
    bool usingAssetPacks = false;  // the bundles come from the store, and not with the game
    Text sceneToLoad;              // as soon as the content is there; none in the game itself
    Ref<ProgressBar> progressBar;
    Ref<Label> txtStatus;

    LoadingSceneState State() const { return loadingSceneState; }
    void SetLoadingSceneState(LoadingSceneState state);

    void OnFirstFrame() override;
    void OnLateFrame() override;

private:
    static GameAssetManager& Content();
    void LoadOnComplete();
    void SetLoadCompleted();

    void OnLoginStatusChanged(LOGIN_STEP step);
    void OnCompletedAllDownload();
    void OnLoadAllAssetsCompleted();
    void OnPercentAssetsLoaded(float share);
    void OnLoadBundleFailed();

    /// What could not be had the second time, the game goes on without.
    static inline bool hasTriedAgain = false;

    LoadingSceneState loadingSceneState = LoadingSceneState::LOADING_STARTUP;
    bool hasFailed_ = false;
};

}  // namespace talvenor
