#include "heroes/abilities/Turk.h"

#include <algorithm>
#include <array>
#include <utility>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessFindPath.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillManager.h"
#include "battle/targeting/BaseProjectile.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/CharacterMovement.h"
#include "battle/values/TakeOutIf.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(TurkAbility1Sub, MEMBERS(Amount, Poision, StunTime, PoisionBoxVFx));
DESCRIBE(TurkUltimateAbility,
         MEMBERS(TimeInvisible, TimeIncreaseAttackRange, IsThroughPass, EffectAppear, Change,
                 newProjectileName), Member<&Self::AttackSpeed_>("_AttackSpeed"));

static const SkillClass<TurkAbility1> turkAbility1(SkillType::TurkAbility1);

static constexpr float kExtraRange = 7;  // cells added to his attack range during the ultimate

// --- Ability "House Special"

void TurkAbility1::InitDataSkill(DataSkill& data, int level) {
    ActiveSkill::InitDataSkill(data, level);
    isFirst_ = level == 3;
    origin_ = ability;
    if (isFirst_) ability = AbilityManager::Instance().GetAbility(AbilitySub3);
}

// If the first use has to wait, it uses the normal ability, because `ability` has changed back by then.
void TurkAbility1::Init() {
    ActiveSkill::Init();
    if (std::exchange(isFirst_, false)) Skill::RequestUseSkill();
    ability = origin_;
}

void TurkAbility1Sub::Initialize(AbilityController&) {
    poisions_.clear();
    if (!Owner_) return Completed();
    for (int i = 0; i < Amount; ++i) {
        const Vector2Int cell = FindBack();
        if (!Is_::GridValid(cell)) break;
        const Vector3 place = BoardGeometryHexagon::KPointFromGrid(cell);
        poisions_.push_back({cell, SpawnAt(PoisionBoxVFx, place)});
    }
    if (poisions_.empty()) return Completed();
    constexpr float kTurns = 0.5f;
    const Vector3 behind = Owner_->Position() - Owner_->GetTransform().Forward();
    AbilityManager::Instance().Run(Displacement::Face(Owner_, behind, kTurns));
}

/// Returns the neighbouring cell that is most nearly behind Turk, as seen from his side, and has no cask yet.
Vector2Int TurkAbility1Sub::FindBack() const {
    constexpr float kBeside = 60;
    const Vector3 ahead = Owner_->IdTeam() == 0 ? kForward : -kForward;
    const Vector2Int mine = BoardGeometryHexagon::KGridFromPoint(Owner_->Position());
    Vector2Int best = BoardGeometryHexagon::EMPTY_GRID;
    float bestAngle = kBeside;
    for (const ChessPiece* cell : Board().FindNeighborSquares(mine, 1)) {
        if (std::ranges::find(poisions_, cell->GridPoint(), &PoisionBox::Grid) != poisions_.end()) continue;
        const float angle = KMathf::Angle(ahead, cell->Position() - Owner_->Position());
        if (angle > bestAngle) bestAngle = angle, best = cell->GridPoint();
    }
    return best;
}

void TurkAbility1Sub::DoUpdate(AbilityController&, float) {
    if (isCompleted_) return;
    if (!Owner_) return Completed();
    Characters there;
    const auto isSteppedOn = [&](const PoisionBox& cask) {
        FinderCharacter::FindDontIgnoreUnTargetable(
            Owner_, BoardGeometryHexagon::KPointFromGrid(cask.Grid), 0, RelationShip::Enemies, there);
        return !there.empty();
    };
    TakeOutIf(poisions_, isSteppedOn, [&](const PoisionBox& cask) {
        if (cask.VFX) cask.VFX->SetActive(false);
        Trapped(Ref<ICharacter>(there.front()));
    });
    if (poisions_.empty()) Completed();
}

void TurkAbility1Sub::Trapped(const Ref<ICharacter>& victim) {
    victim->DoStun(MakePooled<CCValueTimer>(StunTime), Owner_);
    BurnedDamagedManager::Apply(Owner_, {victim}, Poision);
}

void TurkAbility1Sub::Exit(AbilityController&) {
    TurnOffVFX();
    poisions_.clear();
}

// --- Ultimate "Corner Table"

void TurkUltimateAbility::Initialize(AbilityController&) {
    state_ = TurkStateUtimate::None;
    time_ = 0;
    if (!Owner_) return Completed();
    for (const Ref<AbilityController>& other : AbilityManager::Instance().AllAbilityInGame) {
        const auto earlier = other ? other->CurrentState().As<TurkUltimateAbility>() : nullptr;
        if (earlier && earlier.Get() != this && earlier->Owner_ == Owner_) earlier->End();
    }
    isAway_ = true;
    Owner_->SetAttackRange(Owner_->AttackRange() + kExtraRange);
    Owner_->Owner().GetOrAdd<BaseAIBehavior>().SwitchFindTargetBehaviour(BaseAIBehavior::kNobody);
    withoutFuryGain_.AddOnce(this, Owner_);
    ChangeTo(TurkStateUtimate::None);
    Owner_->DoCantBeChosen(invisible_ = MakePooled<CCValueTimer>(TimeInvisible), this);
    if (Change) {
        Change->TimeExists = TimeInvisible;
        Change->Start(Owner_, {Owner_}, {});
    }
    if (WalkAway())
        ChangeTo(TurkStateUtimate::Moving);
    else
        Reveal();
}

