#pragma once

#include "assets/SpriteResource.h"

namespace talvenor {

struct ConfigSignatureEnhanceRecord;

/// Finds more pictures, in the same way as SpriteResource.
namespace SpriteNames {

PictureRef GetArtifactSprite(std::string_view catalogId);
PictureRef GetSignatureMaterialSprite(const ConfigSignatureEnhanceRecord& level, ERace race);
PictureRef GetHeroFrame(std::string_view catalogId);
PictureRef GetRarityInfoSprite(std::string_view rarity);
PictureRef GetIconCardRare(std::string_view rarity);
PictureRef GetBannerBySkinId(int skinId);
PictureRef GetQuestPointSprite();

/// Returns the look of a text by the name of its font, or null for an unknown font.
std::shared_ptr<Material> GetFontMat(std::string_view fontName);
/// Returns an emote that is still hidden, or null if there is none of this name. SpriteResource::ReturnEffect
/// takes it back.
Ref<SceneObject> GetEmote(std::string_view emoteName);

}  // namespace SpriteNames
}  // namespace talvenor
