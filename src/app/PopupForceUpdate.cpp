#include "app/PopupForceUpdate.h"

#include "app/ZKAndroidUpdate.h"
#include "engine/Window.h"
#include "engine/describe/Describe.h"
#include "engine/io/Settings.h"

namespace talvenor {

DESCRIBE(PopupForceUpdate, Extends<UIDialog>(), MEMBERS(txtTitle, txtDes),
         Member<&Self::btnVisitStore, &Self::OnButtonVisitStoreClick>().Caption("UI_GET_IT"));

void PopupForceUpdate::Shown() {
    const bool isThere = ZKAndroidUpdate::IsShowUpdate() || !Settings::Get("linkStore").empty();
    btnVisitStore->Owner().SetActive(useMockupData || isThere);
}

void PopupForceUpdate::OnButtonVisitStoreClick() {
    if (!ZKAndroidUpdate::IsShowUpdate()) return Window::OpenWebPage(Settings::Get("linkStore"));
    ZKAndroidUpdate::ChangeUpdateTypeImmediate();
    ZKAndroidUpdate::StartUpdate();
}

}  // namespace talvenor
