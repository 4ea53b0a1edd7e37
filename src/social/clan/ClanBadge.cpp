#include "social/clan/ClanBadge.h"

#include "assets/SpriteResource.h"
#include "engine/ui/Image.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

void ClanBadge::Show(Image& image, int badgeId) {
    if (const auto* badge = GameConfigManager::configClanBadge->GetConfigById(badgeId))
        image.SetPicture(SpriteResource::GetSprite(badge->icon));
}

}  // namespace talvenor
