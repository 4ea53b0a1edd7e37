#include "social/clan/ClanBadge.h"

#include "assets/SpriteResource.h"
#include "config/ConfigClan.h"
#include "config/GameConfigManager.h"
#include "engine/ui/Image.h"
#include "social/clan/SharedClanInfo.h"

namespace talvenor {

void ClanBadge::Show(Image& image, int badgeId) {
    if (const auto* badge = GameConfigManager::configClanBadge->GetConfigById(badgeId))
        image.SetPicture(SpriteResource::GetSprite(badge->icon));
}

std::string ClanBadge::Members(const SharedClanInfo& clan) {
    const auto* level = GameConfigManager::configClan->GetConfigByLevel(clan.level);
    return std::to_string(clan.CountMember) + (level ? "/" + std::to_string(level->maxMember) : "");
}

}  // namespace talvenor
