#include "assets/delivery/GameAssetManager.h"

#include <algorithm>
#include <span>

#include "assets/delivery/GameAssetPack.h"
#include "assets/delivery/RemoteBundles.h"
#include "engine/core/Log.h"
#include "engine/draw/Picture.h"
#include "engine/io/AssetBundle.h"
#include "engine/io/Files.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/sound/AudioClip.h"
#include "foundation/Version.h"
#include "model/config/GameConfigManager.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

void GameAssetManager::Fail(std::string_view kind, std::string_view name, std::string_view reason) {
    LogError("Couldn't load {} {} : {}", kind, name, reason);
    OnLoadBundleFailed();
}

// --- Bundles

List<Text> GameAssetManager::GetAssetPackNameList() const {
    List<Text> names = kEmpty;
    for (const auto* list :
         {&installtimeAssetPackNameList, &fastfollowAssetPackNameList, &ondemandAssetPackNameList})
        names.insert(names.end(), list->begin(), list->end());
    return names;
}

void GameAssetManager::StartLoadingAssetBundlesFromAssetPacks() {
    std::vector<std::string> names(fastfollowAssetPackNameList.begin(), fastfollowAssetPackNameList.end());
    for (const auto* list : {&installtimeAssetPackNameList, &ondemandAssetPackNameList})
        std::ranges::copy_if(*list, std::back_inserter(names),
                             [](const Text& name) { return AssetDelivery::Instance()->IsDownloaded(name); });
    std::erase(names, "");
    Run(LoadBundles(names, true));
}

void GameAssetManager::StartLoadingAssetBundlesFromStreaming() {
    const List<Text> names = GetAssetPackNameList();
    Run(LoadBundles({names.begin(), names.end()}, false));
}

Routine GameAssetManager::LoadBundles(std::vector<std::string> names, bool fromStore) {
    for (size_t i = 0; i < names.size(); ++i) {
        const std::string& name = names[i];
        auto request = std::make_shared<AssetPackRequest>();
        if (fromStore) {
            request = AssetDelivery::Instance()->Retrieve(name);
            const std::function<bool()> isDone = [request] { return request->IsDone(); };
            co_await Until(isDone);
        } else if (Files::StaysInside(name)) {
            request->folder = Files::Content("handmade/Bundles/" + name);
            co_await NextFrame();
        }
        if (auto bundle = AssetBundle::Open(name, request->folder))
            bundles_[name] = bundle;
        else
            Fail("bundle", name, fromStore ? ToString(request->error) : "there is none");
        if (!fromStore) OnPercentAssetsLoaded(static_cast<float>(i + 1) / static_cast<float>(names.size()));
    }
    StartLoadingAssets();
}

// --- Loose pictures

void GameAssetManager::StartLoadingDiscreteAssetPack() {
    if (!AssetDelivery::Instance()->IsDownloaded(discreteAssetPackName)) return StartLoadingAssets();
    Run(LoadPictures(discreteAssetPackName));
}

void GameAssetManager::SetupDiscreteAssetsStreaming() {
    ReadPictures(Files::Content("handmade/"));
    StartLoadingAssets();
}

Routine GameAssetManager::LoadPictures(std::string pack) {
    const auto request = AssetDelivery::Instance()->Retrieve(pack);
    const std::function<bool()> isDone = [request] { return request->IsDone(); };
    co_await Until(isDone);
    if (request->status == AssetDeliveryStatus::Loaded)
        ReadPictures(request->folder + "/");
    else
        Fail("pack", pack, ToString(request->error));
    StartLoadingAssets();
}

void GameAssetManager::ReadPictures(const std::string& folder) {
    for (const Text& name : discreteAssetNameList) {
        const auto file = Files::StaysInside(name) ? Files::Read(folder + name) : std::nullopt;
        const PictureRef picture = file ? Pictures::Decode(name, std::as_bytes(std::span(*file))) : nullptr;
        if (picture)
            pictures_[name] = picture;
        else
            LogError("Couldn't load picture {} from {}", name, folder);
    }
}

// --- The last step of loading at the start

void GameAssetManager::StartLoadingAssets() { Run(EndLoading()); }

Routine GameAssetManager::EndLoading() {
    co_await NextFrame();
    OnPercentAssetsLoaded(1);
    OnLoadAllAssetsCompleted();
}

