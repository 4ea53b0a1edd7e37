#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"

namespace talvenor {

class Toggle;
class ToggleGroup;

/// The tabs within a tab. They begin with the first one whenever they appear; a tap on the main tab that is
/// chosen already leads to the next. Those that are locked or hidden are left out.
class ChangeSubtabComp : public Component {
public:
    List<Ref<SceneObject>> subTabs = kEmpty;  // with a toggle each, or a button
    Ref<ToggleGroup> tglGroup;
    int currentIdx = 0;
    bool flagResetIndex = true;  // cleared: the current one stays the next time they appear

    void InvokeChangeTaber(int i);

    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnSameTabClicked();
    int FirstOpenFrom(int i) const;
    std::vector<Ref<Toggle>> togs_;
};

}  // namespace talvenor
