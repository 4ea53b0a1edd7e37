#include "app/PopupMaintenance.h"

#include "engine/Window.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "net/ReturnToLogin.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

DESCRIBE(PopupMaintenance, Extends<UIDialog>(), MEMBERS(TextRemainTime),
         Member<&Self::btnVisitPage, &Self::OnButtonVisitPageClick>().Caption("UI_NEWS"),
         Operation<&Self::OnButtonRefreshClick>().Button());

void PopupMaintenance::Shown() {
    btnVisitPage->Owner().SetActive(useMockupData || !QEVGameConst::linkFacebook().empty());
    const DateTime end = ServerAPINetwork::Instance().FinishedMaintenanceAt();
    if (UtcTime::Now() < end)
        TextRemainTime->Init(
            {}, end, [this] { OnButtonRefreshClick(); }, "UI_TIME_REMAIN_X");
    else
        TextRemainTime->Say(Translate("UI_TIME_REMAIN_X", Translate("UI_UNPREDICTABLE")));
}

void PopupMaintenance::OnButtonVisitPageClick() { Window::OpenWebPage(QEVGameConst::linkFacebook()); }

void PopupMaintenance::OnButtonRefreshClick() {
    GameServerSuggestion::Instance().Clear();
    ReturnToLogin();
}

}  // namespace talvenor
