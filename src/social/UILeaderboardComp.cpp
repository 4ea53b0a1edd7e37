#include "social/UILeaderboardComp.h"

#include <cstdlib>

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Theme.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "model/items/ItemRewardType.h"
#include "model/pvp/LeaderboardInfo.h"
#include "model/social/ClanWar.h"
#include "social/League.h"
#include "social/profile/PopupProfile.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor {

DESCRIBE(UILeaderboardComp, Extends<PlayerRow>(),
         MEMBERS(img_rank, pnlBest, txt_idx, txt_progress, pnl_league, txt_league, txt_Custom),
         Operation<&Self::OnAvatarClick>());

static PictureRef IconOf(LeaderboardType type) {
    if (type == LeaderboardType::WORLD_BOSS)
        return SpriteResource::GetItemReward(ItemRewardType::ITEM_CROWN, {}, true);
    const LeaderboardInfo* info = LeaderboardInfo::Of(type);
    return SpriteResource::GetSprite(info ? info->icon : "icon_tower");
}

void UILeaderboardComp::ShowPosition(std::string_view position) {
    constexpr const char* kMedals[] = {"medal_gold", "medal_silver", "medal_bronze"};
    constexpr float kFaces[] = {168, 248, 212, 188};  // of most players, and of the first three
    const int place = std::atoi(std::string(position).c_str());
    const bool hasMedal = place >= 1 && place <= 3;
    if (img_rank) {
        img_rank->Owner().SetActive(hasMedal);
        if (hasMedal) img_rank->SetPicture(kMedals[place - 1]);
    }
    if (pnlBest) {
        pnlBest->SetActive(hasMedal);
        if (hasMedal) pnlBest->Get<Image>()->tint = Theme::ColorOf("medal" + std::to_string(place));
        const Vector2 face(kFaces[hasMedal ? place : 0]);
        Avatar->Owner().Get<LayoutElement>()->SetLeast(face);
        Avatar->Owner().Get<LayoutElement>()->SetPreferred(face);
    }
    if (txt_idx) txt_idx->SetText(position);
}

void UILeaderboardComp::ShowEntry(const Entry& entry, LeaderboardType type) {
    type_ = type;
    Show(entry.player);
    Avatar->OnClick = [this] { OnAvatarClick(); };
    ShowPosition(entry.position);
    const bool isTournament = type == LeaderboardType::TOURNAMENT;
    if (txt_progress) {
        txt_progress->Owner().SetActive(!isTournament && !entry.progress.empty());
        txt_progress->SetIcon(IconOf(type));
        txt_progress->SetText(entry.progress);
    }
    if (pnl_league) pnl_league->Owner().SetActive(isTournament);
    if (txt_league) txt_league->Owner().SetActive(isTournament);
    if (isTournament) League::Show(std::atoi(entry.progress.c_str()), txt_league, pnl_league);
    if (!txt_Custom) return;
    txt_Custom->Owner().SetActive(!entry.custom.empty());
    txt_Custom->SetText(entry.custom);
}

void UILeaderboardComp::LoadData(const Entry& entry, LeaderboardType type) { ShowEntry(entry, type); }

void UILeaderboardComp::LoadDataHOF(const Entry& entry, LeaderboardType type) {
    Entry shown = entry;
    shown.player.power.reset();
    ShowEntry(shown, type);
}

void UILeaderboardComp::LoadDataClanWar(const ClanLeaderboard& clan, std::string_view position) {
    ShowEntry({.player = {.name = clan.name, .level = clan.level},
               .position = "",
               .progress = std::to_string(clan.conquestPoint)},
              LeaderboardType::CAMPAIGN);
    if (!position.empty()) ShowPosition(position);
    Avatar->OnClick = [] {};
    if (const auto* badge = GameConfigManager::configClanBadge->GetConfigById(clan.badge))
        Avatar->ImageAvatar->SetPicture(badge->icon);
    txt_progress->SetIcon(SpriteResource::GetSprite("icon_clan_war"));
}

void UILeaderboardComp::OnAvatarClick() {
    using Tab = PopupProfile::Tab;
    std::vector<Tab> tabs{Tab::Info};
    if (type_ == LeaderboardType::ARENA) tabs.push_back(Tab::Formation_Arena);
    if (type_ == LeaderboardType::TOURNAMENT) tabs.push_back(Tab::Formation_Tournament);
    PopupProfile::ShowOf(Shown(), Visit(), tabs, tabs.back());
}

}  // namespace talvenor
