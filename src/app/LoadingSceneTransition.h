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

/// Leads from the login to the menu. It loads the content during the login, unless it is loaded already, and
/// opens the menu when both are done.
class LoadingSceneTransition : public Component {
public:
    bool usingAssetPacks = false;  // the bundles come from the store, and not with the game
    Text sceneToLoad;              // loaded as soon as the content is there; empty in the game itself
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
    Routine ReadScreens();

    void OnLoginStatusChanged(LOGIN_STEP step);
    void OnCompletedAllDownload();
    void OnLoadAllAssetsCompleted();
    void OnPercentAssetsLoaded(float share);
    void OnLoadBundleFailed();

    /// True after a failure to load the content. If it fails again, the game goes on with what it has.
    static inline bool hasTriedAgain = false;

    LoadingSceneState loadingSceneState = LoadingSceneState::LOADING_STARTUP;
    bool hasFailed_ = false;
};

}  // namespace talvenor
