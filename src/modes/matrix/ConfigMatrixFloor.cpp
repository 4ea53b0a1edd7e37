#include "modes/matrix/ConfigMatrixFloor.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ConfigMatrixFloor, Member<&ConfigMatrixFloor::floor>("f"), Member<&ConfigMatrixFloor::type>("t"),
         Member<&ConfigMatrixFloor::matrix>("m"), Member<&ConfigMatrixFloor::tilesOpened>("r"));
DESCRIBE(ConfigMatrixTileInfo, Member<&ConfigMatrixTileInfo::index>("i"),
         Member<&ConfigMatrixTileInfo::tile>("t"), Member<&ConfigMatrixTileInfo::enemies>("e"),
         Member<&ConfigMatrixTileInfo::listRewards>("r"), Member<&ConfigMatrixTileInfo::listHeroSupport>("h"),
         Member<&ConfigMatrixTileInfo::levelRate>("lr"), Member<&ConfigMatrixTileInfo::tierRate>("tr"),
         Member<&ConfigMatrixTileInfo::divisionRate>("dr"));

}  // namespace talvenor
