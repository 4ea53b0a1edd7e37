#include "battle/BattleScene.h"

#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/board/BattleLight.h"
#include "battle/board/CellNumbers.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/flow/BattleReport.h"
#include "battle/flow/TeamSetupBoard.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/presentation/EffectTemplates.h"
#include "battle/presentation/GameCameraPosition.h"
#include "battle/presentation/VFXDeathSystem.h"
#include "battle/replay/ReplayManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/CameraShaker.h"
#include "engine/draw/Shape.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "foundation/GameTag.h"
#include "foundation/Timer.h"
#include "items/runes/PlayerRuneManager.h"
#include "platform/PlatformUtils.h"

namespace talvenor {
namespace {

std::shared_ptr<Material> Mark(Color color) {
    return std::make_shared<Material>(Material{.colors = {{"_Color", color}}});
}

void MakeLooks(ChessBoardHexagon& board) {
    board.matRare = Mark({0.35f, 0.65f, 1, 0.8f});
    board.matEpic = Mark({0.75f, 0.45f, 1, 0.8f});
    board.matLegendary = Mark({1, 0.8f, 0.25f, 0.8f});
    board.matImmortal = Mark({1, 0.4f, 0.3f, 0.8f});
    board.matUltimate = Mark({0.4f, 1, 0.75f, 0.8f});
    board.matHidden = Mark({0.05f, 0.05f, 0.08f, 1});
}

/// Adds the ground of a cell and the mark that shows on it while a team is set up.
void MakeLooks(const Ref<SceneObject>& cell, bool isMine) {
    SceneObject::Create("Ground", cell)->Add<Shape>([&](Shape& shape) {
        shape.radius = 1.1f;
        shape.color = isMine ? Color{0.14f, 0.36f, 0.42f, 0.6f} : Color{0.44f, 0.2f, 0.26f, 0.55f};
        shape.outline = {1, 1, 1, 0.2f};
        shape.sortingOrder = -2;  // below the units
        shape.material = BattleLight::Cells();
    });
    cell->Add<Shape>([](Shape& shape) {
        shape.radius = 0.95f;
        shape.color = {1, 1, 1, 0.35f};
        shape.outline = {1, 1, 1, 0.8f};
        shape.sortingOrder = -1;
    });
}

/// Builds the board. Its cells are its children, column by column.
Ref<SceneObject> BuildBoard() {
    Ref<SceneObject> board = SceneObject::Create("ChessBoard");
    ChessBoardHexagon& cells = board->Add<ChessBoardHexagon>();
    BoardGeometryHexagon::ChessBoardPosition = {-BoardGeometryHexagon::PointFromGrid({2, 2}, kOrigin).x, 0,
                                                -BoardGeometryHexagon::PointFromGrid({2, 3}, kOrigin).z};
    board->transform.SetPosition(BoardGeometryHexagon::ChessBoardPosition);
    if (!PlatformUtils::IsHeadless()) {
        MakeLooks(cells);
        board->Add<BattleLight>();
        board->Add<CellNumbers>([](CellNumbers& numbers) { numbers.sortingOrder = 1; });
    }
    for (int column = 0; column < ChessBoardHexagon::COLUMN; ++column)
        for (int row = 0; row < ChessBoardHexagon::ROW; ++row) {
            Ref<SceneObject> cell = SceneObject::Create("Cell", board);
            cell->tag = GameTag::ChessBoard;
            cell->transform.SetPosition(BoardGeometryHexagon::KPointFromGrid({column, row}));
            if (!PlatformUtils::IsHeadless()) MakeLooks(cell, !ChessBoardHexagon::IsGridEnemy({column, row}));
        }
    return board;
}

void BuildView() {
    Ref<SceneObject> rig = SceneObject::Create("CameraRig");
    // The camera is far away and has a narrow lens, so units in the last row look nearly as large as those in
    // the first.
    rig->transform.SetPosition({0, 38.2f, -14.0f});
    rig->transform.LookAt({0, 0, 0.7f});
    rig->Add<CameraShaker>();
    Ref<SceneObject> camera = SceneObject::Create("MainCamera", rig);
    camera->tag = GameTag::MainCamera;
    camera->transform.SetLocalPosition(kOrigin);
    camera->transform.SetLocalRotation(kNoRotation);
    camera->Add<Camera>([](Camera& view) { view.background = {0.09f, 0.12f, 0.16f, 1}; });
    camera->Add<GameCameraPosition>([&](GameCameraPosition& places) {
        places.fieldOfView = 27.8f;
        places.posInBattle = camera->transform.Position();
        // During the team set-up, the whole board has to fit above the list of heroes.
        places.posInSetupTeam = places.posInBattle - 9.0f * camera->transform.Forward() - 3.6f * kForward;
        places.posInChangeChapter = places.posInBattle + 3.0f * kForward;
        // The camera is closer in the menu, where only a few units fight, with buttons around them.
        camera->transform.SetPosition(places.posInBattle + 5.5f * camera->transform.Forward() +
                                      0.6f * kForward);
    });
    Ref<SceneObject> arena = SceneObject::Create("ArenaManager");
    arena->Add<ArenaManager>([&](ArenaManager& manager) {
        manager.portalPoint = SceneObject::Create("PortalPoint", arena);
        manager.portalPoint->transform.SetPosition({0, 0, 7.6f});
        manager.enterPoint = SceneObject::Create("EnterPoint", arena);
        manager.enterPoint->transform.SetPosition({0, 0, -9});
    });
    SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/MainGameUI"));
    Ref<SceneObject> hud = SceneObject::Create("Hud");
    hud->Add<VFXDeathSystem>();
    hud->Add<HUDTextManager>(
        [](HUDTextManager& texts) { texts.sortingOrder = -1; });  // above bars, below widgets
}

}  // namespace

void BuildBattlefield() {
    SceneObject::Create("Timer")->Add<Timer>([](Timer& timer) {
        timer.useCustomFixedUpdate = true;
        timer.timeUpdatePerSec = 60;
    });
    FillEffectPool();
    BuildBoard();
    if (!PlatformUtils::IsHeadless()) BuildView();
    const Ref<SceneObject> manager = SceneObject::Create("GameManager");
    manager->Add<GameManager>();
    manager->Add<PlayerRuneManager>();  // before BattleReport, so that the report has its last heals
    manager->Add<BattleReport>();
    manager->Add<TeamSetupBoard>();
    SceneObject::Create("ReplayManager")->Add<ReplayManager>();
}

SCENE(scene_battle) { BuildBattlefield(); }

}  // namespace talvenor
