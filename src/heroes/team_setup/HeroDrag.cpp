#include "heroes/team_setup/HeroDrag.h"

#include <limits>
#include <optional>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"
#include "engine/core/Messages.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Pool.h"
#include "engine/scene/SceneObject.h"
#include "foundation/POOL.h"

namespace talvenor {
namespace {

constexpr const auto& kCells = ChessBoardHexagon::PLAYER_FORMATION;

int SlotOf(const Ref<AIController>& unit) {
    return ChessBoardHexagon::FormationSlot(kCells, unit->Character()->GridPoint());
}

/// Returns the place of the board below the finger. Returns nothing if the finger points above the horizon.
std::optional<Vector3> PointedAt() {
    const Ray ray = Camera::Main()->RayThrough(Input::Pointer());
    if (ray.direction.y >= 0) return std::nullopt;
    return ray.origin - ray.direction * (ray.origin.y / ray.direction.y);
}

void PutBack(const Ref<AIController>& unit) {
    if (unit)
        unit->GetTransform().SetPosition(
            BoardGeometryHexagon::KPointFromGrid(unit->Character()->GridPoint()));
}

}  // namespace

void HeroDrag::Follow() {
    if (std::exchange(isFollowing_, true)) return;
    Messages::Listen<&HeroDrag::OnHeroTapDown>(MessageType::OnHeroTapDown, this);
    Messages::Listen<&HeroDrag::OnHeroDrag>(MessageType::OnHeroDrag, this);
    Messages::Listen<&HeroDrag::OnHeroDrop>(MessageType::OnHeroDrop, this);
}

void HeroDrag::Stop() {
    Mark(-1);
    PutBack(std::exchange(other_, nullptr));
    PutBack(std::exchange(dragged_, nullptr));
    if (!std::exchange(isFollowing_, false)) return;
    Messages::StopListening<&HeroDrag::OnHeroTapDown>(MessageType::OnHeroTapDown, this);
    Messages::StopListening<&HeroDrag::OnHeroDrag>(MessageType::OnHeroDrag, this);
    Messages::StopListening<&HeroDrag::OnHeroDrop>(MessageType::OnHeroDrop, this);
}

/// Remembers where the finger has grabbed a hero, or else the feet would jump to the finger.
void HeroDrag::OnHeroTapDown(const Ref<SceneObject>& object) {
    const auto place = PointedAt();
    if (!dragged_ && object) depthToFinger_ = place ? object->transform.Position().z - place->z : 0;
}

void HeroDrag::OnHeroDrag(const Ref<SceneObject>& object) {
    const Ref<AIController> unit = object ? object->Get<AIController>() : nullptr;
    if (!dragged_ && unit && unit->IsPlayer() && SlotOf(unit) >= 0) dragged_ = unit;
}

/// Returns the place of the team that is nearest to the dragged hero.
int HeroDrag::SlotBelow() const {
    const Vector3 at = dragged_->GetTransform().Position();
    float nearest = std::numeric_limits<float>::max();
    int slot = 0;
    for (int i = 0; i < static_cast<int>(kCells.size()); ++i) {
        Vector3 away = BoardGeometryHexagon::KPointFromGrid(kCells[i]) - at;
        away.y = 0;
        if (const float distance = glm::length(away); distance < nearest) nearest = distance, slot = i;
    }
    return slot;
}

/// Marks a cell of the team, or none for -1.
void HeroDrag::Mark(int slot) {
    Pool& effects = Pool::Of(POOL::KEY);
    if (slot < 0) return effects.Return(std::exchange(mark_, nullptr));
    const Vector3 place = BoardGeometryHexagon::KPointFromGrid(kCells[slot]);
    if (!mark_) mark_ = effects.Spawn(POOL::FXTEAMSETUP_DRAPHERO, place, kNoRotation);
    mark_->transform.SetPosition(place);
}

void HeroDrag::OnFrame() {
    if (!dragged_) {  // it may have left the team meanwhile
        Mark(-1);
        return PutBack(std::exchange(other_, nullptr));
    }
    if (const auto place = PointedAt())
        dragged_->GetTransform().SetPosition(*place + Vector3(0, 0, depthToFinger_));

    const int slot = SlotBelow();
    Mark(slot == SlotOf(dragged_) ? -1 : slot);
    const Ref<SceneObject> there = Board().PieceAtGrid(kCells[slot]);
    Ref<AIController> below = there ? there->Get<AIController>() : nullptr;
    if (below == dragged_) below = nullptr;
    if (below != other_) PutBack(std::exchange(other_, below));
    if (other_)
        other_->GetTransform().SetPosition(
            BoardGeometryHexagon::KPointFromGrid(dragged_->Character()->GridPoint()));
}

void HeroDrag::OnHeroDrop() {
    if (!dragged_) return;
    const int from = SlotOf(dragged_), to = SlotBelow();
    const Ref<AIController> unit = std::exchange(dragged_, nullptr);
    other_ = nullptr;
    if (from == to)
        PutBack(unit);
    else
        Exchange(from, to);
    UnitLoader::ShowArrival(unit);
}

/// Exchanges two places on the board and in the team. One of them may be free.
void HeroDrag::Exchange(int from, int to) const {
    ChessBoardHexagon& board = Board();
    const Ref<SceneObject> moved = board.PieceAtGrid(kCells[from]), other = board.PieceAtGrid(kCells[to]);
    board.ReleasePiece(kCells[from]);
    board.ReleasePiece(kCells[to]);
    Formation& team = GameManager::instance->setup.Team();
    std::optional<HeroBoardInfo> heroes[2];
    for (int i = 0; i < 2; ++i)
        if (const HeroBoardInfo* hero = team.Find(i ? to : from)) heroes[i] = *hero;
    for (int i = 0; i < 2; ++i) {
        const int slot = i ? from : to;
        team.Remove(slot);
        if (heroes[i]) team[slot] = {heroes[i]->id, heroes[i]->instanceId, kCells[slot]};
        const Ref<SceneObject>& object = i ? other : moved;
        if (!object) continue;
        board.SetPlayerToBoard(object, kCells[slot]);
        object->Get<AIController>()->idxFormation = slot;
    }
}

}  // namespace talvenor
