#include "ui/Confirm.h"

#include "data/Me.h"
#include "engine/text/Translate.h"
#include "foundation/UtcTime.h"
#include "model/shop/CurrencyInfo.h"
#include "ui/UIManager.h"

namespace talvenor {

static MessageBox::Callback AfterYes(const Ref<Object>& asking, std::function<void()> yes) {
    return [asking, yes = std::move(yes)](MessageBox::DialogResult answer) {
        const bool isAgreed =
            answer == MessageBox::DialogResult::Yes || answer == MessageBox::DialogResult::Ok;
        if (asking && isAgreed) yes();
    };
}

void Confirm(std::string_view question, const Ref<Object>& asking, std::function<void()> yes,
             std::string_view caption, MessageBox::Buttons buttons) {
    const bool hasOneButton = buttons == MessageBox::OK || buttons == MessageBox::BuyMoreGem;
    UIManager::Instance().ShowMessage(Translate(question), Translate(caption), buttons,
                                      AfterYes(asking, std::move(yes)), hasOneButton);
}

void ConfirmPrice(std::string_view question, std::string_view code, int price, const Ref<Object>& asking,
                  std::function<void()> yes) {
    const auto payToday = [yes = std::move(yes), today = UtcTime::ToDay()] {
        if (UtcTime::ToDay() != today) return ShowFloatingText("UI_REQUEST_OUTDATED");
        yes();
    };
    UIManager::Instance().ShowNoticeCurrency(Translate(question), CurrencyInfo::Of(code).type, price,
                                             Me().Currency.Of(code), AfterYes(asking, payToday));
}

}  // namespace talvenor
