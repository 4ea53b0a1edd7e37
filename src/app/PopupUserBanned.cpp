#include "app/PopupUserBanned.h"

#include "engine/Loop.h"
#include "engine/Window.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "foundation/Utils.h"
#include "ui/UIDialogManager.h"

namespace talvenor {

DESCRIBE(PopupUserBanned, Extends<UIDialog>(), MEMBERS(txtReason, txtTimeBannedUntil),
         Operation<&Self::OnClickedOk>().Button(), Operation<&Self::OnClickedLink>().Button());

void PopupUserBanned::Shown() {
    const auto* param = std::any_cast<PopupUserBannedParam>(&Parameter);
    txtReason->SetText(param ? param->reason : Text());
    OnFrame();
}

void PopupUserBanned::OnFrame() {
    const auto* param = std::any_cast<PopupUserBannedParam>(&Parameter);
    const DateTime until = param ? UtcTime::Read(param->timeBannedUntil) : DateTime();
    const int64_t left = UtcTime::ConvertToUnixTimestamp(until) - UtcTime::CurrentSeconds();
    txtTimeBannedUntil->SetText(left > 0
                                    ? Translate("UI_BANNED_FOR") + " " +
                                          Utils::GetStringTimeByTotalSeconds(static_cast<int>(left), true)
                                    : Translate("UI_RESTART_APP"));
}

void PopupUserBanned::OnClickedOk() { Loop::Quit(); }
void PopupUserBanned::OnClickedLink() { Window::ShowPage(QEVGameConst::linkSupport()); }

}  // namespace talvenor
