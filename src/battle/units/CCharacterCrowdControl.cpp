// The states of the battle unit: what refuses them, which events they raise, how they end, and what they keep
// a unit from doing.

#include <algorithm>
#include <bit>

#include "battle/hud/HUDTextManager.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/CCharacter.h"

namespace talvenor {
namespace {

using Source = const Ref<Object>&;

constexpr struct {
    Event<void()> CCharacter::*begins;
    int traits = 0;
} kStateRules[] = {
#define TALVENOR_RULE(NAME, QUESTION, ...) {&CCharacter::On##NAME, __VA_ARGS__},
    TALVENOR_STATES(TALVENOR_RULE)
#undef TALVENOR_RULE
};

/// Returns a set of states, with a bit for each.
constexpr uint32_t StatesWith(StateTrait trait) {
    uint32_t states = 0;
    for (size_t i = 0; i < std::size(kStateRules); ++i)
        if (kStateRules[i].traits & trait) states |= 1u << i;
    return states;
}
constexpr uint32_t BitOf(HardState state) { return 1u << static_cast<int>(state); }

constexpr uint32_t kAll = (1u << std::size(kStateRules)) - 1, kCrowdControl = StatesWith(kRefusable),
                   kCountedDown = kAll & ~StatesWith(kNeverEnds);

template <class Visit>
void ForEachState(CCharacter& unit, uint32_t states, Visit&& visit) {
    for (; states; states &= states - 1) visit(unit.State(static_cast<HardState>(std::countr_zero(states))));
}

void Clear(CCharacter& unit, uint32_t states) {
    ForEachState(unit, states, [](CCValueType& state) { state.ClearCurrentStats(); });
}

bool IsTaunt(HardState state) { return state == HardState::Taunt || state == HardState::ForceAttackTarget; }

}  // namespace

CCharacter::CCharacter() {
    ForEachState(*this, kCountedDown, [&](CCValueType& state) { state.AttachTo(changeCounter, *clock_); });
}

void CCharacter::StepStates() {
    constexpr float kStepsInSecond = 59;  // one less than 60: the sum of many steps has rounding errors
    constexpr uint32_t kNever = std::numeric_limits<uint32_t>::max();
    clock_->statesDue = kNever;  // 0 if a state begins or ends meanwhile
    float soonest = TimerConstant::TIME_BATTLE;
    // `maybeIn_` is read again each time, because the end of one state may begin another.
    for (uint32_t left = maybeIn_ & kCountedDown; left;) {
        const int i = std::countr_zero(left);
        if (const float rest = State(static_cast<HardState>(i)).Step(); rest > 0)
            soonest = std::min(soonest, rest);
        left = maybeIn_ & kCountedDown & (~1u << i);
    }
    if (clock_->statesDue == kNever)
        clock_->statesDue = clock_->steps + 1 + static_cast<uint32_t>(soonest * kStepsInSecond);
}

bool CCharacter::IsInAny(uint32_t states) {
    for (states &= maybeIn_; states; states &= states - 1)
        if (IsIn(static_cast<HardState>(std::countr_zero(states)))) return true;
    return false;
}

bool CCharacter::Give(HardState state, const CCToken& token, Source source) {
    const auto [begins, traits] = kStateRules[static_cast<size_t>(state)];
    const bool wasIn = IsIn(state);
    if (traits & kRefusable && Refuses(state, token)) return false;
    const Ref<BaseCharacter> taunter = IsTaunt(state) ? source.As<BaseCharacter>() : nullptr;
    if (IsTaunt(state)) OnStartTaunted(token->RemainTime, taunter);
    maybeIn_ |= BitOf(state);
    State(state).Add(token, source, this);
    if (!wasIn || !(traits & kBeginsOnce)) (this->*begins)();
    if (traits & kRefusable) OnAfterReceiveCC(this, token);
    if (state == HardState::Silent) HUDTextManager::ShowStatus("UI_SILENT", *this);
    if (state == HardState::Taunt && taunter) taunter->OnTauntVictim(Ref(this).As<BaseCharacter>(), token);
    return IsIn(state);
}
void CCharacter::TakeBack(HardState state, const CCToken& token, Source source) {
    if (IsTaunt(state)) OnEndTaunted();
    State(state).Remove(token, source);
}

bool CCharacter::Refuses(HardState state, const CCToken& token) {
    const bool isImmune = IsImmuned(), isHeld = state == HardState::AirBone && IsCantChangedPosition();
    if (!isImmune && !isHeld && !IsBlockCC(token)) return false;
    if (isImmune && state != HardState::Taunt) OnBlockCCByImmune();
    HUDTextManager::ShowStatus("UI_IMMUNE", *this);
    return true;
}
bool CCharacter::IsBlockCC(const CCToken& token) {
    bool blocked = false;
    FBlockCC.Each([&](const auto& asks) { return !(blocked = asks(this, token)); });
    return blocked;
}

// A ghost can't act while it is alive, but can once it is dead.
bool CCharacter::IsCanMove() {
    constexpr uint32_t kStopping = StatesWith(kStopsMoves);
    return !IsInAny(kStopping) && !IsResurrectting() && IsDied() == IsGhosted();
}
bool CCharacter::IsUseSkill() {
    constexpr uint32_t kStopping = StatesWith(kStopsSkills), kSilence = BitOf(HardState::Silent);
    return !IsInAny(IsImmuneToSillentEffect ? kStopping & ~kSilence : kStopping) && !IsResurrectting();
}
bool CCharacter::IsKeptFromAttacks() {
    constexpr uint32_t kStopping = StatesWith(kStopsAttacks);
    return IsInAny(kStopping);
}
bool CCharacter::IsInterrup() {
    constexpr uint32_t kInterrupting = StatesWith(kInterrupts);
    return IsInAny(kInterrupting);
}

// --- Groups of states

void CCharacter::RemoveCC() { Clear(*this, kCrowdControl & ~BitOf(HardState::Taunt)); }
void CCharacter::RemoveCCRessurect() {
    RemoveCC();
    for (CCValueType* state : {&Ignored, &CantBeChosen, &Ghost}) state->ClearCurrentStats();
}
void CCharacter::RemoveNegativeStates() {
    Clear(*this, kCrowdControl & ~BitOf(HardState::Stone));
    const auto end = [](CCValueType& state) {
        state.DoTrue();
        state.DoTrue.Clear();  // or else it would run again when the next state ends
        state.ClearCurrentStats();
    };
    end(Stone);
    Stone.RemoveMaterials();
    end(Stasis);
}

void CCharacter::ResetCCData() {
    ResetNegativeCC();
    ForEachState(*this, kAll, [](CCValueType& state) { state.Reset(); });
}
void CCharacter::ResetNegativeCC() {
    Stone.RemoveMaterials();
    ForEachState(*this, kCrowdControl | BitOf(HardState::Sleep) | BitOf(HardState::Ghost),
                 [](CCValueType& state) { state.Reset(); });
    Stone.RemoveMaterials.Clear();
    Stone.RemoveMaterials.Add(Ref(this), [this] { OnEndStone(); });
}

void CCharacter::AddModifyCC(const Ref<IModifyCCTimer>& modifier) {
    ForEachState(*this, kCrowdControl | BitOf(HardState::Stasis),
                 [&](CCValueType& state) { state.AddModifier(modifier); });
}
void CCharacter::RemoveModifyCC(const Ref<IModifyCCTimer>& modifier) {
    ForEachState(*this, kCrowdControl | BitOf(HardState::Stasis),
                 [&](CCValueType& state) { state.RemoveModifer(modifier); });
}

}  // namespace talvenor
