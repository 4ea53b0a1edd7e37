#include <cmath>
#include <optional>

#include "app/tutorial/PopupGuide.h"
#include "app/tutorial/TutorialBaseBehaviour.h"
#include "app/tutorial/TutorialManager.h"
#include "app/tutorial/steps/FindHero.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/units/AIController.h"
#include "battle/units/BeUserControlled.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/UISetupHero.h"
#include "ui/UIManager.h"

namespace talvenor {

/// Lets the player drag a hero to another place in the team, and shows the move with a hand. Wherever the
/// player drops the hero, it goes to the intended place. A hero who stood there moves to the free place.
class TutorialDragDropHeroBehaviour : public TutorialBaseBehaviour {
public:
    Text nameTarget;
    Text nameDesTransform;  // the object at which the hand's movement ends
    Vector2 guideOffset{0};
    float timeLerp = 0.1f;  // share of the remaining way that the hand moves in a 60th of a second
    float timeDelayLoop = 0.5f, timeDelayDrag = 0.5f;
    int targetIdxFormation = 0;
    Text text;                // text key of the hint, as in GuideContent::content
    Vector2 offsetDialog{0};  // place of the hint, from the middle of the screen

    void OnInit() override {
        target_ = FindHero(nameTarget);
        // The hero isn't on the board, or is already in its place.
        if (!target_ || Slot() == targetIdxFormation) return Complete();
        const Ref<SceneObject> destination = Scenes::Find(nameDesTransform);
        if (!destination) return LogError("Cannot find object destination = {}", nameDesTransform);
        MakeMovable();
        TutorialManager::Instance()->popupGuide->ShowHint(text, offsetDialog);
        hand_ = TutorialManager::Instance()->handDragGuide;
        const Box& screen = *hand_->Get<Box>()->ParentBox();
        start_ = PlaceOf(target_->GetTransform().Position(), screen);
        end_ = PlaceOf(destination->transform.Position(), screen);
        BeginGesture();
        Messages::Listen<&TutorialDragDropHeroBehaviour::OnHeroDrag>(MessageType::OnHeroDrag, this);
        Messages::Listen<&TutorialDragDropHeroBehaviour::OnHeroDrop>(MessageType::OnHeroDrop, this);
    }

    void OnUpdate() override {
        if (!hand_) return;
        if (!target_ || GameManager::IsInBattle()) return End();
        if (isDragged_) return FollowFinger();
        if (IsCovered()) return hand_->SetActive(false);
        if (!hand_->IsActive()) return BeginGesture();
        time_ += Clock::UnscaledFrameTime();
        if (phase_ == Phase::Presses && time_ >= timeDelayDrag) Go(Phase::Moves);
        if (phase_ == Phase::Moves) Move();
        if (phase_ == Phase::Rests && time_ >= timeDelayDrag + timeDelayLoop) BeginGesture();
    }

private:
    enum class Phase { Presses, Moves, Rests };

    static void SetHeroesTouchable(bool allowed) {
        if (const auto setup = ShownDialog<PopupSetupTeam>())
            setup->uISetupHero->SetActiveChooseHero(allowed);
        for (const Ref<SceneObject>& object : Scenes::FindAllByTag("Player"))
            if (auto* touched = object->Get<BoxCollider>()) touched->SetEnabled(allowed);
    }

    /// Makes sure that only this hero can be dragged, and that a tap doesn't take it off the board.
    void MakeMovable() const {
        SetHeroesTouchable(false);
        SceneObject& hero = target_->Owner();
        if (!hero.Get<BoxCollider>()) {
            hero.Add<BoxCollider>();
            ChessBoardHexagon::ScaleObjOnBoard(&hero);
        }
        hero.Get<BoxCollider>()->SetEnabled(true);
        hero.GetOrAdd<BeUserControlled>().AllowTapUp = false;
    }

    Vector2 PlaceOf(Vector3 world, const Box& screen) const {
        return Vector2(Camera::Main()->WorldToViewport(world)) * screen.Size() - screen.Size() / 2.0f +
               guideOffset;
    }

    /// Returns true if something covers the hero, such as a message box. The hand would point at that
    /// instead.
    bool IsCovered() const {
        const Vector2 place(Camera::Main()->WorldToViewport(target_->GetTransform().Position()));
        return !Canvas::TouchedAt(place * Screen::Size()).empty();
    }

    void Go(Phase phase) {
        phase_ = phase;
        time_ = 0;
    }

