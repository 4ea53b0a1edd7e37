#include "battle/replay/StatusCompManager.h"

#include <algorithm>
#include <cmath>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/presentation/StateLooks.h"
#include "battle/replay/ReadPacket.h"
#include "battle/replay/Recording.h"
#include "battle/replay/ReplayPackets.h"
#include "battle/skills/AbilityManager.h"
#include "battle/units/AIController.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {
namespace {

/// The position of a state is its number in a packet, from 1 on. Programs that only know the first six ignore
/// the others.
constexpr struct {
    HardState state;
    bool isGiven = false;  // with its events; the others are only shown
} kStatus[] = {{HardState::Silent, true},  {HardState::Mesmerize, true},
               {HardState::Root, true},    {HardState::Stun, true},
               {HardState::AirBone, true}, {HardState::Terrify, true},
               {HardState::Disarm},        {HardState::Taunt},
               {HardState::Hex},           {HardState::Sleep},
               {HardState::Stasis},        {HardState::Immune},
               {HardState::Immortal},      {HardState::IgnoreAllDamage},
               {HardState::CantBeChosen},  {HardState::Ghost},
               {HardState::Stone}};

constexpr float kAllBattle = 1000;  // seconds: longer than a battle

/// Returns for how many seconds a state will still be seen.
float Left(const CCharacter& unit, const CCValueType& state) {
    const bool isSeen = unit.IsAlive() || &state == &unit.Ghost;
    if (!isSeen || !StateLooks::Holds(state)) return 0;
    return state.IsForceTrue() ? kAllBattle : std::min(state.SecondsLeft(), kAllBattle);
}

/// The units in the slots of both sides. A unit that joins later may share a slot: living units come first.
using Slots = std::array<AIController*, StatusCompManager::kSlots>;
std::array<Slots, 2> UnitsBySlot() {
    std::array<Slots, 2> slots{};
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard) {
        if (!unit || unit->idxFormation < 0 || unit->idxFormation >= StatusCompManager::kSlots) continue;
        AIController*& first = slots[unit->IsPlayer() ? 0 : 1][unit->idxFormation];
        if (!unit->Owner().IsShown()) continue;
        if (!first || (first->Character()->IsDied() && unit->Character()->IsAlive())) first = unit.Get();
    }
    return slots;
}

}  // namespace

static_assert(std::size(kStatus) == StatusCompManager::kKinds);

Ref<SceneObject> StatusCompManager::GetSceneObject() {
    return GameManager::instance ? &GameManager::instance->Owner() : nullptr;
}

void StatusCompManager::OnReplaySerialize(Recording& recording) {
    const auto slots = UnitsBySlot();
    for (size_t side = 0; side < slots.size(); ++side)
        for (size_t slot = 0; slot < slots[side].size(); ++slot)
            if (AIController* unit = slots[side][slot]) Record(recording, *unit, lastRecorded_[side][slot]);
}

/// Records the states that have begun, were prolonged, or ended early. States that go on as recorded need no
/// packet.
void StatusCompManager::Record(Recording& recording, AIController& unit, Seconds& told) {
    constexpr float kNoticed = 0.1f;
    for (int kind = 0; kind < kKinds; ++kind) {
        const float now = Left(*unit.Character(), unit.Character()->State(kStatus[kind].state));
        const float shown = std::max(0.0f, told[kind] - AbilityManager::DELTATIME());
        told[kind] = shown;
        const bool isAsTold = now >= kAllBattle ? shown > kAllBattle / 2 : std::abs(now - shown) < kNoticed;
        if (isAsTold && (now > 0) == (shown > 0)) continue;
        ReplayStatusEffectPacket packet;
        packet.heroIdx = static_cast<uint8_t>(unit.idxFormation);
        packet.status = static_cast<uint8_t>(kind + 1);
        packet.isPlayer = unit.IsPlayer();
        packet.totalTime = told[kind] = now;
        recording.Add(GetReplayId(), ReplayType::SPAWN_STATUS_EFFECT, packet);
    }
}

void StatusCompManager::OnPlayStep() {
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
        if (unit)
            for (const auto& status : kStatus)
                unit->Character()->State(status.state).DoUpdate(AbilityManager::DELTATIME());
}

void StatusCompManager::OnReplayDeserialize(ReplayType type, std::span<const uint8_t> bytes) {
    if (type != ReplayType::SPAWN_STATUS_EFFECT) return;
    ReadPacket<ReplayStatusEffectPacket>(bytes, [](const ReplayStatusEffectPacket& packet) {
        if (packet.heroIdx >= kSlots || packet.status < 1 || packet.status > kKinds) return;
        const Ref<AIController> controller = UnitsBySlot()[packet.isPlayer ? 0 : 1][packet.heroIdx];
        if (!controller) return;
        if (!std::isfinite(packet.totalTime)) return;
        const auto& status = kStatus[packet.status - 1];
        BaseCharacter& unit = *controller->Character();
        CCValueType& state = unit.State(status.state);
        const float seconds = std::clamp(packet.totalTime, 0.0f, kAllBattle);
        if (seconds == 0) return state.ClearCurrentStats();
        if (StateLooks::Holds(state)) {
            state.SetSecondsLeft(seconds);
            return;
        }
        const CCToken token = MakePooled<CCValueTimer>(seconds);
        if (status.isGiven) {
            unit.Give(status.state, token, controller);
        } else {
            state.Add(token, controller, &unit);
        }
    });
}

}  // namespace talvenor
