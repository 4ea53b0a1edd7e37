#include "app/ZKAndroidUpdate.h"

#include "engine/core/Log.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "platform/AppUpdate.h"
#include "ui/UIManager.h"

namespace talvenor {

void ZKAndroidUpdate::OnCreated() {
    AppUpdate& store = *AppUpdate::Instance();
    store.OnUpdateAvailable.Add<&ZKAndroidUpdate::OnUpdateAvailable>(this);
    store.OnUpdateDownloaded.Add<&ZKAndroidUpdate::OnUpdateDownloaded>(this);
}
void ZKAndroidUpdate::ChangeUpdateTypeImmediate() {
    AppUpdate::Instance()->type = AppUpdate::UpdateType::IMMEDIATE;
}
void ZKAndroidUpdate::StartUpdate() {
    hasStartUpdate = true;
    AppUpdate::Instance()->StartUpdate();
}

void ZKAndroidUpdate::OnUpdateAvailable() {
    LogInfo("The store has an update");
    hasUpdateAvailable = true;
}

void ZKAndroidUpdate::OnUpdateDownloaded() {
    constexpr float kCourtesy = 2;  // seconds
    if (AppUpdate::Instance()->type == AppUpdate::UpdateType::IMMEDIATE)
        return AppUpdate::Instance()->CompleteUpdate();
    AfterUnscaled(kCourtesy, [] {
        UIManager::Instance().ShowConfirmMessage(
            Translate("UI_INSTALL_GAME_TITLE"), Translate("UI_INSTALL_GAME_DESC"),
            [](MessageBox::DialogResult answer) {
                if (answer == MessageBox::DialogResult::Yes) AppUpdate::Instance()->CompleteUpdate();
            },
            MessageBox::YesNo);
    });
}

}  // namespace talvenor
