#include "social/clan/ClanBadge.h"

#include "assets/SpriteResource.h"
#include "config/ConfigClan.h"
#include "config/GameConfigManager.h"
#include "engine/ui/Image.h"

namespace talvenor {

void ClanBadge::Show(Image& image, int badgeId) {
    if (const auto* badge = GameConfigManager::configClanBadge->GetConfigById(badgeId))
        image.SetPicture(SpriteResource::GetSprite(badge->icon));
}

}  // namespace talvenor
