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

/// Finds the templates of models by name: heroes, bosses and maps, from the game itself or from a download.
class GameResourceManager : public ManualSingletonMono<GameResourceManager> {
public:
    /// Creates the manager and everything that delivers content. They exist until the program ends, because
    /// delivered content is still needed after a new login.
    static void Open();

    Ref<GameAssetManager> gameAssetDelivery;
    std::vector<Ref<SceneObject>> modelPrefabs;  // the templates that CachePrefab adds

    /// Finds a template. Delivered templates override those of the game itself, unless these have been used
    /// before. Returns an empty reference if there is none.
    static Ref<SceneObject> GetPrefab(std::string_view model);
    /// Does the same as GetPrefab, but can wait for a pack that is being downloaded. `OnLoaded` is
    /// always called, immediately if possible. It gets an empty reference if the model isn't found, or if
    /// `bundleName` is empty.
    static void LoadBundlePrefab(std::string_view model, std::string_view bundleName,
                                 std::function<void(const Ref<SceneObject>&)> OnLoaded);
    /// Makes the fonts of a bundle available for texts. `OnLoaded` is called with the name of each font, or
    /// once with an empty text if the bundle can't be loaded.
    static void LoadBundleFont(std::string_view bundleName, std::function<void(const std::string&)> OnLoaded);

    void CachePrefab();
    static void ClearCaches();
    static bool IsCacheModel(std::string_view key) { return cacheModel.Contains(key); }

    /// Reads an object from a JSON file of the content. Returns null if there is no file, or if it can't be
    /// read.
    template <class T>
    static std::shared_ptr<T> LoadFromResourceText(std::string_view path) {
        return path.empty() ? nullptr : Read<T>(Resources::Load<TextAsset>(path), path);
    }
    /// Reads an object from each JSON file below a folder, in the order of their paths. Skips files that
    /// are empty or damaged.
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
