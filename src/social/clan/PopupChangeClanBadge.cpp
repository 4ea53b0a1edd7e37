#include "social/clan/PopupChangeClanBadge.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "model/social/MasterClan.h"
#include "social/SocialSignals.h"
#include "social/clan/ClanBadge.h"
#include "social/clan/ClientClanManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UIClanBadgeComp, MEMBERS(imgBadge, imgLock, imgSelected), Operation<&Self::OnClicked>());
DESCRIBE(PopupChangeClanBadge, Extends<UIDialog>(), MEMBERS(imgBadge),
         Member<&Self::gridOfBadges>().Rows<UIClanBadgeComp>(),
         Operation<&Self::OnButtonChangeClick>().Button().Caption("UI_CHOOSE"));

void UIClanBadgeComp::Setup(PopupChangeClanBadge& parent, const ConfigClanBadgeRecord& badge,
                            const ConfigClanRecord& level, int chosen) {
    parent_ = &parent;
    id_ = badge.id;
    ClanBadge::Show(*imgBadge, id_);
    const bool isLocked = id_ >= level.badgeUnlocked, isSelected = id_ == chosen;
    imgLock->SetActive(isLocked);
    imgSelected->SetActive(isSelected);
    const float light = isLocked || isSelected ? 0.4f : 1;
    imgBadge->SetColor({light, light, light, 1});
}

void UIClanBadgeComp::OnClicked() {
    constexpr int kPerLevel = 4;
    if (imgSelected->IsActive()) return;
    if (!imgLock->IsActive()) return parent_->OnChooseNewBadge(id_);
    UIManager::Instance().AddFloatingText(Translate("UI_CLAN_BADGE_UNLOCK_AT_LEVEL", id_ / kPerLevel + 1));
}

void PopupChangeClanBadge::Shown() { OnChooseNewBadge(param_); }

void PopupChangeClanBadge::OnChooseNewBadge(int badge) {
    param_ = badge;
    ClanBadge::Show(*imgBadge, badge);
    const auto& clan = ClientClanManager::myClan;
    const auto* level = GameConfigManager::configClan->GetConfigByLevel(clan ? clan->sharedInfo->level : 1);
    const auto badges = GameConfigManager::configClanBadge->Records();
    Rows(gridOfBadges, badges.size(),
         [&](int i, UIClanBadgeComp& cell) { cell.Setup(*this, *badges[i], *level, badge); });
}

void PopupChangeClanBadge::OnButtonChangeClick() {
    Messages::Send(MessageType::OnChangeBadge, param_);
    CloseDialog();
}

}  // namespace talvenor
