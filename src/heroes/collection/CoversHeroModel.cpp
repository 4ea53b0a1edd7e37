#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/time/After.h"
#include "heroes/HeroSignals.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// In the design of a page that may lie over a hero's figure: nobody sees that one meanwhile. A card needs it
/// not, since what lies around it is still seen.
class CoversHeroModel : public Component {
public:
    void OnEnabled() override {
        AfterUnscaled(Owner().Get<UIDialog>()->showTime, Visit(), [this] { Cover(true); });
    }
    void OnDisabled() override { Cover(false); }

private:
    void Cover(bool covers) {
        if (std::exchange(covers_, covers) != covers)
            Messages::Send(MessageType::OnShowHideHeroModel, !covers);
    }

    bool covers_ = false;
};

DESCRIBE(CoversHeroModel);

}  // namespace talvenor
