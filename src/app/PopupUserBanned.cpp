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
         Operation<&Self::OnClickedOk>().Button(),
         Member<&Self::btnLink, &Self::OnClickedLink>().Caption("UI_CONTACT_SUPPORT"));

void PopupUserBanned::Shown() {
    txtReason->SetText(param_.reason);
    btnLink->Owner().SetActive(useMockupData || !QEVGameConst::linkSupport().empty());
    OnFrame();
}

void PopupUserBanned::OnFrame() {
    const std::string left =
        Utils::GetStringTimeByTimeSpan(UtcTime::Now(), std::string_view(param_.timeBannedUntil), true);
    txtTimeBannedUntil->SetText(left.empty() ? Translate("UI_RESTART_APP")
                                             : Translate("UI_BANNED_FOR") + " " + left);
}

void PopupUserBanned::OnClickedOk() { Loop::Quit(); }
void PopupUserBanned::OnClickedLink() { Window::OpenWebPage(QEVGameConst::linkSupport()); }

}  // namespace talvenor
