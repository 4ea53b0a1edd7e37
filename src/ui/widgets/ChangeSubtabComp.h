#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"

namespace talvenor {

class Toggle;
class ToggleGroup;

/// The tabs within a main tab. The first one is chosen when they appear, and another tap on the main tab
/// moves on to the next. Locked and hidden ones are skipped.
class ChangeSubtabComp : public Component {
public:
    List<Ref<SceneObject>> subTabs = kEmpty;  // with a toggle each, or a button
    Ref<ToggleGroup> tglGroup;
    int currentIdx = 0;
    bool flagResetIndex = true;  // false: the current tab stays the next time they appear

    void InvokeChangeTaber(int i);

    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnSameTabClicked();
    int FirstOpenFrom(int i) const;
    std::vector<Ref<Toggle>> togs_;
};

}  // namespace talvenor
