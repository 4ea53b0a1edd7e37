#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class CountTimerComp;

/// How long old treasures still turn up in the dungeon.
class UIDungeonTreasureHunterInfo : public Component {
public:
    Ref<CountTimerComp> txtEndsIn;

    void OnEnabled() override;
};

}  // namespace talvenor
