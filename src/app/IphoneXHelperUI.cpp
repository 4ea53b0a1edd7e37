#include "app/IphoneXHelperUI.h"

#include "app/AppSignals.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Box.h"
#include "platform/DisplaySettings.h"

namespace talvenor {

DESCRIBE(IphoneXHelperUI, MEMBERS(offsetTop));

void IphoneXHelperUI::OnCreated() {
    const Ref<SceneObject> around = Owner().Parent();
    if (around && around->GetInParents<IphoneXHelperUI>()) return;  // its parent moves this object, too
    Messages::Listen<&IphoneXHelperUI::Apply>(MessageType::OnSetNotchSetting, this);
    if (DisplaySettings::KeepsClearOfNotch()) Apply(true);
}

void IphoneXHelperUI::Apply(bool hasNotch) const {
    Box& box = *Owner().Get<Box>();
    box.SetOffsetMax({box.OffsetMax().x, hasNotch ? -offsetTop : 0});
}

}  // namespace talvenor
