#include "battle/replay/ReplayPackets.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ReplayCommonPacket, Member<&Self::replayObjectId>(0), Member<&Self::replayType>(1));
DESCRIBE(ReplayCharacterDiedPacket, Extends<ReplayCommonPacket>());
DESCRIBE(ReplayIntPacket, Extends<ReplayCommonPacket>(), Member<&Self::value>(2));
DESCRIBE(ReplayFloatPacket, Extends<ReplayCommonPacket>(), Member<&Self::value>(2));
DESCRIBE(ReplayVector3Packet, Extends<ReplayCommonPacket>(), Member<&Self::vec3>(2));
DESCRIBE(ResetHPChangedPacket,
         Extends<ReplayCommonPacket>(),
         Member<&Self::currentHPPercent>(2),
         Member<&Self::damage>(3));
DESCRIBE(ReplayAnimationStatePacket,
         Extends<ReplayCommonPacket>(),
         Member<&Self::state>(2),
         Member<&Self::value>(3));
DESCRIBE(ReplayMaterialChangePacket,
         Extends<ReplayCommonPacket>(),
         Member<&Self::mat>(2),
         Member<&Self::time>(3),
         Member<&Self::isRemove>(4));
DESCRIBE(ReplaySFX3DAttackPacket,
         Extends<ReplayCommonPacket>(),
         Member<&Self::id>(2),
         Member<&Self::position>(3),
         Member<&Self::isCharacter>(4),
         Member<&Self::isCrit>(5));
DESCRIBE(ReplaySetHeroActivePacket,
         Extends<ReplayCommonPacket>(),
         Member<&Self::replayId>(2),
         Member<&Self::value>(3));
DESCRIBE(ReplaySpawnEffectPacket,
         Extends<ReplayCommonPacket>(),
         Member<&Self::replayId>(2),
         Member<&Self::fxName>(3),
         Member<&Self::pos>(4));
DESCRIBE(ReplaySpawnProjectilePacket,
         Extends<ReplayCommonPacket>(),
         Member<&Self::replayId>(2),
         Member<&Self::projectileName>(3));
DESCRIBE(ReplaySpawnHeroPacket,
         Extends<ReplayCommonPacket>(),
         Member<&Self::replayId>(2),
         Member<&Self::id>(3),
         Member<&Self::team>(4),
         Member<&Self::level>(5),
         Member<&Self::tier>(6),
         Member<&Self::division>(7),
         Member<&Self::gridPoint>(8),
         Member<&Self::isClanBoss>(9),
         Member<&Self::lvl_S>(10),
         Member<&Self::modelMaterial>(11),
         Member<&Self::hpStatus>(12),
         Member<&Self::summonPrefab>(13),
         Member<&Self::skinId>(14));
DESCRIBE(ReplayStatusEffectPacket,
         Extends<ReplayCommonPacket>(),
         Member<&Self::heroIdx>(2),
         Member<&Self::status>(3),
         Member<&Self::isPlayer>(4),
         Member<&Self::totalTime>(5));
DESCRIBE(ReplaySnapshotData, Member<&Self::list>(0), Member<&Self::frameRate>(1));

}  // namespace talvenor
