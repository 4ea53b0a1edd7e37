#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class ScrollView;

/// Scrolls by itself, down and up again, and is gone after so many passes.
class UIAutoScroll : public Component {
public:
    Ref<ScrollView> scrollRect;  // the one on its own object when the designer names none
    float duration = 10;         // seconds of a pass
    int TimesScrollSq = 1;

    /// From the top.
    void Show();

    void OnCreated() override;
    void OnFrame() override;

private:
    float passes_ = 0;
};

}  // namespace talvenor
