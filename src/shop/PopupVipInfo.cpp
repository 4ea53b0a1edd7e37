#include "shop/PopupVipInfo.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "shop/VipPerks.h"

namespace talvenor {

DESCRIBE(PopupVipInfo, Extends<UIDialog>(), MEMBERS(TextTitle, TextRequire, TextVipLevel, RewardView),
         Member<&Self::RowContainer>().Rows<PopupVipInfoRow>(),
         Member<&Self::ButtonPrev, &Self::OnPreNextButtonClick>(),
         Member<&Self::ButtonNext, &Self::OnNextButtonClick>(), MEMBERS(NotifyButtonPrev, NotifyButtonNext),
         Member<&Self::ClaimedReward, &Self::OnClaimButtonClick>().Caption("UI_CLAIM"));

int PopupVipInfo::MyLevel() { return Me().Statistic.VipLevel; }
bool PopupVipInfo::IsClaimed(int level) {
    return static_cast<unsigned>(Me().Statistic.VipReward) >> level % 32 & 1;
}

void PopupVipInfo::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    const int level = MyLevel();
    if (level >= 1 && level <= 30) {
        static constexpr int kSteps[] = {1, 15, 20, 25, 30};
        int step = 0;
        while (step < 3 && level >= kSteps[step + 1]) ++step;
        minVipLevelToShow_ = kSteps[step], maxVipLevelToShow_ = kSteps[step + 1];
    }
    for (int open = 1; open < maxVipLevelToShow_; ++open)
        if (CanClaimReward(open)) {
            if (minVipLevelToShow_ != 1) minVipLevelToShow_ = open;
            break;
        }
    Refresh(level);
}

void PopupVipInfo::Refresh(int level) {
    currentLevel_ = level = std::min(std::max(level, minVipLevelToShow_), maxVipLevelToShow_);
    const auto* record = GameConfigManager::ConfigVip->GetConfigRecordByLevel(level);
    RewardView->SetGiftPack(record ? record->GetGiftPack() : GiftPack());
    RewardView->SetupActiveItems(!IsClaimed(level));
    TextTitle->SetText(Format(Translate("UI_VIP_REWARD"), level));
    TextRequire->SetText(Format(Translate("UI_REQUIRE_VIP_LV_TO_COLLECT"), level));
    TextRequire->Owner().SetActive(MyLevel() < level);
    TextVipLevel->SetText(Format(Translate("UI_VIP_PERKS"), level));
    ShowArrow(ButtonNext, NotifyButtonNext, 1);
    ShowArrow(ButtonPrev, NotifyButtonPrev, -1);
    const auto perks = VipPerk::MakeRowData(level - 1, level);
    Rows(RowContainer, perks.size(), [&](int i, PopupVipInfoRow& row) { row.Render(perks[i]); });
    ClaimedReward->Owner().SetActive(CanClaimReward(level));
}

void PopupVipInfo::ShowArrow(const Ref<Button>& button, const Ref<SceneObject>& notice, int step) const {
    const auto exists = [](int level) {
        return level >= 1 && GameConfigManager::ConfigVip->GetConfigRecordByLevel(level);
    };
    const int next = currentLevel_ + step;
    const bool isThere = next >= minVipLevelToShow_ && next <= maxVipLevelToShow_ && exists(next);
    bool canClaim = false;
    for (int level = next; isThere && exists(level); level += step) canClaim |= CanClaimReward(level);
    button->Owner().SetActive(isThere);
    notice->SetActive(canClaim);
}

void PopupVipInfo::OnClaimButtonClick() {
    if (IsClaimed(currentLevel_)) return;
    SfxManager::Play2D("SFX_Menu_BtnCollect_Tap");
    claim_.Send(ClaimVipRewardRequest{.level = currentLevel_}, [this] { Refresh(currentLevel_); });
}

}  // namespace talvenor