void GameAssetManager::TriggerLoadResourceCompleted() {
    LoadResourceDone = true;
    OnCompletedAllDownload();
}

void GameAssetManager::YieldLoadScene(std::string_view scene) {
    if (loadingScene_.IsRunning()) return;
    loadingScene_ = Run(LoadSceneWhen([this] { return LoadResourceDone; }, std::string(scene)));
}

Routine GameAssetManager::LoadSceneWhen(std::function<bool()> isLoaded, std::string scene) {
    co_await Until(isLoaded);
    co_await Until(
        [] { return ServerAPINetwork::HasInstance() && ServerAPINetwork::Instance().LoginAPISuccess; });
    Scenes::Load(scene);
}

void GameAssetManager::DownloadConfigSilent() {
    if (bundleUrl.empty()) return;
    const Ref<RemoteBundles> store = &Owner().Add<RemoteBundles>();
    store->Initialize(bundleUrl + "/" + std::string(kVersion), [store](bool) {
        store->GetBundle("gameconfigs", [store](const std::shared_ptr<AssetBundle>& tables) {
            if (tables) GameConfigManager::LoadConfigByTextAssets(tables->LoadAllTexts());
            Destroy(store);
        });
    });
}

// --- The pack that is downloaded during the game

void GameAssetManager::DownloadOnDemandPack() {
    constexpr std::string_view kName = "ondemand";
    if (!GetAssetPackNameList().Contains(kName)) return;
    onDemand_ = &SceneObject::Create(kName, &Owner())->Add<GameAssetPack>();
    onDemand_->InitializeAssetPack(kName, IsSingleAssetBundleAssetPack(kName));
}

bool GameAssetManager::IsDownloadingOnDemand() const { return onDemand_ && onDemand_->IsDownloadActive(); }

void GameAssetManager::OnFrame() {
    if (!onDemand_) return;
    switch (onDemand_->GetStatus()) {
        case AssetDeliveryStatus::Available:
        case AssetDeliveryStatus::Loaded:
            if (onDemand_->IsSingleAssetBundlePack())
                bundles_[onDemand_->AssetPackName()] = onDemand_->FinishBundleDownload();
            else
                ReadPictures(onDemand_->FinishPackDownload()->folder + "/");
            onDemand_ = nullptr;
            break;
        case AssetDeliveryStatus::Failed:  // ends the wait in AddAssetPackFromOnDemand
            LogError("Couldn't load pack {} : {}", onDemand_->AssetPackName(),
                     ToString(onDemand_->GetError()));
            onDemand_ = nullptr;
            break;
        case AssetDeliveryStatus::Pending:
            if (onDemand_->IsAssetPackSizeValid()) onDemand_->StartDownload();
            break;
        default:
            break;
    }
}

Routine GameAssetManager::AddAssetPackFromOnDemand(std::string name,
                                                   std::function<void(const Ref<SceneObject>&)> done) {
    // Doesn't wait for Wi-Fi, because the player may never allow a download over the mobile connection.
    while (IsDownloadingOnDemand() && onDemand_->GetStatus() != AssetDeliveryStatus::WaitingForWifi)
        co_await UnscaledSeconds(0.5f);
    if (done) done(GameObjectAsset(name));
}

// --- Finding delivered content

std::string GameAssetManager::PathOf(std::string_view name) const {
    for (const auto& [_, bundle] : bundles_)
        if (std::string path = bundle ? bundle->PathOf(name) : ""; !path.empty()) return path;
    return {};
}

Ref<SceneObject> GameAssetManager::GameObjectAsset(std::string_view name) const {
    const std::string path = PathOf(name);
    return path.empty() ? nullptr : Resources::Load<SceneObject>(path);
}
PictureRef GameAssetManager::SpriteAsset(std::string_view name) const {
    if (const PictureRef picture = pictures_.Get(name)) return picture;
    const std::string path = PathOf(name);
    return path.empty() ? nullptr : Resources::Load<Picture>(path);
}
Ref<AudioClip> GameAssetManager::AudioClipAsset(std::string_view name) const {
    const std::string path = PathOf(name);
    return path.empty() ? nullptr : Resources::Load<AudioClip>(path);
}

}  // namespace talvenor
