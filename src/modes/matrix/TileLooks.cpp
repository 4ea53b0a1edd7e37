// Draws the tiles of the matrix board. A hidden tile is a block of stone, and an open tile is a flat floor
// with a picture of what is there.

#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include "assets/SpriteResource.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixFloor.h"
#include "modes/matrix/AbstractTile.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixBoardVisualizer.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/MatrixPlane.h"
#include "modes/matrix/TileMatrixComp.h"

namespace talvenor {
namespace {

using Helper = GameMatrixBoardHelper;

constexpr float kHalf = 0.86f;   // half a tile, in world units; the rest is the gap to the next
constexpr float kHeight = 0.3f;  // of a block of stone
constexpr Color kWithinReach{0.95f, 0.77f, 0.45f, 1}, kFloor{0.15f, 0.19f, 0.26f, 1},
    kEnemyFloor{0.52f, 0.20f, 0.20f, 1}, kItemFloor{0.20f, 0.42f, 0.48f, 1},
    kChestFloor{0.55f, 0.42f, 0.16f, 1}, kGateFloor{0.22f, 0.44f, 0.26f, 1}, kIce{0.7f, 0.92f, 1, 0.45f},
    kDarkLine{0.05f, 0.05f, 0.09f, 1};

Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

Color FloorColor(EMatrixTile kind) {
    if (Helper::IsEnemyTile(kind)) return kEnemyFloor;
    if (Helper::IsChestTile(kind)) return kChestFloor;
    if (kind == EMatrixTile::GATE_OPENED) return kGateFloor;
    const bool isOfUse = Helper::IsItemTile(kind) || Helper::IsObjectTile(kind) ||
                         Helper::IsObjectAds(kind) || kind == EMatrixTile::RUNE;
    return isOfUse ? kItemFloor : kFloor;
}

/// Draws in the world: a tile around its middle, and signs that face the player.
class Artist {
public:
    Artist(Painter& painter, const Camera& camera, Vector3 middle, float scale)
        : painter_(painter), camera_(camera), middle_(middle), scale_(scale) {}

