#pragma once

#include <cstdint>

#include "battle/replay/ReplayType.h"
#include "engine/math/Vector.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// The beginning of every packet of a replay. Any packet can be read as one of these.
struct ReplayCommonPacket {
    uint8_t replayObjectId = 0;  // 0: the battle itself
    ReplayType replayType{};
};

struct ReplayCharacterDiedPacket : ReplayCommonPacket {};

struct ReplayIntPacket : ReplayCommonPacket {
    int value = 0;
};

struct ReplayFloatPacket : ReplayCommonPacket {
    float value = 0;
};

struct ReplayVector3Packet : ReplayCommonPacket {
    Vector3 vec3{};  // a position, a scale, or a rotation in degrees
};

struct ResetHPChangedPacket : ReplayCommonPacket {
    float currentHPPercent = 0;  // 0 to 1
    int damage = 0;              // negative: gained HP
};

struct ReplayAnimationStatePacket : ReplayCommonPacket {
    uint8_t state = 0;  // an AnimStateCurrentFrame
    float value = 0;
};

struct ReplayMaterialChangePacket : ReplayCommonPacket {
    Text mat;
    float time = 0;  // always written as 0
    bool isRemove = false;
};

struct ReplaySFX3DAttackPacket : ReplayCommonPacket {
    int id = 0;  // the attacking unit's
    Vector3 position{};
    bool isCharacter = false;  // false: plays the sound of a summoned unit
    bool isCrit = false;
};

struct ReplaySetHeroActivePacket : ReplayCommonPacket {
    uint8_t replayId = 0;
    bool value = false;
};

struct ReplaySpawnEffectPacket : ReplayCommonPacket {
    uint8_t replayId = 0;
    Text fxName;
    Vector3 pos{};
};

struct ReplaySpawnProjectilePacket : ReplayCommonPacket {
    uint8_t replayId = 0;
    Text projectileName;
};

struct ReplaySpawnHeroPacket : ReplayCommonPacket {
    uint8_t replayId = 0;
    int id = 0;
    int team = 0;  // 0: the player's, 1: the enemy's
    int level = 0, tier = 0, division = 0;
    Vector2Int gridPoint;
    bool isClanBoss = false;
    int lvl_S = 0;  // signature level
    Text modelMaterial;
    Vector2Int hpStatus;  // current and maximum HP
    Text summonPrefab;    // the name of its own model, if it has one
    int skinId = 0;
};

struct ReplayStatusEffectPacket : ReplayCommonPacket {
    uint8_t heroIdx = 0;  // slot in its formation
    uint8_t status = 0;
    bool isPlayer = false;
    float totalTime = 0;  // seconds
};

/// A whole recording: packets in the order they were made, each step ended by the single byte 0xff.
struct ReplaySnapshotData {
    List<List<uint8_t>> list = kEmpty;
    int frameRate = 0;
};

}  // namespace talvenor
