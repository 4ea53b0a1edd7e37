#include "ui/widgets/CostLabel.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/OwnedCurrency.h"

namespace talvenor {

DESCRIBE(CostLabel);

void CostLabel::Show(Label& label, std::string_view code, int price) {
    auto& cost = label.Owner().GetOrAdd<CostLabel>();
    cost.code_ = code;
    cost.price_ = price;
    cost.ShowAmounts();
}

void CostLabel::OnFrame() {
    if (OwnedCurrency::AmountOf(code_) != owned_) ShowAmounts();
}

void CostLabel::ShowAmounts() {
    owned_ = OwnedCurrency::AmountOf(code_);
    Owner().Get<Label>()->SetText(GameUtils::MakeOweAndRequireText(owned_, price_));
}

}  // namespace talvenor
