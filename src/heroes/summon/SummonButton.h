#pragma once

#include "engine/scene/Component.h"
#include "model/heroes/SummonTypes.h"

namespace talvenor {

class Label;

/// A button that summons one hero or ten, with its price. Most summons for gems use common scrolls instead if
/// there are enough.
class SummonButton : public Component {
public:
    SummonHeroType summonType{};
    Ref<Label> txtSummon;
    Ref<SceneObject> noti;  // shown when the player can summon without gems

    /// Returns the summon that a tap pays for: `summonType`, or the same with scrolls.
    SummonHeroType Kind() const;
    void Refresh();
    void OnClicked();
};

}  // namespace talvenor
