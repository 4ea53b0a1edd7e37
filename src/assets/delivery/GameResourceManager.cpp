#include "assets/delivery/GameResourceManager.h"

#include <filesystem>

#include "assets/delivery/GameAssetBundleManager.h"
#include "engine/draw/Fonts.h"
#include "engine/io/Settings.h"
#include "engine/scene/Templates.h"
#include "engine/text/Strings.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

/// Returns the names in a setting, which are separated by commas.
static List<Text> NamesIn(std::string_view setting) {
    List<Text> names = kEmpty;
    const std::string value = Settings::Get(setting);
    for (std::string_view name : Split(value, ','))
        if (!Trim(name).empty()) names.push_back(Trim(name));
    return names;
}

void GameResourceManager::Open() {
    if (Instance()) return;
    const Ref<SceneObject> resources = SceneObject::Create("GameResources");
    GameAssetManager& delivery = resources->Add<GameAssetManager>([](GameAssetManager& packs) {
        packs.bundleUrl = Settings::Get("bundles.url");
        packs.installtimeAssetPackNameList = NamesIn("packs.installTime");
        packs.fastfollowAssetPackNameList = NamesIn("packs.fastFollow");
        packs.ondemandAssetPackNameList = NamesIn("packs.onDemand");
        packs.discreteAssetPackName = Settings::Get("packs.pictures");
        packs.discreteAssetNameList = NamesIn("pictures");
    });
    resources->Add<GameResourceManager>().gameAssetDelivery = &delivery;
    resources->Add<GameConfigManager>();  // reads the tables, including downloaded ones
    resources->Add<GameAssetBundleManager>();
    resources->KeepBetweenScenes();
}

Ref<SceneObject> GameResourceManager::GetPrefab(std::string_view model) {
    if (model.empty()) return nullptr;
    if (const Ref<SceneObject> known = cacheModel.Get(model)) return known;
    if (Instance() && Instance()->gameAssetDelivery)
        if (const Ref<SceneObject> delivered = Instance()->gameAssetDelivery->GameObjectAsset(model))
            return delivered;
    const std::string name(model);
    for (const std::string& path : {"Characters/" + name + "/" + name, "Maps/" + name})
        if (const Ref<SceneObject> shipped = Resources::Load<SceneObject>(path))
            return cacheModel[name] = shipped;
    return nullptr;
}

void GameResourceManager::LoadBundlePrefab(std::string_view model, std::string_view bundleName,
                                           std::function<void(const Ref<SceneObject>&)> OnLoaded) {
    const Ref<SceneObject> known = bundleName.empty() ? nullptr : GetPrefab(model);
    if (known || bundleName.empty() || !Instance() || !Instance()->gameAssetDelivery) {
        if (OnLoaded) OnLoaded(known);
        return;
    }
    Instance()->Run(Instance()->gameAssetDelivery->AddAssetPackFromOnDemand(std::string(model), OnLoaded));
}

void GameResourceManager::LoadBundleFont(std::string_view bundleName,
                                         std::function<void(const std::string&)> OnLoaded) {
    const auto addFonts = [OnLoaded](const std::shared_ptr<AssetBundle>& bundle) {
        if (!bundle && OnLoaded) OnLoaded("");
        if (!bundle) return;
        for (const std::string& name : bundle->GetAllAssetNames()) {
            const std::filesystem::path file(name);
            const bool isFont =
                file.extension() == ".ttf" || file.extension() == ".otf" || file.extension() == ".ttc";
            if (isFont && Fonts::Add(bundle->Folder() + name) && OnLoaded) OnLoaded(file.stem());
        }
    };
    const Ref<GameAssetBundleManager> store = GameAssetBundleManager::Instance();
    if (bundleName.empty() || !store) return addFonts(nullptr);
    store->GetBundleAsyncByName(bundleName, addFonts);
}

void GameResourceManager::CachePrefab() {
    for (const Ref<SceneObject>& model : modelPrefabs) {
        if (IsCacheModel(model->name))
            LogWarning("Model {} had existed", model->name);
        else
            cacheModel[model->name] = model;
    }
}

void GameResourceManager::ClearCaches() { cacheModel.clear(); }

}  // namespace talvenor
