#include "engine/describe/Describe.h"
#include "ui/UIDialog.h"
#include "ui/widgets/UIAutoScroll.h"

namespace talvenor {

/// Lists the people who have made the game.
class UICredits : public UIDialog {
public:
    Ref<UIAutoScroll> AutoScroll_;

    void Shown() override {
        if (AutoScroll_) AutoScroll_->Show();
    }
};

DESCRIBE(UICredits, Extends<UIDialog>(), Member<&Self::AutoScroll_>("_AutoScroll"));

}  // namespace talvenor
