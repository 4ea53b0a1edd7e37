#include "ui/widgets/PriceTag.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/OwnedCurrency.h"

namespace talvenor {

DESCRIBE(PriceTag);

void PriceTag::Show(Button& button, std::string_view code, int price, bool isShort) {
    auto& tag = button.Owner().GetOrAdd<PriceTag>();
    tag.code_ = code;
    tag.price_ = price;
    button.cost = price > 0 ? std::string(code) + " " + std::to_string(price) : "";
    if (auto* label = button.Owner().GetInChildren<Label>(true)) {
        label->SetIcon(price > 0 ? OwnedCurrency::IconOf(tag.code_) : nullptr);
        label->SetText(price <= 0 ? Translate("UI_FREE")
                       : isShort  ? GameUtils::MinimizePrice(price)
                                  : std::to_string(price));
    }
    tag.ShowState();
}

bool PriceTag::CanPay() const { return price_ <= 0 || OwnedCurrency::AmountOf(code_) >= price_; }

void PriceTag::OnFrame() {
    if (CanPay() != canPay_) ShowState();
}

void PriceTag::ShowState() {
    canPay_ = CanPay();
    if (auto* label = Owner().GetInChildren<Label>(true))
        label->SetColor(Theme::ColorOf(canPay_ ? "text" : "missing"));
    if (auto* panel = Owner().Get<Image>())
        panel->SetMaterial(canPay_ ? nullptr : SpriteResource::UIGrayScale_half);
}

}  // namespace talvenor
