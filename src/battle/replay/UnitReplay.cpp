#include "battle/replay/UnitReplay.h"

#include <algorithm>
#include <cmath>

#include "battle/GameManager.h"
#include "battle/hud/HPBarController.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/replay/ReplayPackets.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/CharacterBehaviour.h"
#include "engine/core/Log.h"
#include "engine/describe/MessagePack.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {
namespace {

template <class T>
void Add(UnitReplay::Packets& packets, uint8_t id, ReplayType type, T packet) {
    packet.replayObjectId = id;
    packet.replayType = type;
    packets.push_back(ToMessagePack(packet));
}

template <class T, class Play>
void Read(std::span<const uint8_t> bytes, Play&& play) {
    Result<T> packet = FromMessagePack<T>(bytes);
    if (packet) {
        play(*packet);
    } else {
        LogError("Replay: {}", packet.Error());
    }
}

bool IsSame(Vector3 a, Vector3 b) {
    constexpr float kCloser = 1e-5f;

    return Length(a - b) < kCloser;
}

/// A replay may come from anywhere: a place must be numbers.
template <class Put>
void ReadPlace(std::span<const uint8_t> bytes, Put&& put) {
    Read<ReplayVector3Packet>(bytes, [&](const auto& packet) {
        const Vector3 place = packet.vec3;
        if (std::isfinite(place.x) && std::isfinite(place.y) && std::isfinite(place.z)) put(place);
    });
}

/// The body lies for a while before it vanishes.
Routine Vanish(Ref<SceneObject> body) {
    co_await Seconds(TimerConstant::TIME_HERO_DEATH_GOTOHAVEN);
    if (body) body->SetActive(false);
}

}  // namespace

void UnitReplay::OnReplaySerialize(Packets& packets) {
    BaseCharacter& unit = *unit_.Character();
    const uint8_t id = unit_.replayObjectId;
    const auto place = [&](ReplayType type, Vector3 now, Vector3& last) {
        if (IsSame(now, last)) return;
        last = now;
        ReplayVector3Packet packet;
        packet.vec3 = now;
        Add(packets, id, type, packet);
    };
    Transform& transform = unit_.GetTransform();
    place(ReplayType::POSITION, transform.Position(), lastPosition);
    place(ReplayType::ROTATION, transform.EulerAngles(), lastRotation);
    place(ReplayType::SCALE, transform.LocalScale(), lastScale);

    const auto hp = static_cast<int>(unit.CurrentHp()), fury = static_cast<int>(unit.Fury());
    if (hp != lastHP) {
        ResetHPChangedPacket packet;
        packet.currentHPPercent =
            unit.MaxHP() > 0 ? static_cast<float>(hp) / static_cast<float>(unit.MaxHP()) : 0;
        packet.damage = std::exchange(lastHP, hp) - hp;
        Add(packets, id, ReplayType::HP, packet);
    }
    if (fury != lastMana) {
        ReplayIntPacket packet;
        packet.value = lastMana = fury;
        Add(packets, id, ReplayType::MANA, packet);
    }
    if (unit.IsDied() && !std::exchange(replayDied, unit.IsDied()))
        Add(packets, id, ReplayType::CHARACTER_DIED, ReplayCharacterDiedPacket());
    SerializeBoss(packets);
}

void UnitReplay::SerializeBoss(Packets& packets) {
    const Ref<BossCharacter> boss = unit_.Character().As<BossCharacter>();
    const GameManager* battle = GameManager::instance.Get();
    if (!boss || !battle) return;
    const auto share = [&](ReplayType type) {
        if (boss->PercentReceive() == lastBossPercentDealt) return;
        ReplayFloatPacket packet;
        packet.value = lastBossPercentDealt = boss->PercentReceive();
        Add(packets, battle->replayObjectId, type, packet);
    };
    const auto total = [&](ReplayType type, uint32_t now, int& last) {
        if (static_cast<int>(now) == last) return;
        ReplayIntPacket packet;
        packet.value = last = static_cast<int>(now);
        Add(packets, battle->replayObjectId, type, packet);
    };
    switch (battle->gameMode) {
        case GameMode::WORLD_BOSS:
            return share(ReplayType::WORLD_BOSS_DAMAGE);
        case GameMode::NAGA_BOSS:
            return share(ReplayType::NAGA_BOSS_DAMAGE);
        case GameMode::LUNAR_BOSS:
            return share(ReplayType::LUNAR_BOSS_DAMAGE);
        default:
            total(ReplayType::CLAN_BOSS_DAMAGE, boss->DamagedReceive, lastClanBossTotalDamage);
            total(ReplayType::CLAN_BOSS_ENRAGE, boss->TotalEnrage, lastClanBossEnrage);
    }
}

void UnitReplay::PlayHp(float share, int damage) {
    BaseCharacter& unit = *unit_.Character();
    if (!std::isfinite(share)) return;
    const int hp = static_cast<int>(std::clamp(share, 0.0f, 1.0f) * static_cast<float>(unit.MaxHP()));
    unit.OnCurrentHPChange(&unit, static_cast<int>(unit.CurrentHp()), hp);
    unit.AttributeRef->SetHP(hp);
    if (HUDTextManager* texts = HUDTextManager::instance.Get())
        texts->SpawnHUDText(damage < 1 ? HUDTextType::HEAL : HUDTextType::NORMAL_DAMAGE,
                            std::to_string(damage), unit.Position());
}

void UnitReplay::OnReplayDeserialize(ReplayType type, std::span<const uint8_t> bytes) {
    BaseCharacter& unit = *unit_.Character();
    Transform& transform = unit_.GetTransform();
    switch (type) {
        case ReplayType::DESPAWN_OBJECT:
            unit_.Owner().SetActive(false);
            if (unit_.hudController) unit_.hudController->Hide();
            break;
        case ReplayType::POSITION:
            return ReadPlace(bytes, [&](Vector3 place) { transform.SetPosition(place); });
        case ReplayType::ROTATION:
            return ReadPlace(bytes, [&](Vector3 place) { transform.SetEulerAngles(place); });
        case ReplayType::SCALE:
            return ReadPlace(bytes, [&](Vector3 place) { transform.SetLocalScale(place); });
        case ReplayType::HP:
            return Read<ResetHPChangedPacket>(bytes,
                                              [&](const auto& p) { PlayHp(p.currentHPPercent, p.damage); });
        case ReplayType::MANA:
            return Read<ReplayIntPacket>(bytes, [&](const auto& p) {
                unit.OnCurrentManaChanged(static_cast<int>(unit.Fury()), p.value);
                unit.SetFury(static_cast<float>(p.value));
            });
        case ReplayType::CHARACTER_DIED: {
            if (unit_.hudController && !unit_.Character().As<BossCharacter>())
                unit_.hudController->ActiveHPBar(false);
            unit.SetIsDied(true);
            const Routine vanish = Vanish(&unit_.Owner());
            if (unit_.Owner().IsShown()) unit_.Run(vanish);
            break;
        }
        default:
            break;
    }
}

void UnitReplay::OnPreparePlayback() {
    if (unit_.aIBehavior) unit_.aIBehavior->SetEnabled(false);
    if (unit_.characterBTBaked) unit_.characterBTBaked->SetEnabled(false);
    if (!unit_.hudController) return;
    unit_.hudController->ActiveHPBar(true);
    unit_.hudController->Show();
    unit_.hudController->canUpdate = true;
}

}  // namespace talvenor
