#include "battle/presentation/GameCameraPosition.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/Shaker.h"
#include "battle/units/AIController.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "foundation/GameSpeed.h"
#include "foundation/Timer.h"
#include "heroes/HeroSignals.h"
#include "modes/ModeSignals.h"

namespace talvenor {

DESCRIBE(GameCameraPosition, MEMBERS(posInSetupTeam, posInBattle, posInChangeChapter));

static constexpr float kUpright = 9.0f / 16;

void GameCameraPosition::OnCreated() {
    using Me = GameCameraPosition;
    posOnInit = GetTransform().Position();
    Messages::Listen<&Me::Return>(MessageType::OnResetGame, this);
    Messages::Listen<&Me::OnPreparePhase>(MessageType::OnPreparePhase, this);
    Messages::Listen<&Me::OnPreparePhase>(MessageType::OnPrepareTestHeroPhase, this);
    Messages::Listen<&Me::OnPreparePhase>(MessageType::OnStartReplay, this);
    Messages::Listen<&Me::OnShowPopupSetupTeam>(MessageType::OnShowPopupSetupTeam, this);
    Messages::Listen<&Me::Return>(MessageType::OnClosePopupSetupTeam, this);
    Messages::Listen<&Me::OnBeginChangeNextChapter>(MessageType::OnBeginChangeNextChapter, this);
    Messages::Listen<&Me::OnCompletedLoadNewMap>(MessageType::OnCompletedLoadNewMap, this);
}

Ref<GameCameraPosition> GameCameraPosition::Current() {
    const Ref<Camera> camera = Camera::Find("MainCamera");
    return camera ? camera->Owner().Get<GameCameraPosition>() : nullptr;
}

void GameCameraPosition::ZoomInBriefly(Vector3 place) {
    constexpr float kHalt = 0.09f, kApart = 4;  // seconds at normal speed
    const float pace = Timer::FixedTimeSecond();
    if (Clock::UnscaledTime() - zoomedAt_ < kApart * pace || !DataShakeManger::CanShake()) return;
    zoomTarget_ = place;
    zoomedAt_ = Clock::UnscaledTime();
    GameSpeed::Instance().FreezeFor(kHalt * pace);
}

/// Returns how far the camera has come closer, from 0 to 1, `seconds` after it began to.
static float Push(float seconds) {
    constexpr float kThere = 0.12f, kBack = 0.7f;
    const float share = seconds < kThere ? seconds / kThere : 1 - (seconds - kThere) / kBack;
    return share <= 0 ? 0 : share * share * (3 - 2 * share);
}

void GameCameraPosition::OnLateFrame() {
    constexpr float kWidest = 0.66f, kTiles = 1.25f, kHalfDegree = std::numbers::pi_v<float> / 360;
    Camera& camera = *Owner().Get<Camera>();
    // Wide screens show the fight larger. During the team set-up there is no room for that above the list of
    // heroes.
    const float more = showsTiles && GetTransform().Position() == posOnInit ? kTiles : 1;
    const float taller = more * kUpright / std::min(camera.Aspect(), IsAtSetup() ? kUpright : kWidest);
    const float half = std::tan(fieldOfView * kHalfDegree) * taller;

    // Zooms out fast, so that no unit is cut off, and in slowly, so that the camera isn't always moving.
    constexpr float kCloser = 1.2f, kFarther = 0.25f, kAside = 0.7f;
    const CloseUp wanted = Fight({half * camera.Aspect(), half});
    const float pace = Timer::FixedTimeSecond();  // at double speed units leave the picture twice as soon
    const auto share = [&](float seconds) { return 1 - std::exp(-Clock::FrameTime() / (seconds * pace)); };
    closeUp_.zoom += (wanted.zoom - closeUp_.zoom) * share(wanted.zoom > closeUp_.zoom ? kCloser : kFarther);
    closeUp_.taller += (wanted.taller - closeUp_.taller) * share(kAside);
    // Follows leaps fast, and small steps slowly.
    constexpr float kFaster = 10;
    const Vector2 aside = wanted.middle - closeUp_.middle;
    closeUp_.middle += aside * share(kAside / (1 + kFaster * glm::length(aside) * closeUp_.zoom / half));
    // Heroes at the edge are never cut off.
    const float spare = std::max(0.0f, half * camera.Aspect() / closeUp_.zoom - wanted.reach);
    closeUp_.middle.x = std::clamp(closeUp_.middle.x, wanted.middle.x - spare, wanted.middle.x + spare);
    closeUp_.middle.y += std::max(0.0f, wanted.lowest - closeUp_.middle.y) * share(kFarther);

    constexpr float kPushCloser = 0.08f, kPushAside = 0.1f;
    const float push = Push(Clock::UnscaledTime() - zoomedAt_);
    const Vector3 place = FromRest(zoomTarget_);
    const Vector2 middle =
        closeUp_.middle + (Vector2{place} / place.z - closeUp_.middle) * (kPushAside * push);
    camera.taller = closeUp_.taller;
    camera.fieldOfView = std::atan(half / closeUp_.zoom / (1 + kPushCloser * push)) / kHalfDegree;
    GetTransform().SetLocalEulerAngles(Vector3{-std::atan(middle.y), std::atan(middle.x), 0} /
                                       (2 * kHalfDegree));
}

/// Returns how much farther apart the board's rows lie on a tall screen than at 9:16.
float GameCameraPosition::Spread() const {
    constexpr float kSpread = 0.65f;  // the share of the room that the rows take
    return 1 + kSpread * (kUpright / std::min(Owner().Get<Camera>()->Aspect(), kUpright) - 1);
}

GameCameraPosition::CloseUp GameCameraPosition::AtRest() const {
    constexpr float kAtSetup = 1.28f, kInMenu = 1.1f;
    constexpr float kAboveChest = 0.016f;  // how far the menu's fight is moved up
    if (IsAtSetup()) {
        constexpr float kBelowTitle = 0.016f;  // how far the board is moved down
        return {.middle = {0, kBelowTitle}, .taller = kAtSetup * Spread()};
    }
    if (showsTiles) return {};
    return {.middle = {0, -kAboveChest}, .taller = kInMenu};
}

GameCameraPosition::Room GameCameraPosition::RoomBetweenPanels() const {
    constexpr float kButtons = 0.07f;
    Room room{kButtons, 1 - kButtons};
    for (const Ref<Box>& panel : panels) {
        if (!panel || !panel->Owner().IsShown()) continue;
        const auto corners = panel->WorldCorners();
        const float low = corners[0].y / Screen::Size().y, high = corners[1].y / Screen::Size().y;
        if (low + high < 1)
            room.low = std::max(room.low, high);
        else
            room.high = std::min(room.high, low);
    }
    return room;
}

/// Returns the offset of a place from the camera at rest: to the side, upwards and away.
Vector3 GameCameraPosition::FromRest(Vector3 place) const {
    const Transform& rest = Owner().Parent()->transform;
    const Vector3 away = place - GetTransform().Position();
    return {glm::dot(away, rest.Right()), glm::dot(away, rest.Up()),
            std::max(1.0f, glm::dot(away, rest.Forward()))};
}

/// Returns the close-up that shows all fighting units. `half` is how far the whole view reaches from its
/// middle.
GameCameraPosition::CloseUp GameCameraPosition::Fight(Vector2 half) const {
    const GameManager* game = GameManager::instance.Get();
    if (IsAtSetup() || !game || !game->heroesManager || game->gamePhase() == GamePhase::NONE) return AtRest();
    // Rows lie farther apart where there is room, so that heroes hide less of each other.
    const auto [bottom, top] = RoomBetweenPanels();
    const float taller = (0.68f + 0.72f * (top - bottom)) * Spread();
    if (game->IsPreparePhase()) return {.taller = taller};
    constexpr float kAside = 1.25f, kAbove = 0.5f, kBelow = 0.9f;  // space around a unit, in the world
    constexpr float kWide = 0.6f;       // to each side, as a share of its height, for raised arms and weapons
    constexpr float kFarthest = 0.8f;   // shows all rows of the board on a wide screen
    constexpr float kClosest = 1.6f;    // some of the land around the board stays in the picture
    constexpr float kLandAbove = 0.2f;  // how much of the spare room the land behind the board takes
    Vector2 low{1e6f}, high{-1e6f};
    const ChessManager& roster = *game->heroesManager;
    // Units of a replay take no part in a fight, so they are in the first list only.
    for (const Ref<AIController>& unit : game->isReplay ? roster.listHeroOnBoard : roster.listUnitOnBoard) {
        if (!unit || !unit->Owner().IsShown() || !unit->Character()->IsAlive()) continue;
        const Vector3 feet = FromRest(unit->Character()->Position());
        const float height = unit->hudController ? unit->hudController->Top() : 0;
        const float aside = std::max(kAside, height * kWide);
        low = {std::min(low.x, (feet.x - aside) / feet.z),
               std::min(low.y, (feet.y * taller - kBelow) / feet.z)};
        high = {std::max(high.x, (feet.x + aside) / feet.z),
                std::max(high.y, (feet.y * taller + height + kAbove) / feet.z)};
    }
    if (low.x > high.x) return {.taller = taller};
    const Vector2 size = (high - low) / 2.0f;
    const float zoom =
        std::clamp(std::min(half.x / size.x, half.y * (top - bottom) / size.y), kFarthest, kClosest);
    const float spare = std::max(0.0f, half.y / zoom * (top - bottom) - size.y);
    const float middle = (low.y + high.y) / 2 + half.y / zoom * (1 - top - bottom) + kLandAbove * spare;
    const float lowest = high.y - half.y / closeUp_.zoom * (2 * top - 1);
    return {{(low.x + high.x) / 2, middle / taller}, zoom, taller, size.x, lowest / taller};
}

bool GameCameraPosition::IsAtSetup() const { return GetTransform().Position() == posInSetupTeam; }

void GameCameraPosition::Jump(Vector3 place) {
    Tween::StopAll(&Owner());
    GetTransform().SetPosition(place);
    closeUp_ = AtRest();
}
void GameCameraPosition::Glide(Vector3 place) {
    constexpr float kSeconds = 0.75f;
    Tween::StopAll(&Owner());
    Tween::MoveTo(&Owner(), place, kSeconds);
}

}  // namespace talvenor
