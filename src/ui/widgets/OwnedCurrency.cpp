#include "ui/widgets/OwnedCurrency.h"

#include <algorithm>
#include <cstdlib>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "model/rules/GameUtils.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIDialogManager.h"
#include "ui/UIDialogName.h"
#include "ui/widgets/CollectParticleController.h"

namespace talvenor {

DESCRIBE(OwnedCurrency, MEMBERS(code));

static constexpr std::string_view kFame = "CurrentFamePoint";

int OwnedCurrency::AmountOf(const Text& code) {
    if (code == kFame) return Me().Statistic.CurrentFamePoint;
    return GameUtils::IsItemCurrency(code) ? Me().Currency.Of(code) : Me().Inventory.CountOf(code);
}

PictureRef OwnedCurrency::IconOf(const Text& code) {
    constexpr std::pair<std::string_view, std::string_view> kIcons[] = {
        {kFame, "icon_fame_point"},
        {"AccumulatedFamePoint", "icon_fame_point"},
        {"FP", "icon_friend_point"},  // not the icon of fame points
        {"PRESTIGE", "img_prestige"},
        {"exp", "icon_exp_new"},
        {"vipExp", "icon_vip_point"},
        {"DAILY_AP", "img_quest_point"},
        {"WEEKLY_AP", "img_quest_point"},
        {"HEROIC_POINT", "img_icon_heroic"},
        {"CRUSADE_POINT", "img_icon_crusade_point"},
        {"GLORIUS_POINT", "img_icon_glorius_point"},
    };
    for (const auto& [id, icon] : kIcons)
        if (id == code) return SpriteResource::GetSprite(icon);
    return GameUtils::IsItemCurrency(code)
               ? SpriteResource::GetIconCurrency(GameUtils::GetCurrencyType(code), true)
               : SpriteResource::GetSpriteByItemId(code);
}

void OwnedCurrency::OnEnabled() {
    if (code.empty()) return;
    if (auto* label = Owner().Get<Label>()) label->SetIcon(IconOf(code));
    Show(AmountOf(code));
}

void OwnedCurrency::OnFrame() {
    // Seconds in which a reward may open, and until its first coins arrive.
    constexpr float kOpens = 0.1f, kFlight = 0.5f;
    const int64_t left = int64_t{AmountOf(code)} - shown_;
    if (left == 0) return void(waits_ = kOpens);
    if (left > 0) {
        const UIDialogManager& dialogs = UIDialogManager::Instance();
        // Players see this counter behind the idle chest, so it goes on if they open the chest again.
        const bool isCounting = waits_ <= 0 || CollectParticleController::IsFlying();
        if (dialogs.IsDialogActivating(UIDialogName::PopupReward) ||
            (!isCounting && dialogs.IsDialogActivating(UIDialogName::PopupCollectIdleReward)))
            waits_ = kFlight;
        if (waits_ > 0) return void(waits_ -= Clock::UnscaledFrameTime());
    }
    const int64_t step = std::max<int64_t>(1, std::abs(left) / 6);
    Show(static_cast<int>(shown_ + (left > 0 ? step : -step)));
}

void OwnedCurrency::Show(int amount) {
    shown_ = amount;
    if (auto* label = Owner().Get<Label>()) label->SetText(GameUtils::MinimizeValue(amount));
}

}  // namespace talvenor
