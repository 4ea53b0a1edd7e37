#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Component.h"
#include "heroes/HeroSignals.h"

namespace talvenor {

/// In the design of a dialog that may lie over a hero's figure: nobody sees that one meanwhile.
class CoversHeroModel : public Component {
public:
    void OnEnabled() override { Messages::Send(MessageType::OnShowHideHeroModel, false); }
    void OnDisabled() override { Messages::Send(MessageType::OnShowHideHeroModel, true); }
};

DESCRIBE(CoversHeroModel);

}  // namespace talvenor
