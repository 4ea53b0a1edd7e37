// Makes templates for the pool "QEV" where no artist has made one yet: a projectile if the name ends in that
// word, and otherwise an effect in a colour of its own.

#include <utility>

#include "battle/presentation/FxParticlePlayer.h"
#include "battle/presentation/PlainEffect.h"
#include "battle/presentation/ProjectileTemplates.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/draw/Shape.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Pool.h"
#include "engine/text/Strings.h"
#include "foundation/POOL.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"

namespace talvenor {
namespace {

/// How an effect looks, by a part of its name, such as "FrostBurst".
constexpr struct {
    std::string_view part;
    Color color;
    const char* spark = nullptr;  // what flies off
} kLooks[] = {{"Skin1_", {0.72f, 0.45f, 0.95f, 1}},
              {"Skin2_", {1, 0.8f, 0.25f, 1}},
              {"Skin3_", {0.6f, 0.9f, 1, 1}},
              {"Skin4_", {1, 0.5f, 0.45f, 1}},
              {"Skin5_", {0.9f, 0.97f, 1, 1}},
              {"Skin6_", {1, 0.55f, 0.8f, 1}},
              {"Heal", {0.5f, 1, 0.5f, 1}, "Drawn/spark_leaf"},
              {"Fire", {1, 0.5f, 0.15f, 1}, "Drawn/spark_flame"},
              {"Frost", {0.55f, 0.85f, 1, 1}, "Drawn/spark_snow"},
              {"Ice", {0.55f, 0.85f, 1, 1}, "Drawn/spark_snow"},
              {"Holy", {1, 0.95f, 0.6f, 1}, "Drawn/spark_star"},
              {"Shadow", {0.6f, 0.35f, 0.9f, 1}, "Drawn/spark_ghost"},
              {"Poison", {0.5f, 0.85f, 0.2f, 1}, "Drawn/spark_skull"},
              {"Lightning", {0.8f, 0.8f, 1, 1}, "Drawn/spark_bolt"},
              {"Magic", {0.8f, 0.5f, 1, 1}},
              {"Shield", {0.6f, 0.8f, 1, 1}},
              {"Critical", {1, 0.4f, 0.3f, 0.6f}},
              {"Trail", {1, 1, 0.9f, 0.7f}},
              {"Slash", {1, 1, 0.9f, 1}},
              {"Victory", {1, 0.85f, 0.3f, 1}, "Icons/star"},
              {"Select", {1, 0.85f, 0.3f, 1}},
              {"Enemy", {1, 0.35f, 0.3f, 1}},
              {"Ally", {0.4f, 0.8f, 1, 1}},
              {"Water", {0.3f, 0.65f, 0.95f, 1}, "Drawn/spark_drop"},
              {"Stone", {0.95f, 0.9f, 0.8f, 1}, "Drawn/spark_rock"},
              {"Wind", {0.85f, 1, 0.95f, 1}, "Drawn/spark_feather"},
              {"Hawk", {0.8f, 0.56f, 0.32f, 1}, "Drawn/spark_feather"},
              {"Beast", {1, 0.62f, 0.25f, 1}, "Drawn/spark_paw"},
              {"Goblin", {0.6f, 0.9f, 0.35f, 1}}};

Color ColorOf(std::string_view name) {
    for (const auto& look : kLooks)
        if (name.find(look.part) != name.npos) return look.color;
    return {1, 0.9f, 0.75f, 1};
}
std::string SparkOf(std::string_view name) {
    for (const auto& look : kLooks)
        if (look.spark && name.find(look.part) != name.npos) return look.spark;
    return "Theme/spark";
}

/// The kind of an effect, by a part of its name, such as "FrostBurst".
constexpr std::pair<std::string_view, PlainEffectKind> kKinds[] = {
    {"Chain", PlainEffectKind::Chain},   {"SlashHit", PlainEffectKind::Slash},
    {"Trail", PlainEffectKind::Slash},   {"Hit", PlainEffectKind::Hit},
    {"Burst", PlainEffectKind::Burst},   {"Wave", PlainEffectKind::Wave},
    {"Field", PlainEffectKind::Field},   {"Burn", PlainEffectKind::Burn},
    {"Shield", PlainEffectKind::Shield}, {"Heal", PlainEffectKind::Heal},
    {"Rage", PlainEffectKind::Rage},     {"Weakness", PlainEffectKind::Weakness},
    {"Frog", PlainEffectKind::Frog},     {"Block", PlainEffectKind::Ice},
    {"Aim", PlainEffectKind::Aim},       {"Hawk", PlainEffectKind::Hawk},
    {"Totem", PlainEffectKind::Totem},   {"Fx_Ulti", PlainEffectKind::Field},
    {"Select", PlainEffectKind::Burst}};

Ref<SceneObject> MakeEffect(std::string_view name) {
    Ref<SceneObject> object = SceneObject::CreateTemplate(name);
    for (const auto& [part, kind] : kKinds) {
        if (name.find(part) == name.npos) continue;
        object->Add<PlainEffect>([&](PlainEffect& effect) {
            effect.kind = kind;
            effect.color = ColorOf(name);
            effect.spark = SparkOf(name);
            if (effect.IsOnGround()) effect.sortingOrder = -1;
            if (kind == PlainEffectKind::Rage || kind == PlainEffectKind::Weakness)
                effect.depthOffset = 0.1f;  // behind the unit, which stays visible under many of them
        });
        return object;
    }
    // "FireSparks" fly until the effect ends. They stay behind when the unit moves, so they are a trail, too.
    const bool isLasting = name.ends_with("Sparks");
    object->Add<ParticleBurst>([&](ParticleBurst& particles) {
        particles.color = particles.endColor = ColorOf(name);
        particles.endColor.a = 0;
        particles.picture = SparkOf(name);
        particles.burst = isLasting ? 0 : 10;
        particles.rate = isLasting ? 16 : 0;
        particles.loops = isLasting;
        particles.lowest = isLasting ? 0.8f : 0;
        particles.startSize = 0.32f;
        particles.startSpeed = isLasting ? 1 : 2;
        particles.startLifetime = 0.5f;
        if (name.find("Victory") != name.npos) {
            particles.loops = true;
            particles.burst = 0;
            particles.rate = 16;
            particles.depthOffset = 0.5f;  // behind the unit
            particles.startSize = 0.2f;
            particles.startSpeed = 1.1f;
            particles.startLifetime = 0.8f;
            particles.spread = 90;
        } else if (name.ends_with("Aura")) {  // a few sparks that rise all the time
            particles.loops = true;
            particles.burst = 0;
            particles.rate = 4;
            particles.startSpeed = 1.2f;
            particles.startLifetime = 1.2f;
            particles.spread = 40;
            particles.depthOffset = 0.1f;  // behind the unit
        }
    });
    return object;
}

/// Makes the sign at the feet of a hero whose race or class has a synergy. It is on the left for a race, and
/// on the right for a class, because a hero can have both.
Ref<SceneObject> MakeSynergySign(std::string_view name, bool isRace) {
    Ref<SceneObject> object = SceneObject::CreateTemplate(name);
    object->Add<Sprite>([&](Sprite& sign) {
        sign.picture = "Drawn/img_high_" + ToLower(name);
        sign.size = {0.48f, 0.48f};
        sign.pivot = {isRace ? 1 : 0, 0.95f};
        sign.depthOffset = -0.05f;  // over the hero's own feet
    });
    return object;
}

/// Makes an effect that a boss carries all the time. It bursts when the boss is hit, or when it loses a
/// chest.
Ref<SceneObject> MakeBossEffect(std::string_view name) {
    const bool isChest = name.find("Chest") != name.npos;
    Ref<SceneObject> object = SceneObject::CreateTemplate(name);
    ParticleBurst& burst = object->Add<ParticleBurst>([&](ParticleBurst& particles) {
        particles.playsAtOnce = false;
        if (isChest) particles.picture = "Icons/gold";
        particles.burst = isChest ? 24 : 6;
        particles.startSize = 0.4f;
        particles.startSpeed = isChest ? 6 : 3;
        particles.startLifetime = isChest ? 1.2f : 0.4f;
        particles.gravity = isChest ? 9 : 0;
    });
    object->Add<FxParticlePlayer>([&](FxParticlePlayer& player) { player.particles = {&burst}; });
    return object;
}

/// Makes a line on the ground that shows the path of a shot.
Ref<SceneObject> MakeLine(std::string_view name) {
    Ref<SceneObject> object = SceneObject::CreateTemplate(name);
    object->Add<Shape>([&](Shape& line) {
        line.sortingOrder = -1;
        line.color = line.outline = ColorOf(name);
        line.color.a = 0.25f;
        line.outline.a = 0.6f;
        line.kind = ShapeKind::Polygon;
        line.corners = {{-0.3f, 0.8f}, {0.3f, 0.8f}, {0.3f, 13}, {-0.3f, 13}};
    });
    return object;
}

/// Makes a ring below a unit, or the mark of a cell. The code that shows it can set its colour.
Ref<SceneObject> MakeMark(std::string_view name) {
    Ref<SceneObject> object = SceneObject::CreateTemplate(name);
    const bool isTarget = name == POOL::FXTEAMSETUP_DRAPHERO;  // where a dragged hero would land
    object->Add<Shape>([&](Shape& mark) {
        mark.sortingOrder = -1;
        mark.kind = name == "EffectSynery" ? ShapeKind::Disc : ShapeKind::Hexagon;
        mark.radius = isTarget ? 0.9f : 0.6f;
        mark.outline = isTarget ? Color{1, 0.8f, 0.2f, 1} : Color{1, 1, 1, 0.8f};
        mark.color = mark.outline;
        mark.color.a = isTarget ? 0.5f : 0.15f;
    });
    return object;
}

Ref<SceneObject> MakeTemplate(std::string_view name) {
    if (name == "EffectSynery" || name == "HighLighRange" || name == POOL::FXTEAMSETUP_DRAPHERO)
        return MakeMark(name);
    if (name.ends_with("Projectile")) return MakeProjectileTemplate(name, ColorOf(name));
    if (name.starts_with("Fx") && name.find("Boss") != name.npos) return MakeBossEffect(name);
    if (ParseEnum<ERace>(name)) return MakeSynergySign(name, true);
    if (ParseEnum<EClass>(name)) return MakeSynergySign(name, false);
    return name.ends_with("Line") ? MakeLine(name) : MakeEffect(name);
}

}  // namespace

void FillEffectPool() {
    for (std::string_view name : {POOL::KEY, POOL::REPLAY}) {
        Pool& pool = Pool::Of(name);
        pool.OnMissing.Remove<&MakeTemplate>();
        pool.OnMissing.Add<&MakeTemplate>();
    }
}

}  // namespace talvenor
