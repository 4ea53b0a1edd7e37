#include "assets/SpriteResource.h"

#include <algorithm>
#include <iterator>
#include <unordered_set>

#include "assets/ZKGameObjectUtils.h"
#include "engine/core/Log.h"
#include "engine/describe/Asset.h"
#include "engine/draw/Material.h"
#include "engine/draw/Picture.h"
#include "engine/draw/PreparePictures.h"
#include "engine/scene/Templates.h"
#include "engine/text/Strings.h"
#include "engine/values/List.h"

namespace talvenor {

static std::shared_ptr<Material> Grey(float amount) {
    auto material = std::make_shared<Material>();
    material->grey = amount;
    return material;
}
const std::shared_ptr<Material> SpriteResource::UIGrayScale = Grey(1);
const std::shared_ptr<Material> SpriteResource::UIGrayScale_half = Grey(0.5f);
const std::shared_ptr<Material> SpriteResource::spriteGrayScale = Grey(1);

PictureRef SpriteResource::GetSprite(std::string_view sprName) {
    PictureRef sprite = Pictures::Named(sprName);
    static std::unordered_set<std::string> missing;
    if (!sprite && missing.insert(ToLower(sprName)).second)
        LogWarning("Sprite {} doesn't cache yet!", ToLower(sprName));
    return sprite;
}

void SpriteResource::LoadCacheSprites() {
    std::vector<std::string> paths;
    for (const std::string& figure : Assets::PathsBelow("Figures"))  // each has a portrait
        paths.push_back("Pictures/Drawn" + ToLower(figure.substr(figure.rfind('/'))));
    for (const char* folder : {"Pictures/Theme", "Pictures/Icons", "Pictures/Scenery"})
        std::ranges::move(Resources::PathsIn(folder), std::back_inserter(paths));
    // Includes the body parts of figures, because a board shows many figures at once. Leaves out their backs,
    // because few of them are ever seen.
    for (std::string& path : Resources::PathsIn("Pictures/Drawn"))
        for (std::string_view kind :
             {"/icon_",         "/ico_",  "/img_",    "/gear_",  "/ui_",     "/place_",
              "/door_",         "/hall_", "/stat_",   "/map_",   "/event_",  "/matrix_",
              "/clan_",         "/chat_", "/chest_",  "/medal_", "/custom_", "/monthly_",
              "/subscription_", "pack_",  "/figure_", "/thing_"})
            if (path.find(kind) != path.npos && path.find("banner") == path.npos &&
                !path.ends_with("_behind")) {
                paths.push_back(std::move(path));
                break;
            }
    PreparePictures(std::move(paths));
}

const List<PictureRef>* SpriteResource::GetListSpriteChests(std::string_view chestName) {
    for (std::string_view kind : {"wooden", "silver", "golden"}) {
        if (chestName.find(kind) == chestName.npos) continue;
        static Map<Text, List<PictureRef>> chests;
        List<PictureRef>& chest = chests[kind];
        if (chest.empty())
            for (const char* state : {"", "_empty_1", "_empty_2"})
                chest.push_back(GetSprite(std::string(chestName) + state));
        return &chest;
    }
    return nullptr;
}

Ref<SceneObject> SpriteResource::Take(std::string_view path) {
    std::vector<Ref<SceneObject>>& pool = pools_[path];
    std::erase_if(pool, [](const auto& object) { return !object; });  // these were destroyed with a dialog
    for (const Ref<SceneObject>& object : pool)
        if (!object->IsActive()) return object;
    Ref<SceneObject> fresh =
        ZKGameObjectUtils::LoadGameObject(&Owner(), Resources::Load<SceneObject>(path), false);
    if (!fresh) return nullptr;
    fresh->SetActive(false);
    pool.push_back(fresh);
    return fresh;
}

Ref<SceneObject> SpriteResource::GetEffect(std::string_view effectName) {
    return Instance().Take("Effects/" + std::string(effectName));
}
void SpriteResource::ReturnEffect(const Ref<SceneObject>& effect) {
    effect->SetActive(false);
    effect->SetParent(&Instance().Owner());
}

}  // namespace talvenor
