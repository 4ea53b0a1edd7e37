#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"

namespace talvenor {

class IdleHeroBehaviour;

/// Adds a figure of one of the tutorial's heroes to the heroes behind the menu. Steps find the figure by the
/// name of this object. It stands still until the first battle is over. Once the player owns this hero, the
/// figure represents it.
class TutorialHeroBehaviour : public Component {
public:
    int heroId = 1;
    int idxFormation = 0;

    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    void OnResetGame();
    void FindOwnHero();

    Ref<IdleHeroBehaviour> figure_;
    Delay searchTimer_;
};

}  // namespace talvenor
