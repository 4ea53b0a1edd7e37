#include "shop/merchant/VipBar.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(VipBar,
         MEMBERS(AcquireContainer, NotifyVip, VipProgress, TextVipProgress, TextVipLevel,
                 TextRequireToNextLv), Operation<&Self::OnVipClick>());

void VipBar::RenderVIPInfo(const ClientDataPlayer& me) {
    const auto& table = *GameConfigManager::ConfigVip;
    const int level = me.Statistic.VipLevel;
    const auto *now = table.GetConfigRecordByLevel(level), *next = table.GetConfigRecordByLevel(level + 1);
    TextVipLevel->SetText(std::to_string(level));
    AcquireContainer->SetActive(next);
    NotifyVip->SetActive(me.Statistic.HasClaimableVipReward());
    if (!next) {
        VipProgress->SetValue(1);
        return TextVipProgress->SetText(Translate("UI_MAX"));
    }
    const int gained = std::max(0, me.Statistic.VipExp - (now ? now->cumXP : 0));
    VipProgress->SetValue(static_cast<float>(gained) / static_cast<float>(std::max(1, next->deltaXP)));
    TextVipProgress->SetText(Format("{0}/{1}", gained, next->deltaXP));
    TextRequireToNextLv->SetText(
        Format(Translate("UI_ACQUIRE_X_TO_VIP_Y"), next->deltaXP - gained, level + 1));
}

void VipBar::OnVipClick() { OpenDialog(UIDialogName::PopupVipInfo); }

}  // namespace talvenor