void TurkUltimateAbility::ChangeTo(TurkStateUtimate state) {
    state_ = state;
    time_ = 0;
    OnStateChanged(state);
}

/// Returns the nearest free corner of the board, or else a cell beside Turk.
Vector2Int TurkUltimateAbility::FindEdgeBoard() const {
    constexpr int kRight = ChessBoardHexagon::COLUMN - 2, kTop = ChessBoardHexagon::ROW - 1;
    const ChessBoardHexagon& board = Board();
    const Vector2Int mine = Owner_->GridPoint();
    std::array<Vector2Int, 4> corners{{{0, 0}, {0, kTop}, {kRight, 0}, {kRight, kTop}}};
    std::ranges::stable_sort(corners, {}, [&](Vector2Int c) { return KMathf::RangeHexOdd_R(mine, c); });
    for (const Vector2Int corner : corners)
        if (board.IsFreeGrid(corner)) return corner;
    const ChessPiece* beside = board.SquareEmptyInRange(mine, 1);
    return beside ? beside->GridPoint() : mine;
}

bool TurkUltimateAbility::WalkAway() {
    ChessFindPath::FindPath(Board().map, Owner_->GridPoint(), FindEdgeBoard(), 1, path_);
    if (path_.empty() || path_.back() == Owner_->GridPoint()) return false;
    const Vector2Int cell = path_.back();
    Displacement::Begin(Owner_, BoardGeometryHexagon::KPointFromGrid(cell));
    Owner_->nextMovePos = cell;
    Messages::Send(MessageType::OnHeroMoveTo, HeroMoveToInfo{&Owner_->Owner(), cell, cell});
    return true;
}

void TurkUltimateAbility::Reveal() {
    Owner_->Owner().GetOrAdd<BaseAIBehavior>().SwitchFindTargetBehaviour(BaseAIBehavior::kFarthest);
    Setup();
    Owner_->RemoveCantBeChosen(invisible_, this);
    invisible_ = nullptr;
    if (Change) Change->Reset();
    SpawnOn(EffectAppear, Owner_);
    ChangeTo(TurkStateUtimate::Attack);
}

void TurkUltimateAbility::Setup() {
    BaseController& controller = Owner_->Controller();
    if (!newProjectileName.empty()) {
        oldProjectileName_ = std::exchange(controller.RangerTypeData_.projectileName, newProjectileName);
        if (IsThroughPass) controller.ModifyProjectile.Add<&TurkUltimateAbility::ModifyProjectile>(this);
    }
    if (AttackSpeed_.TotalTime > 0)
        Give(Owner_, Stat::AttackSpeed, MakePooled<SoftCCValueTimer>(AttackSpeed_));
}

void TurkUltimateAbility::ModifyProjectile(BaseProjectile& projectile) {
    if (auto* bolt = dynamic_cast<BallistaProjectile*>(&projectile)) bolt->IsDestroyWhenHit = false;
}

void TurkUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (!Owner_ || Owner_->IsDied()) return End();
    time_ += deltaTime;
    if (state_ == TurkStateUtimate::Moving) {
        constexpr float kReached = 1;
        const Vector3 corner = Owner_->Controller().CharacterMovement()->desPos;
        if (time_ >= TimeInvisible || Distance(corner, Owner_->Position()) <= kReached) Reveal();
    } else if (state_ == TurkStateUtimate::Attack && time_ >= TimeIncreaseAttackRange) {
        End();
    }
}

void TurkUltimateAbility::UnSet() {
    Owner_->SetAttackRange(Owner_->AttackRange() - kExtraRange);
    Owner_->Owner().GetOrAdd<BaseAIBehavior>().SwitchFindTargetBehaviour(BaseAIBehavior::kDefault);
    if (invisible_) Owner_->RemoveCantBeChosen(std::exchange(invisible_, nullptr), this);
    TakeBackAll();
    BaseController& controller = Owner_->Controller();
    controller.ModifyProjectile.Remove<&TurkUltimateAbility::ModifyProjectile>(this);
    if (!oldProjectileName_.empty())
        controller.RangerTypeData_.projectileName = std::exchange(oldProjectileName_, {});
}

/// Ends the ultimate and undoes its changes. A second call changes nothing.
void TurkUltimateAbility::End() {
    Completed();
    if (!std::exchange(isAway_, false)) return;
    withoutFuryGain_.Clear(this);
    if (Change) Change->Reset();
    if (Owner_) UnSet();
    ChangeTo(TurkStateUtimate::Completed);
}

}  // namespace talvenor
