#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "battle/replay/ReplayType.h"
#include "engine/math/Vector.h"

namespace talvenor {

class AIController;

/// What a replay keeps of one unit: its recorder asks for the changes of every frame, and its player hands
/// them back.
class UnitReplay {
public:
    using Packets = std::vector<std::vector<uint8_t>>;

    explicit UnitReplay(AIController& unit) : unit_(unit) {}
    UnitReplay(const UnitReplay&) = delete;

    /// Appends a packet for everything that has changed since the last call; the first call tells all.
    void OnReplaySerialize(Packets& packets);
    /// Data that is no packet of its type is reported and changes nothing.
    void OnReplayDeserialize(ReplayType type, std::span<const uint8_t> packet);
    /// From here on the unit does only what the replay says.
    void OnPreparePlayback();

private:
    void SerializeBoss(Packets& packets);
    void PlayHp(float share, int damage);

    AIController& unit_;
    Vector3 lastPosition{0}, lastRotation{0}, lastScale{0};
    int lastHP = 0, lastMana = 0;
    bool replayDied = false;
    int lastClanBossTotalDamage = 0, lastClanBossEnrage = 0;
    float lastBossPercentDealt = 0;
};

}  // namespace talvenor
