#include "battle/replay/ReplayPackets.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ReplayCommonPacket, Member<&ReplayCommonPacket::replayObjectId>(0),
         Member<&ReplayCommonPacket::replayType>(1));
DESCRIBE(ReplayCharacterDiedPacket, Extends<ReplayCommonPacket>());
DESCRIBE(ReplayIntPacket, Extends<ReplayCommonPacket>(), Member<&ReplayIntPacket::value>(2));
DESCRIBE(ReplayFloatPacket, Extends<ReplayCommonPacket>(), Member<&ReplayFloatPacket::value>(2));
DESCRIBE(ReplayVector3Packet, Extends<ReplayCommonPacket>(), Member<&ReplayVector3Packet::vec3>(2));
DESCRIBE(ResetHPChangedPacket, Extends<ReplayCommonPacket>(),
         Member<&ResetHPChangedPacket::currentHPPercent>(2), Member<&ResetHPChangedPacket::damage>(3));
DESCRIBE(ReplayAnimationStatePacket, Extends<ReplayCommonPacket>(),
         Member<&ReplayAnimationStatePacket::state>(2), Member<&ReplayAnimationStatePacket::value>(3));
DESCRIBE(ReplayMaterialChangePacket, Extends<ReplayCommonPacket>(),
         Member<&ReplayMaterialChangePacket::mat>(2), Member<&ReplayMaterialChangePacket::time>(3),
         Member<&ReplayMaterialChangePacket::isRemove>(4));
DESCRIBE(ReplaySFX3DAttackPacket, Extends<ReplayCommonPacket>(), Member<&ReplaySFX3DAttackPacket::id>(2),
         Member<&ReplaySFX3DAttackPacket::position>(3), Member<&ReplaySFX3DAttackPacket::isCharacter>(4),
         Member<&ReplaySFX3DAttackPacket::isCrit>(5));
DESCRIBE(ReplaySetHeroActivePacket, Extends<ReplayCommonPacket>(),
         Member<&ReplaySetHeroActivePacket::replayId>(2), Member<&ReplaySetHeroActivePacket::value>(3));
DESCRIBE(ReplaySpawnEffectPacket, Extends<ReplayCommonPacket>(),
         Member<&ReplaySpawnEffectPacket::replayId>(2), Member<&ReplaySpawnEffectPacket::fxName>(3),
         Member<&ReplaySpawnEffectPacket::pos>(4));
DESCRIBE(ReplaySpawnProjectilePacket, Extends<ReplayCommonPacket>(),
         Member<&ReplaySpawnProjectilePacket::replayId>(2),
         Member<&ReplaySpawnProjectilePacket::projectileName>(3));
DESCRIBE(ReplaySpawnHeroPacket, Extends<ReplayCommonPacket>(), Member<&ReplaySpawnHeroPacket::replayId>(2),
         Member<&ReplaySpawnHeroPacket::id>(3), Member<&ReplaySpawnHeroPacket::team>(4),
         Member<&ReplaySpawnHeroPacket::level>(5), Member<&ReplaySpawnHeroPacket::tier>(6),
         Member<&ReplaySpawnHeroPacket::division>(7), Member<&ReplaySpawnHeroPacket::gridPoint>(8),
         Member<&ReplaySpawnHeroPacket::isClanBoss>(9), Member<&ReplaySpawnHeroPacket::lvl_S>(10),
         Member<&ReplaySpawnHeroPacket::modelMaterial>(11), Member<&ReplaySpawnHeroPacket::hpStatus>(12),
         Member<&ReplaySpawnHeroPacket::summonPrefab>(13), Member<&ReplaySpawnHeroPacket::skinId>(14));
DESCRIBE(ReplayStatusEffectPacket, Extends<ReplayCommonPacket>(),
         Member<&ReplayStatusEffectPacket::heroIdx>(2), Member<&ReplayStatusEffectPacket::status>(3),
         Member<&ReplayStatusEffectPacket::isPlayer>(4), Member<&ReplayStatusEffectPacket::totalTime>(5));
DESCRIBE(ReplaySnapshotData, Member<&ReplaySnapshotData::list>(0), Member<&ReplaySnapshotData::frameRate>(1));

}  // namespace talvenor
