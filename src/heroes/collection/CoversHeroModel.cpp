#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/time/After.h"
#include "heroes/HeroSignals.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// Hides a hero's model while a page covers it. Belongs in the template of each page that may cover one. A
/// card doesn't need it, because the screen around it is still seen.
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
