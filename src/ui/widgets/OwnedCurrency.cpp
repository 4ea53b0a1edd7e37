#include "ui/widgets/OwnedCurrency.h"

#include <algorithm>
#include <cstdlib>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "model/rules/GameUtils.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(OwnedCurrency, MEMBERS(code));

static constexpr std::string_view kFame = "CurrentFamePoint";

int OwnedCurrency::AmountOf(const Text& code) {
    if (code == kFame) return Me().Statistic.CurrentFamePoint;
    return GameUtils::IsItemCurrency(code) ? Me().Currency.Of(code) : Me().Inventory.CountOf(code);
}

PictureRef OwnedCurrency::IconOf(const Text& code) {
    if (code == kFame) return SpriteResource::GetSprite("icon_fame_point");
    if (code == "FP") return SpriteResource::GetSprite("icon_friend_point");  // not the icon of fame points
    if (code == "PRESTIGE") return SpriteResource::GetSprite("img_prestige");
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
    const int64_t left = int64_t{AmountOf(code)} - shown_;
    if (left == 0) return;
    const int64_t step = std::max<int64_t>(1, std::abs(left) / 6);
    Show(static_cast<int>(shown_ + (left > 0 ? step : -step)));
}

void OwnedCurrency::Show(int amount) {
    shown_ = amount;
    if (auto* label = Owner().Get<Label>()) label->SetText(GameUtils::MinimizeValue(amount));
}

}  // namespace talvenor
