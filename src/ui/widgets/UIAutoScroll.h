#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class ScrollView;

/// Scrolls by itself, down and up in turn, and hides after `TimesScrollSq` passes.
class UIAutoScroll : public Component {
public:
    Ref<ScrollView> scrollRect;  // the one on its own object when the designer names none
    float duration = 10;         // seconds of a pass
    int TimesScrollSq = 1;

    /// Appears, and scrolls from the top.
    void Show();

    void OnCreated() override;
    void OnFrame() override;

private:
    float passes_ = 0;
};

}  // namespace talvenor
