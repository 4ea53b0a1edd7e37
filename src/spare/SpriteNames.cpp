/*
 * Builds resource names from config records, rarities, skin ids and font names, and asks
 * SpriteResource for what they stand for. Lookups that start from a catalog id give null for an
 * unknown id, so callers have to test the result. Banners and font materials also log an error
 * when there is no match. Font materials don't come from SpriteResource: they are made here once
 * and then shared.
 */
#include "spare/SpriteNames.h"

#include "engine/core/Log.h"
#include "engine/draw/Material.h"
#include "engine/draw/Picture.h"
#include "engine/ui/Image.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

PictureRef SpriteNames::GetArtifactSprite(std::string_view catalogId) {
    const auto* artifact = GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(catalogId);
    return artifact ? SpriteResource::GetSprite(artifact->artifactDesc.icon) : nullptr;
}

// The regular count is tested first, so a level with both regular and super above 0 shows the
// regular emblem. The race matters only if neither applies.
PictureRef SpriteNames::GetSignatureMaterialSprite(const ConfigSignatureEnhanceRecord& level, ERace race) {
    if (level.regular > 0) return SpriteResource::GetSprite("img_regular_emblem_frame");
    return level.super < 1 ? SpriteResource::GetSignatureMaterialSpriteByRace(race)
                           : SpriteResource::GetSprite("img_super_emblem_frame");
}

PictureRef SpriteNames::GetHeroFrame(std::string_view catalogId) {
    const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(catalogId);
    return hero ? SpriteResource::GetFrameRarity(hero->GetHeroRarity()) : nullptr;
}

// A rarity "epic" asks for "bg_epic_info"; if there is no such picture, the common background
// takes its place.
PictureRef SpriteNames::GetRarityInfoSprite(std::string_view rarity) {
    const PictureRef sprite = SpriteResource::GetSprite("bg_" + std::string(rarity) + "_info");
    return sprite ? sprite : SpriteResource::GetSprite("bg_common_info");
}

PictureRef SpriteNames::GetIconCardRare(std::string_view rarity) {
    return SpriteResource::GetSprite("icon_card_" + std::string(rarity));
}

// Only skin 1 has a banner. A new skin needs its own case here, or it ends in the log and null.
PictureRef SpriteNames::GetBannerBySkinId(int skinId) {
    if (skinId == 1) return SpriteResource::GetSprite("img_banner_event_skin_corrupted_ares");
    LogError("Chua bo banner vao spriteResource ne, skinId: {}", skinId);
    return nullptr;
}

PictureRef SpriteNames::GetQuestPointSprite() { return SpriteResource::GetSprite("ico_quest_point"); }

// The whole name has to match, prefix included: "NotoSans-CondensedBlack SDF active" is found,
// "active" alone isn't.
std::shared_ptr<Material> SpriteNames::GetFontMat(std::string_view fontName) {
    static constexpr std::string_view kFont = "NotoSans-CondensedBlack SDF ";
    static constexpr std::pair<std::string_view, Color> kLooks[] = {
        {"active", {1, 0.87f, 0.45f}},
        {"inactive", {0.62f, 0.62f, 0.68f}},
        {"vanilla brown shadow", {1, 0.95f, 0.82f}},
        {"red brown shadow", {1, 0.42f, 0.36f}},
    };
    // Built on the first call and kept until the program ends. Callers get the same Material
    // objects, so changing a color on one changes it for everybody who uses that look.
    static const auto materials = [] {
        Map<Text, std::shared_ptr<Material>> byName;
        for (const auto& [look, color] : kLooks) {
            auto material = std::make_shared<Material>();
            material->name = std::string(kFont) + std::string(look);
            material->colors["_Color"] = color;
            byName[material->name] = material;
        }
        return byName;
    }();
    auto material = materials.Get(fontName);
    if (!material) LogError("Font {} doesn't cache yet!", fontName);
    return material;
}

// The picture is looked up first, so that no "Emote" effect is taken from SpriteResource for an
// unknown name and then left without an owner to return it.
Ref<SceneObject> SpriteNames::GetEmote(std::string_view emoteName) {
    const PictureRef picture = SpriteResource::GetSprite(emoteName);
    const Ref<SceneObject> emote = picture ? SpriteResource::GetEffect("Emote") : nullptr;
    if (!emote) return nullptr;
    emote->name = emoteName;
    emote->GetInChildren<Image>(true)->SetPicture(picture);
    return emote;
}

}  // namespace talvenor
