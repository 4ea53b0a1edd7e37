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
constexpr float kHeight = 0.4f;  // of a block of stone
constexpr Color kWithinReach{1, 0.78f, 0.36f, 1}, kEnemyFloor{0.70f, 0.20f, 0.22f, 1},
    kItemFloor{0.20f, 0.48f, 0.62f, 1}, kChestFloor{0.55f, 0.42f, 0.16f, 1},
    kGateFloor{0.22f, 0.44f, 0.26f, 1}, kIce{0.7f, 0.92f, 1, 0.45f}, kDarkLine{0.05f, 0.05f, 0.09f, 1};

Color Lit(Color color, float light) { return color * Color{light, light, light, 1}; }

Color FloorColor(EMatrixTile kind, Color plain) {
    if (Helper::IsEnemyTile(kind)) return kEnemyFloor;
    if (Helper::IsChestTile(kind)) return kChestFloor;
    if (kind == EMatrixTile::GATE_OPENED) return kGateFloor;
    const bool isOfUse = Helper::IsItemTile(kind) || Helper::IsObjectTile(kind) ||
                         Helper::IsObjectAds(kind) || kind == EMatrixTile::RUNE;
    return isOfUse ? kItemFloor : plain;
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
    /// Draws the sides between two squares of different size or height, lit from the far left.
    void Slope(float fromHalf, float fromHeight, float toHalf, float toHeight, Color color) const {
        const auto from = Corners(fromHalf, fromHeight), to = Corners(toHalf, toHeight);
        for (size_t i = 0; i < from.size(); ++i) {
            const size_t next = (i + 1) % from.size();
            const Vector2 outwards = (kSquare[i] + kSquare[next]) * (toHeight > fromHeight ? 0.5f : -0.5f);
            painter_.Polygon(std::array{from[i], from[next], to[next], to[i]},
                             Lit(color, 1 + 0.32f * outwards.y - 0.16f * outwards.x));
        }
    }
    /// Draws a shaft that gets darker with its depth. Its near side hides the bottom.
    void Shaft(float half, Color wall) const {
        constexpr int kSteps = 6;
        constexpr float kStep = 0.22f;
        auto corners = Corners(half, 0);
        painter_.Polygon(corners, wall);
        for (int step = 1; step <= kSteps; ++step) {
            const auto below = Corners(half, -kStep * static_cast<float>(step));
            for (size_t i = 0; i < corners.size(); ++i)
                if (kSquare[i].y > 0) corners[i] = below[i];
            painter_.Polygon(corners, Lit(wall, 1 - 0.9f * static_cast<float>(step) / kSteps));
        }
        painter_.Outline(Corners(half, 0), 4, kDarkLine);
    }
    /// Draws light that rises from the tile and falls on the ground around it.
    void Glow() const {
        constexpr Color kLight{1, 0.6f, 0.15f, 0.45f};
        painter_.Save();
        painter_.Glow(true);
        for (const float size : {1.05f, 1.12f, 1.2f}) painter_.Polygon(Corners(kHalf * size, 0), kLight);
        for (const float height : {0.6f, 0.75f, 0.9f, 1.05f})
            painter_.Polygon(Corners(kHalf * 0.95f, height), kLight * Color{1, 1, 1, 0.25f});
        painter_.Restore();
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
    static constexpr float kCut = 0.86f;  // where its corners are cut off
    static constexpr std::array<Vector2, 8> kSquare{
        {{-kCut, -1}, {kCut, -1}, {1, -kCut}, {1, kCut}, {kCut, 1}, {-kCut, 1}, {-1, kCut}, {-1, -kCut}}};

    Vector2 Seen(Vector3 place) const {
        const Vector3 seen = camera_.WorldToScreen(middle_ + place * scale_);
        return {seen.x, seen.y};
    }
    std::array<Vector2, kSquare.size()> Corners(float half, float height) const {
        std::array<Vector2, kSquare.size()> corners;
        for (size_t i = 0; i < corners.size(); ++i)
            corners[i] = Seen({kSquare[i].x * half, height, kSquare[i].y * half});
        return corners;
    }
    float PixelsPerUnit() const { return (Seen(kRight).x - Seen(-kRight).x) / 2; }
    Vector2 Place(Vector2 place) const { return Seen(kOrigin) + place * PixelsPerUnit(); }

    Painter& painter_;
    const Camera& camera_;
    Vector3 middle_;
    float scale_;
};

/// Returns the colour of the blocks, which are of the same stone as the ground below them.
Color StoneOn(Color ground) {
    constexpr float kLighter = 0.42f;
    const auto lit = [](float value) { return value + (1 - value) * kLighter; };
    return {lit(ground.r), lit(ground.g), lit(ground.b), 1};
}

/// Draws a block of stone, and a sign on it if the tile is blocked. Those that can be opened now glow.
void DrawHidden(const Artist& artist, const TileMatrixComp& tile, std::string_view brick, Color stone) {
    const bool isBlocked = tile.ETile == EMatrixTile::BLOCKED;
    const bool isWithinReach = tile.tint == MatrixBoardVisualizer::colorHighlight && !isBlocked;
    isWithinReach ? artist.Glow() : artist.Square(kHalf * 1.1f, 0, {0, 0, 0, 0.3f});
    const Color color = (isWithinReach ? kWithinReach : stone) * tile.tint;
    constexpr float kTop = kHeight + 0.05f;  // within the slanted edge
    artist.Slope(kHalf, 0, kHalf, kHeight, Lit(color, 0.5f));
    artist.Square(kHalf, kHeight, color, kDarkLine);
    artist.Slope(kHalf * 0.98f, kHeight, kHalf * 0.82f, kTop, color);
    if (isWithinReach)
        for (const float size : {0.8f, 0.7f, 0.6f, 0.5f, 0.4f, 0.3f})
            artist.Square(kHalf * size, kTop, {1, 0.97f, 0.8f, 0.18f});
    if (isBlocked) return artist.Sign("board_blocked", {0, 0.15f}, 1.1f);
    if (!brick.empty()) artist.Sign(brick, {0, 0.15f}, 0.6f, color * Color{0.9f, 0.9f, 0.9f, 0.7f});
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
    const Color stone = StoneOn(board_->plane->ColorIn(1));
    if (ETile == EMatrixTile::UNUSED) {
        artist.Shaft(kHalf, Lit(stone, 0.6f));
        return artist.Sign(board_->currConfigMatrixStage->hole, {0, -0.25f}, 0.6f, {0.5f, 0.5f, 0.6f, 0.35f});
    }
    if (Helper::IsHidden(ETile)) return DrawHidden(artist, *this, brick_, stone);

    const bool isEmpty = ETile == EMatrixTile::EMPTY || ETile == EMatrixTile::OPENED;
    const Color floor = FloorColor(ETile, board_->plane->ColorIn(0.45f)) * tint;
    const bool isTreasure = scale > 1;  // alone on its floor
    if (isTarget || (isTreasure && !isChestOpen)) artist.Glow();
    if (isTreasure && !isChestOpen) artist.Sign("rays", {0, 0}, 5, {1, 0.9f, 0.55f, 0.5f});
    artist.Square(kHalf, 0, floor, isTarget ? Color{1, 0.85f, 0.3f, 1} : kDarkLine);
    artist.Slope(kHalf * 0.98f, 0, kHalf * 0.86f, -0.08f, floor);
    if (isEmpty) return;
    // The possible targets of an item pulse.
    const float beat = isTarget ? 1 + 0.08f * std::sin(Clock::UnscaledTime() * 8) : 1;
    const std::string picture = "board_" + ToLower(ToString(ETile)) + (isChestOpen ? "_open" : "");
    artist.Sign(picture, {0, 0.2f}, (isTreasure ? 1.5f : 1.02f) * beat, tint, isMirrored);
    if (Helper::IsEnemyTile(ETile)) DrawEnemies(artist, *this);
    if (rule_->IsCountdownTile)
        artist.Badge(std::to_string(rule_->Countdown()), {0.36f, 0.42f}, {0.9f, 0.45f, 0.15f, 1});
}

}  // namespace talvenor
