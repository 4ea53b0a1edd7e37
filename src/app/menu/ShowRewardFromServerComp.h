#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Shows what the server sends by itself, rewards of a new level and offers, one after the other, when the
/// player is in the menu and nothing else is open. It outlives scenes.
class ShowRewardFromServerComp : public Component {
public:
    void UpdatePopupQueue();

    void OnCreated() override;

private:
    bool IsFree() const;
    void ShowNext() const;
};

}  // namespace talvenor
