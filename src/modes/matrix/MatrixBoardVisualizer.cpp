#include "modes/matrix/MatrixBoardVisualizer.h"

#include <fmt/core.h>

#include <cmath>
#include <utility>

#include "engine/draw/Camera.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/scene/Pool.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "foundation/POOL.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "modes/matrix/BoardSign.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/PopupMatrixGame.h"
#include "modes/matrix/TileMatrixComp.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

constexpr float kEffectHeight = 0.6f;  // of effects over their tile
constexpr float kEffectSeconds = 3;    // seconds

Pool& Effects() { return Pool::Of(POOL::KEY_MATRIX); }

/// Makes the template of an effect: a picture for objects that fly, and coloured particles for all others.
Ref<SceneObject> MakeTemplate(std::string_view name) {
    const Ref<SceneObject> object = SceneObject::CreateTemplate(name);
    constexpr std::pair<std::string_view, std::string_view> kPictures[] = {
        {"FxTextTile", ""},
        {"matrix_key", "board_key"},
        {"vigilantHit", "board_normal_enemy"},
        {"CanonBullet_Projectile", "board_bullet"},
        {"Bomb_Projectile", "board_small_bomb"},
        {"Boomerang_Projectile", "board_boomerang"},
        {"Ghoul_BuffHeal_Projectile", "icon_sparkles"}};
    for (const auto& [effect, picture] : kPictures)
        if (effect == name) {
            object->Add<BoardSign>([picture = picture](BoardSign& sign) {
                sign.picture = picture;
                sign.sortingOrder = 3;
            });
            return object;
        }
    constexpr std::pair<std::string_view, Color> kColors[] = {{"Explode", {1, 0.55f, 0.15f, 1}},
                                                              {"Heal", {0.5f, 1, 0.5f, 1}},
                                                              {"Electro", {0.7f, 0.85f, 1, 1}},
                                                              {"Remove", {0.8f, 0.75f, 0.65f, 1}}};
    object->Add<ParticleBurst>([&](ParticleBurst& particles) {
        particles.sortingOrder = 2;
        particles.burst = 18;
        particles.startSize = 0.56f;
        particles.startSpeed = 3.2f;
        particles.startLifetime = 0.55f;
        particles.color = {1, 0.9f, 0.6f, 1};
        for (const auto& [part, color] : kColors)
            if (name.find(part) != name.npos) particles.color = color;
    });
    return object;
}

Vector3 Over(const TileMatrixComp& tile) { return tile.GetTransform().Position() + kEffectHeight * kUp; }

}  // namespace

void MatrixBoardVisualizer::OnCreated() {
    matrixBoard = Owner().Get<MatrixBoard>();
    Effects().OnMissing.Remove<&MakeTemplate>();
    Effects().OnMissing.Add<&MakeTemplate>();
}

// --- Effects

void MatrixBoardVisualizer::SpawnFx(std::string_view effect, const TileMatrixComp& tile) {
    Effects().Return(Effects().Spawn(effect, Over(tile), kNoRotation, &Owner()), kEffectSeconds);
}

Ref<SceneObject> MatrixBoardVisualizer::Fly(std::string_view effect, Vector3 from, Vector3 to, float seconds,
                                            std::function<void()> arrives) {
    const Ref<SceneObject> object = Effects().Spawn(effect, from, kNoRotation, &Owner());
    Tween::MoveTo(object, to, seconds).Eased(Ease::Linear).OnComplete([object, arrives = std::move(arrives)] {
        Effects().Return(object);
        if (arrives) arrives();
    });
    return object;
}

Ref<SceneObject> MatrixBoardVisualizer::SpawnFxTranslate(std::string_view effect, std::string_view after,
                                                         const TileMatrixComp& from, const TileMatrixComp& to,
                                                         float seconds) {
    return Fly(effect, Over(from), Over(to), seconds,
               [self = Ref(this), after = std::string(after), to = Ref(&to)] {
                   if (self && to) self->SpawnFx(after, *to);
               });
}

void MatrixBoardVisualizer::Rise(const TileMatrixComp& tile, std::string text, Color color) {
    constexpr float kHeight = 1.6f;
    const Ref<SceneObject> object = Fly("FxTextTile", Over(tile), Over(tile) + kHeight * kUp, 1);
    auto* sign = object->Get<BoardSign>();
    sign->text = std::move(text);
    sign->color = color;
}

static std::string Percent(float share) { return WithUnit(fmt::format("{:.4g}", share * 100), "%"); }

// Damage is green and healing red, because what is bad for enemies is good for the player.
void MatrixBoardVisualizer::ShowDamage(const TileMatrixComp& tile, float share) {
    Rise(tile, "-" + Percent(share) + "HP", {0.5f, 1, 0.45f, 1});
}
void MatrixBoardVisualizer::ShowHeal(const TileMatrixComp& tile, float share) {
    Rise(tile, "+" + Percent(share) + "HP", {1, 0.45f, 0.4f, 1});
}

