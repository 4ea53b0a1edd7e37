#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"

namespace talvenor {

class IdleHeroBehaviour;

/// Puts a hero of the tutorial among those behind the menu, under the name of this object. It stands still
/// until the first battle is over. Once the player owns such a hero, the figure stands for it.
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
    Delay looking_;
};

}  // namespace talvenor
