#include "engine/describe/Describe.h"
#include "engine/scene/Component.h"
#include "ui/UIManager.h"

namespace talvenor {

/// The player's picture in the bar on top leads to their profile.
class TopInfoComp : public Component {
public:
    void OnProfileClick() { UIManager::Instance().ShowDialog(UIDialogName::PopupProfile); }
};

DESCRIBE(TopInfoComp, Operation<&Self::OnProfileClick>());

}  // namespace talvenor
