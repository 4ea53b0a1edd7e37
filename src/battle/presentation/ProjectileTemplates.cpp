#include "battle/presentation/ProjectileTemplates.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>

#include "battle/targeting/BaseProjectile.h"
#include "engine/draw/Painter.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/draw/Shape.h"
#include "engine/draw/Sprite.h"
#include "foundation/AutoRotate.h"
#include "platform/PlatformUtils.h"

namespace talvenor {
namespace {

constexpr Color kWood{0.5f, 0.33f, 0.18f, 1}, kSteel{0.82f, 0.86f, 0.92f, 1}, kFeather{0.95f, 0.95f, 0.9f, 1},
    kBrass{1, 0.85f, 0.4f, 1}, kPaint{0.85f, 0.25f, 0.2f, 1}, kFire{1, 0.55f, 0.15f, 1};

/// Shots are drawn at the height of a chest, whatever the height of their path. Only knives lie on the
/// ground.
constexpr float kShotHeight = 1;

/// A piece of a shaft that lies along the way, or across it.
struct Piece {
    Vector2 from, to;  // to the right and ahead
    float width;
    Color color;
    bool isPointed = false;  // a blade or a head
};

/// Draws all pieces in ink first, a little larger, so that the whole has an outline like the figures.
void Build(SceneObject& object, std::initializer_list<Piece> pieces, float lowest = kShotHeight) {
    constexpr float kInkWidth = 0.045f, kThicker = 1.3f;
    for (const bool isInk : {true, false})
        for (const Piece& piece : pieces)
            object.Add<LineRenderer>([&](LineRenderer& line) {
                const Vector2 way = piece.to - piece.from;
                const Vector2 more = isInk ? way * (kInkWidth / std::hypot(way.x, way.y)) : Vector2{0, 0};
                const Vector2 from = piece.from - more,
                              to = piece.to + more * (piece.isPointed ? 2.5f : 1.0f);
                line.points = {{from.x, 0, from.y}, {to.x, 0, to.y}};
                line.width = piece.width * kThicker + (isInk ? (piece.isPointed ? 4 : 2) * kInkWidth : 0);
                line.isPointed = piece.isPointed;
                line.color = line.endColor = isInk ? kInk : piece.color;
                line.lowest = lowest;
            });
}
void Arrow(SceneObject& object) {
    Build(object, {{{0, -0.45f}, {0, 0.4f}, 0.05f, kWood},
                   {{-0.11f, -0.56f}, {0, -0.34f}, 0.07f, kFeather},
                   {{0.11f, -0.56f}, {0, -0.34f}, 0.07f, kFeather},
                   {{0, 0.3f}, {0, 0.6f}, 0.2f, kSteel, true}});
}
void Javelin(SceneObject& object) {
    Build(object, {{{0, -0.9f}, {0, 0.5f}, 0.07f, kWood}, {{0, 0.45f}, {0, 0.95f}, 0.18f, kSteel, true}});
}
void Bolt(SceneObject& object) {
    Build(object, {{{0, -0.7f}, {0, 0.5f}, 0.12f, kWood},
                   {{0, -0.7f}, {0, -0.4f}, 0.24f, kPaint},
                   {{0, 0.4f}, {0, 0.9f}, 0.28f, kSteel, true}});
}
void Bullet(SceneObject& object) { Build(object, {{{0, -0.2f}, {0, 0.1f}, 0.1f, kBrass}}); }
void Rocket(SceneObject& object) {
    Build(object, {{{-0.16f, -0.25f}, {0.16f, -0.25f}, 0.1f, kSteel},
                   {{0, -0.3f}, {0, 0.25f}, 0.2f, kPaint},
                   {{0, 0.25f}, {0, 0.5f}, 0.2f, kSteel, true}});
}
void Crescent(SceneObject& object) {
    Build(object, {{{-0.5f, -0.25f}, {-0.25f, 0}, 0.08f, kFeather},
                   {{-0.25f, 0}, {0.25f, 0}, 0.13f, kFeather},
                   {{0.25f, 0}, {0.5f, -0.25f}, 0.08f, kFeather}});
}
void Knife(SceneObject& object) {
    Build(object,
          {{{0, -0.4f}, {0, -0.1f}, 0.1f, kWood},
           {{-0.12f, -0.1f}, {0.12f, -0.1f}, 0.06f, kBrass},
           {{0, -0.1f}, {0, 0.45f}, 0.15f, kSteel, true}},
          0);
}
void Hawk(SceneObject& object) {
    Build(object, {{{-0.55f, -0.15f}, {-0.15f, 0.1f}, 0.13f, kWood},
                   {{0.55f, -0.15f}, {0.15f, 0.1f}, 0.13f, kWood},
                   {{0, -0.35f}, {0, 0.2f}, 0.17f, kWood},
                   {{0, 0.2f}, {0, 0.34f}, 0.13f, kFeather},
                   {{0, 0.34f}, {0, 0.44f}, 0.06f, kBrass}});
}
/// Builds blades that spin. They are a child object, because the projectile itself has to look ahead.
void BuildBlades(SceneObject& object, std::initializer_list<Piece> pieces) {
    const Ref<SceneObject> blades = SceneObject::Create("Blades", &object);
    Build(*blades, pieces);
    blades->Add<AutoRotate>([](AutoRotate& spin) { spin.rotation = {0, 900, 0}; });
}
void Boomerang(SceneObject& object) {
    BuildBlades(object,
                {{{-0.5f, -0.3f}, {0, 0.1f}, 0.14f, kSteel}, {{0, 0.1f}, {0.5f, -0.3f}, 0.14f, kSteel}});
}
void ThrowingStar(SceneObject& object) {
    BuildBlades(object, {{{-0.4f, 0}, {0.4f, 0}, 0.1f, kSteel},
                         {{0, -0.4f}, {0, 0.4f}, 0.1f, kSteel},
                         {{-0.14f, 0}, {0.14f, 0}, 0.26f, kSteel}});
}
struct ProjectileLook {
    std::string_view part;                       // of the template's name
    void (*build)(SceneObject&);                 // builds the look from pieces
    const char* picture = nullptr;               // used if `build` is null
    std::string_view flight = "BaseProjectile";  // how normal attacks shoot it
} constexpr looks[] = {{"BouncingArrow", Arrow, nullptr, "LynnProjectile"},
                       {"Bouncing", nullptr, nullptr, "LynnProjectile"},
                       {"Arrow", Arrow},
                       {"Javelin", Javelin},
                       {"Ballista", Bolt, nullptr, "BallistaProjectile"},
                       {"Bullet", Bullet, nullptr, "StraightProjectile"},
                       {"Rocket", Rocket, nullptr, "CatapultProjectile"},
                       {"Slash", Crescent},
                       {"Knife", Knife},
                       {"Hawk", Hawk},
                       {"Boomerang", Boomerang},
                       {"Star", ThrowingStar},
                       {"Boulder", nullptr, "Scenery/Rock"},
                       {"Barrel", nullptr, "Scenery/Barrel"},
                       {"Grenade", nullptr, "Projectiles/Grenade"},
                       {"Friend", nullptr, "Projectiles/Friend"},
                       {"Machine", nullptr, "Projectiles/Machine"}};

void AddTrail(SceneObject& object, const ProjectileLook* look, Color color) {
    object.Add<ParticleBurst>([&](ParticleBurst& trail) {
        trail.burst = 0;
        trail.loops = true;
        // Knives and projectiles with a picture also lie on the ground.
        if (!look || (look->build && look->build != Knife)) trail.lowest = kShotHeight;
        trail.color = trail.endColor = look && look->build == Rocket ? kFire : color;
        trail.endColor.a = 0;
        trail.rate = 30;
        trail.startLifetime = 0.25f;
        trail.startSpeed = 0.3f;
        trail.startSize = look ? 0.2f : 0.45f;
    });
}

}  // namespace

Ref<SceneObject> MakeProjectileTemplate(std::string_view name, Color color) {
    const ProjectileLook* look =
        std::ranges::find_if(looks, [&](const ProjectileLook& l) { return name.find(l.part) != name.npos; });
    if (look == std::end(looks)) look = nullptr;
    Ref<SceneObject> object = SceneObject::CreateTemplate(name);
    object->Add(look ? look->flight : "BaseProjectile");
    if (look && !look->build && !look->picture) look = nullptr;
    if (BallistaProjectile* bolt = object->Get<BallistaProjectile>()) bolt->speed = 20;
    if (CatapultProjectile* stone = object->Get<CatapultProjectile>()) {
        stone->Height = 2;
        stone->EffectArea = "FireBurst";
    }
    if (PlatformUtils::IsHeadless()) return object;
    if (look && look->build) look->build(*object);
    if (!look || look->picture)  // without a look of its own it is a ball of light
        object->Add<Sprite>([&](Sprite& sprite) {
            sprite.picture = look ? look->picture : "Projectiles/Orb";
            if (!look) sprite.color = color;
            sprite.size = {0.7f, 0.7f};
            sprite.pivot = {0.5f, 0.5f};
        });
    AddTrail(*object, look, color);
    return object;
}

}  // namespace talvenor
