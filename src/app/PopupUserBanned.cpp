#include "app/PopupUserBanned.h"

#include "engine/Loop.h"
#include "engine/Window.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "foundation/Utils.h"

namespace talvenor {

DESCRIBE(PopupUserBanned, Extends<UIDialog>(), MEMBERS(txtReason, txtTimeBannedUntil),
         Operation<&Self::OnClickedOk>().Button(), Operation<&Self::OnClickedLink>().Button());

void PopupUserBanned::Shown() {
    txtReason->SetText(param_.reason);
    OnFrame();
}

void PopupUserBanned::OnFrame() {
    const int64_t until = UtcTime::ConvertToUnixTimestamp(UtcTime::Read(param_.timeBannedUntil)),
                  left = until - UtcTime::CurrentSeconds();
    txtTimeBannedUntil->SetText(left > 0
                                    ? Translate("UI_BANNED_FOR") + " " +
                                          Utils::GetStringTimeByTotalSeconds(static_cast<int>(left), true)
                                    : Translate("UI_RESTART_APP"));
}

void PopupUserBanned::OnClickedOk() { Loop::Quit(); }
void PopupUserBanned::OnClickedLink() { Window::ShowPage(QEVGameConst::linkSupport()); }

}  // namespace talvenor