void MatrixBoardVisualizer::PlayTileVFX(const TileMatrixComp& tile) {
    using Helper = GameMatrixBoardHelper;
    const EMatrixTile kind = tile.ETile;
    if (Helper::IsHidden(kind)) {
        const auto* below = tile.confTileInfo();
        SpawnFx(below && below->tile != EMatrixTile::EMPTY ? "RemoveTile_Item" : "RemoveTile", tile);
    } else if (Helper::IsItemTile(kind) || Helper::IsObjectTile(kind) || kind == EMatrixTile::WOOD_CHEST ||
               kind == EMatrixTile::RUNE) {
        SpawnFx("DissappearItem", tile);
    }
}

void MatrixBoardVisualizer::PlayTileTriggerAbilityVFX(const TileMatrixComp& cannon,
                                                      const TileMatrixComp& last, float seconds) {
    constexpr float kInPicture = 45;  // there the ball flies to the upper right
    const Vector3 way = last.GetTransform().Position() - cannon.GetTransform().Position();
    SpawnFxTranslate("CanonBullet_Projectile", "CanonBullet_Explode", cannon, last, seconds)
        ->Get<BoardSign>()
        ->angle = glm::degrees(std::atan2(way.z, way.x)) - kInPicture;
}

void MatrixBoardVisualizer::PlayTileTriggerAbilityVFXToPlayerStatus(const TileMatrixComp& tile,
                                                                    std::function<void()> arrives) {
    constexpr float kFlight = 0.75f;
    const auto game = ShownDialog<PopupMatrixGame>();
    const Ref<Camera> camera = Camera::Find("MainCamera");
    if (!game || !camera) return;
    const auto start = ScreenPoint::Of(Over(tile), camera.Get());
    if (!start) return;
    // Flies to the heroes' button, which shows the hit, and so in front of the bar around that button.
    const auto corners = game->btnHeroes->Get<Box>()->WorldCorners();
    const Ref<SceneObject> hit =
        Fly("vigilantHit", Vector3(start->place, 0), (corners[0] + corners[2]) * 0.5f, kFlight,
            [arrives = std::move(arrives)] {
                if (const auto screen = ShownDialog<PopupMatrixGame>()) screen->PlayUIFxHitStatus();
                arrives();
            });
    hit->SetParent(&game->Owner());
    hit->layer = kLayerUI;
    auto* sign = hit->Get<BoardSign>();
    sign->sortingOrder = 0;
    sign->size = BoardSign().size * start->scale;
}

void MatrixBoardVisualizer::PlayKeyOpenGate(const TileMatrixComp& from, const TileMatrixComp& gate,
                                            float seconds) {
    SpawnFxTranslate("matrix_key", "DissappearItem", from, gate, seconds);
}

void MatrixBoardVisualizer::DespawnAllFx() { Effects().ReturnAll(); }

// --- Highlighted tiles

void MatrixBoardVisualizer::UpdateHighlightTiles() {
    for (const Ref<TileMatrixComp>& tile : matrixBoard->ListTileComp) {
        const bool isShut = tile->ETile == EMatrixTile::BLOCKED ||
                            (tile->ETile == EMatrixTile::UNKNOWN && !matrixBoard->IsReachable(tile->Index));
        tile->tint = isShut ? colorDim : colorHighlight;
        tile->isTarget = false;
    }
}

void MatrixBoardVisualizer::HighlightTarget() {
    for (const Ref<TileMatrixComp>& tile : matrixBoard->ListTileComp) {
        tile->isTarget = matrixBoard->SelectTargetParam.listTargets.Contains(tile->ETile);
        tile->tint = tile->isTarget ? colorHighlight : colorDim;
    }
}
void MatrixBoardVisualizer::ResetHighlightTarget() { UpdateHighlightTiles(); }

// --- Treasure floors

static void Appear(const TileMatrixComp& tile, float delay) {
    tile.Owner().transform.SetLocalScale(Vector3(0.1f));
    Tween::ScaleTo(&tile.Owner(), 1, 0.4f).Delayed(delay);
}
void MatrixBoardVisualizer::PlayChestAppear() {
    constexpr float kUntilSeen = 1;  // the screen is still dark when the player arrives
    matrixBoard->chestCrystal->isChestOpen = false;
    Appear(*matrixBoard->chestCrystal, kUntilSeen);
}
void MatrixBoardVisualizer::PlayChestOpen() {
    matrixBoard->chestCrystal->isChestOpen = true;
    Tween::PunchScale(&matrixBoard->chestCrystal->Owner(), Vector3(0.15f), 0.6f);
    SpawnFx("DissappearItem", *matrixBoard->chestCrystal);
}
void MatrixBoardVisualizer::PlayChestClaimedAlready() { matrixBoard->chestCrystal->isChestOpen = true; }
void MatrixBoardVisualizer::PlayDoorOpen() { Appear(*matrixBoard->doorFloorChest, 0); }

}  // namespace talvenor
