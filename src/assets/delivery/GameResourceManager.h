#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "assets/delivery/GameAssetManager.h"
#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "engine/io/Resources.h"
#include "foundation/ManualSingletonMono.h"

namespace talvenor {

/// Templates of models by their names: heroes, bosses and maps, wherever they come from.
class GameResourceManager : public ManualSingletonMono<GameResourceManager> {
public:
    /// Creates it, with all that delivers content, once for the life of the program, because delivered
    /// content outlives the login.
    static void Open();

    Ref<GameAssetManager> gameAssetDelivery;
    std::vector<Ref<SceneObject>> modelPrefabs;  // the scene's own, for CachePrefab

    /// Finds a template. Delivered ones override those that came with the game. Empty if there is none.
    static Ref<SceneObject> GetPrefab(std::string_view model);
    /// Like GetPrefab, but waits for a pack that is being downloaded. `OnLoaded` is always called, at once if
    /// possible. It gets an empty reference if the model can't be had, or if no bundle is named.
    static void LoadBundlePrefab(std::string_view model, std::string_view bundleName,
                                 std::function<void(const Ref<SceneObject>&)> OnLoaded);
    /// Makes the fonts of a bundle usable for texts. `OnLoaded` is called for each font with its name, or
    /// once with an empty text if the bundle can't be had.
    static void LoadBundleFont(std::string_view bundleName, std::function<void(const std::string&)> OnLoaded);

    void CachePrefab();
    static void ClearCaches();
    static bool IsCacheModel(std::string_view key) { return cacheModel.Contains(key); }

    /// An object from a JSON text of the content; null when there is none.
    template <class T>
    static std::shared_ptr<T> LoadFromResourceText(std::string_view path) {
        return path.empty() ? nullptr : Read<T>(Resources::Load<TextAsset>(path), path);
    }
    /// Reads objects from all texts below a folder, in the order of their paths. Skips empty texts.
    template <class T>
    static std::vector<std::shared_ptr<T>> LoadAllFromResourceText(std::string_view path) {
        std::vector<std::shared_ptr<T>> all;
        if (path.empty()) return all;
        for (const auto& text : Resources::LoadAll<TextAsset>(path))
            if (auto object = Read<T>(text, path)) all.push_back(std::move(object));
        return all;
    }

private:
    template <class T>
    static std::shared_ptr<T> Read(const std::shared_ptr<const TextAsset>& text, std::string_view path) {
        if (!text || text->text.empty()) return nullptr;
        auto read = FromJson<T>(text->text);
        if (!read) return LogError("{}: {}", path, read.Error()), nullptr;
        return std::make_shared<T>(std::move(*read));
    }
    static inline Map<Text, Ref<SceneObject>> cacheModel{kEmpty};
};

}  // namespace talvenor
