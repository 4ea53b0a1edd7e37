#include "app/PopupMaintenance.h"

#include "app/ReturnToLogin.h"
#include "engine/Window.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "foundation/Utils.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

DESCRIBE(PopupMaintenance, Extends<UIDialog>(), MEMBERS(TextRemainTime),
         Operation<&Self::OnButtonVisitPageClick>().Button(),
         Operation<&Self::OnButtonRefreshClick>().Button());

void PopupMaintenance::OnFrame() {
    const DateTime end = ServerAPINetwork::Instance().FinishedMaintenanceAt();
    const int64_t left = UtcTime::ConvertToUnixTimestamp(end) - UtcTime::CurrentSeconds();
    const bool wasCounting = isCounting_;
    isCounting_ = left > 0;
    TextRemainTime->SetText(Translate(
        "UI_TIME_REMAIN_X", isCounting_ ? Utils::GetStringTimeByTotalSeconds(static_cast<int>(left), true)
                                        : Translate("UI_UNPREDICTABLE")));
    if (wasCounting && !isCounting_) OnButtonRefreshClick();
}

void PopupMaintenance::OnButtonVisitPageClick() { Window::ShowPage(QEVGameConst::linkFacebook()); }

void PopupMaintenance::OnButtonRefreshClick() {
    GameServerSuggestion::Instance().Clear();
    ReturnToLogin();
}

}  // namespace talvenor
