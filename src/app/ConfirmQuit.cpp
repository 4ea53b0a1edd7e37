#include "app/ConfirmQuit.h"

#include "engine/Loop.h"
#include "engine/text/Translate.h"
#include "ui/UIManager.h"

namespace talvenor {

void ConfirmQuit() {
    UIManager::Instance().ShowMessage(
        Translate("UI_EXIT_CONFIRM"), Translate("UI_WARNING"), MessageBox::YesNo,
        [](MessageBox::DialogResult answer) {
            if (answer == MessageBox::DialogResult::Yes) Loop::Quit();
        },
        false);
}

}  // namespace talvenor
