#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class CountTimerComp;

/// Shows how long the treasures of the event still drop in the dungeon.
class UIDungeonTreasureHunterInfo : public Component {
public:
    Ref<CountTimerComp> txtEndsIn;

    void OnEnabled() override;
};

}  // namespace talvenor