    void BeginGesture() {
        Go(Phase::Presses);
        Tween::StopAll(hand_);
        hand_->SetActive(true);
        hand_->Get<Box>()->SetAnchoredPosition(start_);
        hand_->GetOrAdd<GroupAlpha>().alpha = 1;
        hand_->transform.SetLocalScale(Vector3(1.2f));
        Tween::ScaleTo(hand_, 1, timeDelayDrag).Unscaled();
    }

    void Move() {
        constexpr float kArrived = 10;
        Box& box = *hand_->Get<Box>();
        const float share =
            1 - std::pow(1 - std::clamp(timeLerp, 0.0f, 1.0f), Clock::UnscaledFrameTime() * 60);
        box.SetAnchoredPosition(box.AnchoredPosition() + (end_ - box.AnchoredPosition()) * share);
        if (glm::distance(box.AnchoredPosition(), end_) > kArrived) return;
        Go(Phase::Rests);
        Tween::FadeTo(Ref(hand_->Get<GroupAlpha>()), 0, timeDelayDrag).Unscaled();
    }

    void FollowFinger() const {
        const Ray ray = Camera::Main()->RayThrough(Input::Pointer());
        if (ray.direction.y < 0)
            target_->GetTransform().SetPosition(ray.origin -
                                                ray.direction * (ray.origin.y / ray.direction.y));
    }

    void OnHeroDrag(const Ref<SceneObject>& unit) {
        if (!target_ || unit != Ref(&target_->Owner())) return;
        isDragged_ = true;
        hand_->SetActive(false);
    }

    void OnHeroDrop() {
        if (!std::exchange(isDragged_, false) || !target_) return;
        PutInPlace();
        End();
    }

    /// Ends the step. Also called if the player begins the battle without moving the hero.
    void End() {
        Messages::StopListening<&TutorialDragDropHeroBehaviour::OnHeroDrag>(MessageType::OnHeroDrag, this);
        Messages::StopListening<&TutorialDragDropHeroBehaviour::OnHeroDrop>(MessageType::OnHeroDrop, this);
        if (target_) target_->Owner().Get<BeUserControlled>()->AllowTapUp = true;
        SetHeroesTouchable(true);
        hand_->SetActive(false);
        hand_ = nullptr;
        TutorialManager::Instance()->popupGuide->ShowHint("", {});
        Complete();
    }

    int Slot() const {
        return ChessBoardHexagon::FormationSlot(ChessBoardHexagon::PLAYER_FORMATION, target_->GridPoint());
    }

    void PutInPlace() const {
        ChessBoardHexagon& board = Board();
        const auto& cells = ChessBoardHexagon::PLAYER_FORMATION;
        const int from = Slot();
        const Vector2Int to = cells.at(targetIdxFormation);
        const Ref<SceneObject> hero = &target_->Owner(), other = board.PieceAtGrid(to);
        if (from < 0 || from == targetIdxFormation) return board.SetPlayerToBoard(hero, target_->GridPoint());
        board.ReleasePiece(cells[from]);
        board.ReleasePiece(to);
        for (const auto& [unit, slot] : {std::pair{hero, targetIdxFormation}, {other, from}}) {
            if (!unit) continue;
            board.SetPlayerToBoard(unit, cells[slot]);
            unit->Get<AIController>()->idxFormation = slot;
        }
        MoveInTeam(from, targetIdxFormation);
    }

    /// Moves a hero within the team. A hero at `to` moves to `from`.
    static void MoveInTeam(int from, int to) {
        Formation& team = GameManager::instance->setup.Team();
        const HeroBoardInfo* moved = team.Find(from);
        if (!moved) return;
        const HeroBoardInfo hero = *moved;
        const HeroBoardInfo* at = team.Find(to);
        const std::optional<HeroBoardInfo> other = at ? std::optional(*at) : std::nullopt;
        const auto& cells = ChessBoardHexagon::PLAYER_FORMATION;
        team.Remove(from);
        team[to] = {hero.id, hero.instanceId, cells[to]};
        if (other) team[from] = {other->id, other->instanceId, cells[from]};
    }

    Ref<BaseCharacter> target_;
    Ref<SceneObject> hand_;
    Vector2 start_{0}, end_{0};
    Phase phase_{};
    float time_ = 0;
    bool isDragged_ = false;
};

DESCRIBE(TutorialDragDropHeroBehaviour, Extends<TutorialBaseBehaviour>(),
         MEMBERS(nameTarget, nameDesTransform, guideOffset, timeLerp, timeDelayLoop, timeDelayDrag,
                 targetIdxFormation, text, offsetDialog));

}  // namespace talvenor
