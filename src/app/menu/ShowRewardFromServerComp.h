#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Shows new rewards and offers, one after the other. It waits until the player is in the menu and no dialog
/// is in the way. This component outlives scenes.
class ShowRewardFromServerComp : public Component {
public:
    void UpdatePopupQueue();

    void OnCreated() override;

private:
    bool IsFree() const;
    void ShowNext() const;
};

}  // namespace talvenor
