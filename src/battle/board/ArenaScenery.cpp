#include "battle/board/ArenaScenery.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "battle/board/EffectNextChapter.h"
#include "engine/describe/Describe.h"
#include "engine/draw/GroundPicture.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/draw/Shape.h"
#include "engine/draw/Sprite.h"
#include "engine/io/Content.h"
#include "engine/math/Random.h"
#include "engine/scene/Templates.h"
#include "engine/text/Strings.h"
#include "engine/values/Map.h"

namespace talvenor {

using Thing = ArenaScenery::Thing;
using Growth = ArenaScenery::Growth;

DESCRIBE(Thing, MEMBERS(picture, place, size, color, count, step));
DESCRIBE(Growth, MEMBERS(picture, count, size, color, variety));
DESCRIBE(ArenaScenery, MEMBERS(ground, patches, yard, yardEdge, things, growths));

namespace {

// What the camera sees, and the part of it that belongs to the board.
constexpr float kNear = -12, kFar = 16, kSide = 8.5f;
constexpr Vector2 kYard{6.2f, 6.6f};  // half its size
constexpr float kPortal = 7.6f;
constexpr float kWay = 3.6f;     // half the width of the way behind the board, on which the enemies come
constexpr int kBelowBoard = -3;  // the cells are drawn above it

Vector3 OnGround(Vector2 place) { return {place.x, 0, place.y}; }

template <class Prepare>
void AddGroundShape(const Ref<SceneObject>& map, Vector2 place, int order, Prepare&& prepare) {
    Ref<SceneObject> object = SceneObject::Create("Ground", map);
    object->transform.SetLocalPosition(OnGround(place));
    object->Add<Shape>([&](Shape& shape) {
        shape.sortingOrder = order;
        prepare(shape);
    });
}

Sprite& SetUp(const Ref<SceneObject>& map, const std::string& picture, Vector2 place, Vector2 size,
              Color color) {
    Ref<SceneObject> object = SceneObject::Create(picture, map);
    object->transform.SetLocalPosition(OnGround(place));
    return object->Add<Sprite>([&](Sprite& sprite) {
        sprite.picture = "Scenery/" + picture;
        sprite.size = size;
        sprite.color = color;
    });
}

void LayGround(const Ref<SceneObject>& map, const ArenaScenery& look, Random& random) {
    AddGroundShape(map, {0, 10}, kBelowBoard - 2, [&](Shape& shape) {
        shape.kind = ShapeKind::Rectangle;
        shape.size = {60, 50};
        shape.color = look.ground;
    });
    for (int i = 0; i < 26; ++i) {
        const Vector2 place{random.Float(-kSide, kSide), random.Float(kNear, kFar)};
        const float size = random.Float(1.5f, 4);
        if (std::abs(place.x) < kYard.x - size / 2 && std::abs(place.y) < kYard.y - size / 2) continue;
        SetUp(map, "Patch", place, {size, 0.6f * size}, look.patches).sortingOrder = kBelowBoard - 1;
    }
    const float cut = 1.8f;  // how much of each corner is cut off
    const Vector2 half = kYard;
    constexpr Vector2 kWall{0, 0.38f};  // its height
    const float far = half.y + 0.16f;   // its upper edge; the cells would cover a lower one
    const std::vector<Vector2> corners{
        {-half.x + cut, -half.y}, {half.x - cut, -half.y}, {half.x, -half.y + cut}, {half.x, far - cut},
        {half.x - cut, far},      {-half.x + cut, far},    {-half.x, far - cut},    {-half.x, -half.y + cut}};
    SceneObject::Create("Floor", map)->Add<GroundPicture>([&](GroundPicture& floor) {
        floor.sortingOrder = kBelowBoard;
        floor.picture = "Drawn/ground_" + ToLower(look.Name());
        floor.size = half * 2.0f;
    });
    // The later of two things at the same place covers the other.
    const auto add = [&](const std::vector<Vector2>& shown, Color color, Color outline, float width) {
        AddGroundShape(map, {0, 0}, kBelowBoard, [&](Shape& shape) {
            shape.kind = ShapeKind::Polygon;
            shape.corners = shown;
            shape.color = color;
            shape.outline = outline;
            shape.outlineWidth = width;
        });
    };
    constexpr Color kShade{0.72f, 0.6f, 0.74f, 1}, kStones{0.56f, 0.46f, 0.6f, 1},
        kLine{0.3f, 0.22f, 0.4f, 1}, kNone{0, 0, 0, 0};
    const Color line = look.yard * kLine;
    // The yard lies lower than the land, so the wall at its three far edges is seen, with a gap after each
    // stone.
    constexpr float kStone = 1.3f, kGap = 0.06f;
    for (const size_t edge : {3, 4, 5}) {
        const Vector2 from = corners[edge] - kWall, way = corners[edge + 1] - corners[edge];
        add({from, from + way, from + way + kWall, from + kWall}, look.yardEdge * kStones, line, 0.08f);
        const float stones = std::round(glm::length(way) / kStone);
        for (float i = 1; i < stones; ++i) {
            const Vector2 left = from + way * (i / stones), right = left + glm::normalize(way) * kGap;
            add({left, right, right + kWall, left + kWall}, line, kNone, 0);
        }
    }
    // The rim has a dark line around it, and is lit from above.
    add(corners, kNone, line, 0.46f);
    add(corners, kNone, look.yardEdge * kShade, 0.32f);
    std::vector<Vector2> lit = corners;
    for (Vector2& corner : lit) corner.y += 0.05f;
    add(lit, kNone, look.yardEdge, 0.2f);
}

/// Finds a place where something of this size hides no unit and touches nothing else.
std::optional<Vector2> FindRoom(Vector2 size, const std::vector<Vector2>& taken, Random& random) {
    for (int attempt = 0; attempt < 30; ++attempt) {
        const Vector2 place{random.Float(-kSide, kSide), random.Float(kNear, kFar)};
        const bool isBehind = place.y > kYard.y;
        const bool isBeside = std::abs(place.x) >= (isBehind ? kWay : kYard.x) + size.x / 2;
        if (!isBeside && place.y > -kYard.y - size.y) continue;
        if (std::ranges::none_of(taken, [&](Vector2 other) {
                return std::hypot(other.x - place.x, other.y - place.y) < size.x * 0.7f;
            }))
            return place;
    }
    return std::nullopt;
}

/// Sets up the portal, which is only seen while the heroes go on to the next chapter.
void SetUpPortal(const Ref<SceneObject>& map) {
    Ref<SceneObject> portal = SceneObject::Create("Portal", map);
    portal->transform.SetLocalPosition(OnGround({0, kPortal}));
    portal->SetActive(false);
    portal->Add<EffectNextChapter>();
    portal->Add<Sprite>([](Sprite& sprite) {
        sprite.picture = "Scenery/Portal";
        sprite.size = {3.4f, 4.2f};
    });
    portal->Add<ParticleBurst>([](ParticleBurst& sparks) {
        sparks.color = {0.5f, 0.85f, 1, 1};
        sparks.rate = 25;
        sparks.loops = true;
    });
}

}  // namespace

Ref<SceneObject> ArenaScenery::Build() const {
    Ref<SceneObject> map = SceneObject::CreateTemplate(Name());
    Random random;
    random.Seed(static_cast<uint32_t>(Name().size() * 7 + things.size() * 3 + growths.size()));
    LayGround(map, *this, random);

    std::vector<Vector2> taken;
    for (const Thing& thing : things)
        for (int i = 0; i < thing.count; ++i) {
            taken.push_back(thing.place + thing.step * static_cast<float>(i));
            SetUp(map, thing.picture, taken.back(), thing.size, thing.color);
        }
    for (const Growth& growth : growths)
        for (int i = 0; i < growth.count; ++i) {
            const Vector2 size = growth.size * random.Float(1 - growth.variety, 1 + growth.variety);
            const auto place = FindRoom(size, taken, random);
            if (!place) continue;
            taken.push_back(*place);
            SetUp(map, growth.picture, *place, size, growth.color);
        }
    SetUpPortal(map);
    return map;
}

namespace {

/// Finds a map such as "Maps/Meadow", which is built at its first use.
Ref<SceneObject> FindMap(std::string_view path) {
    constexpr std::string_view kFolder = "Maps/";
    if (!path.starts_with(kFolder)) return nullptr;
    static Map<std::string, Ref<SceneObject>> built{kEmpty};
    Ref<SceneObject>& map = built[std::string(path)];
    if (map) return map;
    const std::string file = "Arenas/" + std::string(path.substr(kFolder.size()));
    if (Content::FileOf(file, {".json"}).empty()) return nullptr;
    if (const auto scenery = Assets::Load<ArenaScenery>(file)) map = scenery->Build();
    return map;
}
const bool isListening = (Templates::OnRequested().Add<&FindMap>(), true);

}  // namespace
}  // namespace talvenor
