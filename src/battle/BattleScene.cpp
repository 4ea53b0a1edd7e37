// The scene of every battle: the board, the camera over it, and whoever runs the fight.

#include <cmath>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/presentation/BattleHud.h"
#include "battle/presentation/EffectTemplates.h"
#include "engine/draw/Camera.h"
#include "engine/draw/CameraShaker.h"
#include "engine/draw/Shape.h"
#include "engine/scene/Scenes.h"
#include "foundation/GameTag.h"
#include "foundation/Timer.h"
#include "platform/PlatformUtils.h"

namespace talvenor {
namespace {

/// The cells are children of the board, column by column. Their looks are only for the eye.
Ref<SceneObject> BuildBoard() {
    Ref<SceneObject> board = SceneObject::Create("ChessBoard");
    board->Add<ChessBoardHexagon>();
    BoardGeometryHexagon::ChessBoardPosition = {-BoardGeometryHexagon::PointFromGrid({2, 2}, kOrigin).x, 0,
                                                -BoardGeometryHexagon::PointFromGrid({2, 3}, kOrigin).z};
    board->transform.SetPosition(BoardGeometryHexagon::ChessBoardPosition);
    for (int column = 0; column < ChessBoardHexagon::COLUMN; ++column)
        for (int row = 0; row < ChessBoardHexagon::ROW; ++row) {
            Ref<SceneObject> cell = SceneObject::Create("Cell", board);
            cell->tag = GameTag::ChessBoard;
            cell->transform.SetPosition(BoardGeometryHexagon::KPointFromGrid({column, row}));
            if (PlatformUtils::IsHeadless()) continue;
            cell->Add<Shape>([&](Shape& shape) {
                const bool isMine = !ChessBoardHexagon::IsGridEnemy({column, row});
                shape.radius = 1.1f;
                shape.color = isMine ? Color{0.20f, 0.32f, 0.36f, 1} : Color{0.36f, 0.26f, 0.27f, 1};
                shape.outline = {0.62f, 0.66f, 0.6f, 0.5f};
                shape.outlineWidth = 0.05f;
                shape.sortingOrder = -1;  // the ground, below everybody
            });
        }
    return board;
}

void BuildView() {
    Ref<SceneObject> rig = SceneObject::Create("CameraRig");
    rig->transform.SetPosition({0, 17, -11});
    rig->transform.LookAt({0, 0, -0.4f});
    rig->Add<CameraShaker>();
    Ref<SceneObject> camera = SceneObject::Create("MainCamera", rig);
    camera->tag = GameTag::MainCamera;
    camera->transform.SetLocalPosition(kOrigin);
    camera->transform.SetLocalRotation(kNoRotation);
    camera->Add<Camera>([](Camera& view) {
        view.fieldOfView = 62;
        view.background = {0.09f, 0.12f, 0.16f, 1};
    });
    Ref<SceneObject> hud = SceneObject::Create("Hud");
    hud->Add<BattleHud>();
    hud->Add<RisingTexts>();
    hud->Add<HudPainter>([](HudPainter& painter) { painter.sortingOrder = 1; });
}

}  // namespace

SCENE(scene_battle) {
    SceneObject::Create("Timer")->Add<Timer>([](Timer& timer) {
        timer.useCustomFixedUpdate = true;
        timer.timeUpdatePerSec = 60;
    });
    FillEffectPool();
    BuildBoard();
    if (!PlatformUtils::IsHeadless()) BuildView();
    SceneObject::Create("GameManager")->Add<GameManager>();
}

}  // namespace talvenor
