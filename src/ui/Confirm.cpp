#include "ui/Confirm.h"

#include "data/Me.h"
#include "engine/text/Translate.h"
#include "model/shop/CurrencyType.h"
#include "ui/UIManager.h"

namespace talvenor {

static MessageBox::Callback AfterYes(const Ref<Object>& asking, std::function<void()> yes) {
    return [asking, yes = std::move(yes)](MessageBox::DialogResult answer) {
        if (asking && answer == MessageBox::DialogResult::Yes) yes();
    };
}

void Confirm(std::string_view question, const Ref<Object>& asking, std::function<void()> yes,
             std::string_view caption, MessageBox::Buttons buttons) {
    UIManager::Instance().ShowConfirmMessage(Translate(question), Translate(caption),
                                             AfterYes(asking, std::move(yes)), buttons);
}

void ConfirmPrice(std::string_view question, int gems, const Ref<Object>& asking, std::function<void()> yes) {
    UIManager::Instance().ShowNoticeCurrency(Translate(question), CurrencyType::GEM, gems, Me().Currency.Gem,
                                             AfterYes(asking, std::move(yes)));
}

}  // namespace talvenor
