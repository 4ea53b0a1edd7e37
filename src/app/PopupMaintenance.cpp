#include "app/PopupMaintenance.h"

#include <utility>

#include "engine/Window.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "foundation/Utils.h"
#include "net/ReturnToLogin.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

DESCRIBE(PopupMaintenance, Extends<UIDialog>(), MEMBERS(TextRemainTime),
         Operation<&Self::OnButtonVisitPageClick>().Button(),
         Operation<&Self::OnButtonRefreshClick>().Button());

void PopupMaintenance::OnFrame() {
    const std::string left = Utils::GetStringTimeByTimeSpan(
        UtcTime::Now(), ServerAPINetwork::Instance().FinishedMaintenanceAt(), true);
    TextRemainTime->SetText(
        Translate("UI_TIME_REMAIN_X", left.empty() ? Translate("UI_UNPREDICTABLE") : left));
    if (std::exchange(isCounting_, !left.empty()) && left.empty()) OnButtonRefreshClick();
}

void PopupMaintenance::OnButtonVisitPageClick() { Window::OpenWebPage(QEVGameConst::linkFacebook()); }

void PopupMaintenance::OnButtonRefreshClick() {
    GameServerSuggestion::Instance().Clear();
    ReturnToLogin();
}

}  // namespace talvenor
