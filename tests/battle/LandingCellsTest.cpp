#include <gtest/gtest.h>

#include "battle/board/ChessBoardHexagon.h"
#include "engine/scene/SceneObject.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

using Geometry = BoardGeometryHexagon;
using Find = bool(BaseCharacter& caster, BaseCharacter& target, Vector3& place);

bool Back(BaseCharacter& caster, BaseCharacter& target, Vector3& place) {
    return Geometry::FindBack(caster, target, place, 1);
}
bool BeHind(BaseCharacter& caster, BaseCharacter& target, Vector3& place) {
    return Geometry::FindBeHind(caster, target, place, 1);
}
bool Beyond(BaseCharacter& caster, BaseCharacter& target, Vector3& place) {
    return Geometry::FindBackBasedOnAngleSorting(caster, target, place, 1);
}
bool Before(BaseCharacter& caster, BaseCharacter& target, Vector3& place) {
    return Geometry::FindForwardBasedOnAngleSorting(caster, target, place, 1);
}
bool InItsFace(BaseCharacter& caster, BaseCharacter& target, Vector3& place) {
    return Geometry::JustBack(caster, target, place, 1, [](const IEntity&) { return true; });
}
bool AtItsBack(BaseCharacter& caster, BaseCharacter& target, Vector3& place) {
    return Geometry::JustBack(caster, target, place, 1, [](const IEntity&) { return false; });
}

constexpr Vector2Int kNone{-1, -1};
struct Landing {
    const char* what;
    Find* find;
    bool isMine;  // true: the caster comes from below, and the target faces it
    Vector2Int caster;
    std::vector<Vector2Int> taken;
    Vector2Int lands;
};

// Around the target are (1, 4) (2, 4) above, (1, 3) (3, 3) beside and (1, 2) (2, 2) below it.
TEST(LandingCells, LieWhereTheyShould) {
    const std::vector<Vector2Int> all{{1, 2}, {1, 3}, {1, 4}, {2, 2}, {2, 4}, {3, 3}};
    for (const Landing& landing : std::initializer_list<Landing>{
             {"from the second cell up", Back, true, {2, 1}, {}, {1, 3}},
             {"from the last cell down", Back, false, {2, 5}, {}, {3, 3}},
             {"past those taken", Back, true, {2, 1}, {{1, 3}, {1, 4}}, {2, 2}},
             {"never the first", Back, true, {2, 1}, {{1, 3}, {1, 4}, {2, 2}, {2, 4}, {3, 3}}, kNone},
             {"opposite the caster", BeHind, true, {1, 2}, {}, {2, 4}},
             {"of equals the later", BeHind, true, {2, 1}, {}, {2, 4}},
             {"where it stands itself",
              BeHind,
              true,
              {1, 2},
              {{1, 3}, {1, 4}, {2, 2}, {2, 4}, {3, 3}},
              {1, 2}},
             {"nowhere", BeHind, true, {2, 1}, all, kNone},
             {"on the far side", Beyond, true, {1, 2}, {}, {2, 4}},
             {"of equals the earlier", Beyond, true, {2, 1}, {}, {1, 4}},
             {"not on the near side", Beyond, true, {2, 1}, {{1, 3}, {1, 4}, {2, 4}, {3, 3}}, kNone},
             {"on the near side", Before, true, {2, 1}, {}, {2, 2}},
             {"no further round than the first cell", Before, true, {1, 2}, {}, kNone},
             {"beside it counts as in its face", InItsFace, true, {2, 1}, {}, {3, 3}},
             {"in its face", InItsFace, true, {2, 1}, {{3, 3}}, {2, 2}},
             {"at its back, below the caster", AtItsBack, true, {2, 5}, {{1, 3}}, {1, 4}},
             {"not on the caster's row", AtItsBack, true, {3, 3}, {}, kNone},
         }) {
        SCOPED_TRACE(landing.what);
        const Hero caster = Dummy().At(landing.caster.x, landing.caster.y), target = Dummy().At(2, 3);
        Battle battle({landing.isMine ? caster : target}, {landing.isMine ? target : caster});
        BaseCharacter& self = *(landing.isMine ? battle.Mine() : battle.Enemy());
        BaseCharacter& other = *(landing.isMine ? battle.Enemy() : battle.Mine());
        for (const Vector2Int cell : landing.taken)
            battle.Game().chessBoard->SetPiece(SceneObject::Create("stone"), cell);
        Vector3 place{0};
        const bool found = landing.find(self, other, place);
        EXPECT_EQ(found, landing.lands != kNone);
        const Vector3 expected = found ? Geometry::KPointFromGrid(landing.lands)
                                       : Vector3(other.Position().x, 0, other.Position().z);
        EXPECT_LT(Distance(place, expected), 0.1f) << place.x << " " << place.z;
    }
}

}  // namespace
}  // namespace talvenor
