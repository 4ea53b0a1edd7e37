#include "app/PopupForceUpdate.h"

#include "app/ZKAndroidUpdate.h"
#include "engine/Window.h"
#include "engine/describe/Describe.h"
#include "engine/io/Settings.h"

namespace talvenor {

DESCRIBE(PopupForceUpdate, Member<&Self::txtTitle>(), Member<&Self::txtDes>(),
         Operation<&Self::OnButtonVisitStoreClick>().Button());

void PopupForceUpdate::OnButtonVisitStoreClick() {
    if (!ZKAndroidUpdate::IsShowUpdate()) return Window::ShowPage(Settings::Get("linkStore"));
    ZKAndroidUpdate::ChangeUpdateTypeImmediate();
    ZKAndroidUpdate::StartUpdate();
}

}  // namespace talvenor