    void Square(float half, float height, Color color, Color outline = {0, 0, 0, 0}) const {
        const auto corners = Corners(half, height);
        painter_.Polygon(corners, color);
        if (outline.a > 0) painter_.Outline(corners, 3, outline);
    }
    /// Draws the side of a block that faces the player.
    void Front(float half, float height, Color color) const {
        const auto top = Corners(half, height), bottom = Corners(half, 0);
        painter_.Polygon(std::array<Vector2, 4>{bottom[0], bottom[1], top[1], top[0]}, color);
    }
    /// Draws a picture that faces the player. `place` is its centre, in tiles from the middle of this tile.
    void Sign(std::string_view picture, Vector2 place, float size, Color color = {},
              bool isMirrored = false) const {
        const float length = size * PixelsPerUnit();
        painter_.Save();
        painter_.Place(Matrix::Of(Place(place), 0, {isMirrored ? -1 : 1, 1}));
        painter_.Image(SpriteResource::GetSprite(picture), {-length / 2, -length / 2, length, length}, color);
        painter_.Restore();
    }
    void Words(std::string_view text, Vector2 place, float size, Color color) const {
        const Vector2 at = Place(place);
        painter_.Text(text, {at.x - 80, at.y - 25, 160, 50},
                      {.size = size, .color = color, .bold = true, .outline = kDarkLine});
    }
    void Badge(std::string_view text, Vector2 place, Color color) const {
        const Vector2 at = Place(place);
        painter_.Circle(at, 23, kDarkLine);
        painter_.Circle(at, 19, color);
        Words(text, place, 28, {1, 1, 1, 1});
    }
    void Bar(float share, Vector2 place, float width) const {
        const Vector2 at = Place(place);
        const float length = width * PixelsPerUnit();
        painter_.RoundRectangle({at.x - length / 2 - 3, at.y - 8, length + 6, 16}, 8, kDarkLine);
        painter_.RoundRectangle({at.x - length / 2, at.y - 5, length * share, 10}, 5,
                                {0.95f, 0.3f, 0.25f, 1});
    }

private:
    /// Returns the corners in this order: near left, near right, far right, far left.
    std::array<Vector2, 4> Corners(float half, float height) const {
        std::array<Vector2, 4> corners;
        constexpr Vector2 kSigns[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
        for (size_t i = 0; i < corners.size(); ++i) {
            const Vector2 way = kSigns[i] * half * scale_;
            const Vector3 seen = camera_.WorldToScreen(middle_ + Vector3{way.x, height * scale_, way.y});
            corners[i] = {seen.x, seen.y};
        }
        return corners;
    }
    float PixelsPerUnit() const {
        const auto corners = Corners(1, 0);
        return (corners[1].x - corners[0].x + corners[2].x - corners[3].x) / 4;
    }
    Vector2 Place(Vector2 place) const {
        const Vector3 seen = camera_.WorldToScreen(middle_);
        return Vector2{seen.x, seen.y} + place * PixelsPerUnit();
    }

    Painter& painter_;
    const Camera& camera_;
    Vector3 middle_;
    float scale_;
};

/// Returns the colour of the blocks, which are of the same stone as the ground below them.
Color StoneOn(Color ground) {
    constexpr float kLighter = 0.5f;
    const auto lit = [](float value) { return value + (1 - value) * kLighter; };
    return {lit(ground.r), lit(ground.g), lit(ground.b), 1};
}

/// Draws a block of stone, and a sign on it if the tile is blocked. Those that can be opened now are golden.
void DrawHidden(const Artist& artist, const TileMatrixComp& tile, std::string_view brick, Color stone) {
    const bool isBlocked = tile.ETile == EMatrixTile::BLOCKED;
    const bool isWithinReach = tile.tint == MatrixBoardVisualizer::colorHighlight && !isBlocked;
    constexpr Color kShade{0.6f, 0.55f, 0.6f, 1};
    const Color top = (isWithinReach ? kWithinReach : stone) * tile.tint;
    artist.Front(kHalf, kHeight, top * kShade);
    artist.Square(kHalf, kHeight, top, kDarkLine);
    artist.Square(kHalf * 0.78f, kHeight, Color{1, 1, 1, 0.14f});
    if (isBlocked) return artist.Sign("board_blocked", {0, 0.28f}, 0.8f);
    if (!brick.empty()) artist.Sign(brick, {0.22f, 0.1f}, 0.36f, Color{0.7f, 0.7f, 0.7f, 0.55f} * tile.tint);
}

int LevelOf(const ConfigMatrixTileInfo& tile) {
    return MatrixGameManager::IsEventMatrix ? MatrixGameManager::EnemyOfEvent(tile).level
                                            : tile.GetHeroHighestLevel();
}

/// Returns the health that all enemies of a tile have left, as a share of what they had at first. Enemies who
/// fell in an earlier fight are no longer in the tile's record.
float HealthOf(const TileMatrixComp& tile) {
    const auto info = tile.TileInfo();
    const auto* laidOut = tile.confTileInfo();
    const size_t living = info->listEnemies.size();
    const size_t all = std::max(living, laidOut ? laidOut->enemies.size() : size_t{0});
    return all ? info->GetTotalHPPercent() * static_cast<float>(living) / static_cast<float>(all) : 0;
}

void DrawEnemies(const Artist& artist, const TileMatrixComp& tile) {
    const auto info = tile.TileInfo();
    if (info->beDisabledAbility) artist.Square(kHalf, 0.02f, kIce, {0.8f, 0.95f, 1, 1});
    if (const auto* laidOut = tile.confTileInfo())
        artist.Words(Translate("UI_LEVEL_COMPACT") + std::to_string(LevelOf(*laidOut)), {0, -0.24f}, 28,
                     {1, 0.95f, 0.85f, 1});
    if (const float hp = HealthOf(tile); hp > 0 && hp < 1) artist.Bar(hp, {0, 0.62f}, 0.8f);
    constexpr float kStep = 0.15f;
    if (const float boost = info->GetTotalBuffPercent(); boost >= kStep)
        artist.Badge("x" + std::to_string(RoundHalfEven(boost / kStep)), {-0.36f, 0.42f},
                     {0.75f, 0.25f, 0.75f, 1});
}

}  // namespace

void TileMatrixComp::PickRandomBrick() { brick_ = board_->currConfigMatrixStage->GetRandomBrick(); }

void TileMatrixComp::Draw(Painter& painter, const Camera* camera) {
    if (!camera || !board_) return;
    const Artist artist(painter, *camera, GetTransform().Position(), scale * GetTransform().LocalScale().x);
    if (ETile == EMatrixTile::UNUSED) {
        artist.Square(kHalf, 0, {0.03f, 0.03f, 0.06f, 1}, kDarkLine);
        return artist.Sign(board_->currConfigMatrixStage->hole, {0, -0.05f}, 0.7f, {0.5f, 0.5f, 0.6f, 0.5f});
    }
    if (Helper::IsHidden(ETile))
        return DrawHidden(artist, *this, brick_,
                          StoneOn(MatrixPlane::ColorOf(*board_->currConfigMatrixStage)));

    const bool isEmpty = ETile == EMatrixTile::EMPTY || ETile == EMatrixTile::OPENED;
    artist.Square(kHalf, 0, FloorColor(ETile) * tint, isTarget ? Color{1, 0.85f, 0.3f, 1} : kDarkLine);
    if (isEmpty) return;
    // The possible targets of an item pulse.
    const float beat = isTarget ? 1 + 0.08f * std::sin(Clock::UnscaledTime() * 8) : 1;
    const std::string picture = "board_" + ToLower(ToString(ETile)) + (isChestOpen ? "_open" : "");
    const bool isTreasure = scale > 1;  // alone on its floor
    artist.Sign(picture, {0, 0.2f}, (isTreasure ? 1.5f : 0.92f) * beat, tint, isMirrored);
    if (Helper::IsEnemyTile(ETile)) DrawEnemies(artist, *this);
    if (rule_->IsCountdownTile)
        artist.Badge(std::to_string(rule_->Countdown()), {0.36f, 0.42f}, {0.9f, 0.45f, 0.15f, 1});
}

}  // namespace talvenor
