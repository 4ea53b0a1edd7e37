// The crowd control of the battle unit: what refuses it, which events it raises, and what it keeps a unit
// from doing.

#include <algorithm>

#include "battle/hud/HUDTextManager.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/CCharacter.h"

namespace talvenor {

using Source = const Ref<Object>&;

namespace {

#define STATE(NAME)                                                        \
    {                                                                      \
        HardState::NAME, &CCharacter::Do##NAME, &CCharacter::Remove##NAME, \
            [](CCharacter& unit) -> CCValueType& { return unit.NAME; }     \
    }
constexpr struct {
    HardState state;
    void (CCharacter::*give)(const CCToken&, Source);
    void (CCharacter::*takeBack)(const CCToken&, Source);
    CCValueType& (*of)(CCharacter&);
} kOperations[] = {
    STATE(Stun),
    STATE(Immune),
    STATE(Immortal),
    STATE(Stone),
    STATE(IgnoreMagicDamage),
    STATE(Sleep),
    STATE(Stasis),
    STATE(Terrify),
    STATE(Mesmerize),
    STATE(Silent),
    STATE(Root),
    STATE(Disarm),
    STATE(AirBone),
    STATE(Taunt),
    STATE(Ghost),
    STATE(CantBeChosen),
    STATE(CantChangedPosition),
    STATE(ForceAttackTarget),
    STATE(DontReceiveDameOverTime),
    STATE(IgnoreAllDamage),
    STATE(Ignored),
};
#undef STATE
constexpr auto& Of(HardState state) { return kOperations[static_cast<size_t>(state)]; }
static_assert(std::ranges::is_sorted(kOperations, {}, [](const auto& each) { return each.state; }));

}  // namespace

bool CCharacter::Give(HardState state, const CCToken& token, Source source) {
    (this->*Of(state).give)(token, source);
    return Of(state).of(*this).IsTrue();
}
void CCharacter::TakeBack(HardState state, const CCToken& token, Source source) {
    (this->*Of(state).takeBack)(token, source);
}

void CCharacter::ShowStatus(const char* term) { HUDTextManager::ShowStatus(term, Position()); }

bool CCharacter::IsBlockCC(const CCToken& token) {
    bool blocked = false;
    FBlockCC.Each([&](const auto& asks) { return !(blocked = asks(this, token)); });
    return blocked;
}

bool CCharacter::RefusesCC(const CCToken& token, bool isHeldInPlace) {
    bool immune = IsImmuned();
    if (!immune && !isHeldInPlace && !IsBlockCC(token)) return false;
    if (immune) OnBlockCCByImmune();
    ShowStatus("UI_IMMUNE");
    return true;
}

void CCharacter::DoHex(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Begin(Hex, token, source);
    OnHex();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoTerrify(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Begin(Terrify, token, source);
    OnTerrify();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoMesmerize(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    bool already = IsMesmerized();
    Begin(Mesmerize, token, source);
    if (!already) OnMesmerize();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoStun(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Begin(Stun, token, source);
    OnStun();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoTaunt(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Begin(Taunt, token, source);
    OnTaunt();
    if (Ref<BaseCharacter> taunter = source.As<BaseCharacter>())
        taunter->OnTauntVictim(Ref<BaseCharacter>(dynamic_cast<BaseCharacter*>(this)), token);
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoDisarm(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Begin(Disarm, token, source);
    OnDisarm();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoSilent(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Begin(Silent, token, source);
    OnSilent();
    OnAfterReceiveCC(this, token);
    ShowStatus("UI_SILENT");
}
void CCharacter::DoStone(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    bool already = IsIntoStone();
    Begin(Stone, token, source);
    if (!already) OnStone();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoAirBone(const CCToken& token, Source source) {
    if (RefusesCC(token, IsCantChangedPosition())) return;
    Begin(AirBone, token, source);
    OnAirBone();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoRoot(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Begin(Root, token, source);
    OnRoot();
    OnAfterReceiveCC(this, token);
}

void CCharacter::DoSleep(const CCToken& token, Source source) {
    Begin(Sleep, token, source);
    OnSleep();
}
void CCharacter::DoStasis(const CCToken& token, Source source) {
    bool already = IsStasis();
    Begin(Stasis, token, source);
    if (!already) OnStasis();
}
void CCharacter::DoImmune(const CCToken& token, Source source) { Begin(Immune, token, source); }
void CCharacter::DoImmortal(const CCToken& token, Source source) { Begin(Immortal, token, source); }
void CCharacter::DoDontReceiveDameOverTime(const CCToken& token, Source source) {
    Begin(DontReceiveDameOverTime, token, source);
}
void CCharacter::DoDontReceiveDameBurn(const CCToken& token, Source source) {
    Begin(DontReceiveDameBurnOverTime, token, source);
}
void CCharacter::DoForceAttackTarget(const CCToken& token, Source source) {
    Begin(ForceAttackTarget, token, source);
}
void CCharacter::DoCantBeChosen(const CCToken& token, Source source) { Begin(CantBeChosen, token, source); }
void CCharacter::DoIgnored(const CCToken& token, Source source) { Begin(Ignored, token, source); }
void CCharacter::DoCantChangedPosition(const CCToken& token, Source source) {
    Begin(CantChangedPosition, token, source);
}
void CCharacter::DoGhost(const CCToken& token, Source source) { Begin(Ghost, token, source); }
void CCharacter::DoIgnoreAllDamage(const CCToken& token, Source source) {
    Begin(IgnoreAllDamage, token, source);
}
void CCharacter::DoIgnoreMagicDamage(const CCToken& token, Source source) {
    Begin(IgnoreMagicDamage, token, source);
}

// A ghost can't act while it is alive, but can once it is dead.
bool CCharacter::IsCanMove() {
    if (IsRooted() || IsStunned() || IsStasis() || IsSleep() || IsIntoStone() || IsAirBoned() ||
        IsResurrectting())
        return false;
    return IsDied() == IsGhosted();
}
bool CCharacter::IsUseSkill() {
    if (IsSilenced() && !IsImmuneToSillentEffect) return false;
    return !(IsStunned() || IsSleep() || IsIntoStone() || IsResurrectting() || IsStasis() || IsHexed() ||
             IsTerrify() || IsAirBoned());
}
bool CCharacter::IsInterrup() { return IsStunned() || IsIntoStone() || IsStasis() || IsAirBoned(); }

void CCharacter::RemoveCC() {
    for (CCValueType* state : {&Silent, &Stun, static_cast<CCValueType*>(&Stone), &Disarm, &Root, &AirBone,
                               &Hex, &Terrify, &Mesmerize})
        state->ClearCurrentStats();
}
void CCharacter::RemoveCCRessurect() {
    RemoveCC();
    for (CCValueType* state : {&Ignored, &CantBeChosen, &Ghost}) state->ClearCurrentStats();
}

/// Visits the hostile states that end by themselves.
template <class Visit>
static void ForEachCrowdControl(CCharacter& unit, Visit&& visit) {
    for (const auto state : {&CCharacter::Stun, &CCharacter::Root, &CCharacter::Mesmerize,
                             &CCharacter::Silent, &CCharacter::AirBone})
        visit(unit.*state);
    visit(unit.Stone);
    for (const auto state : {&CCharacter::Hex, &CCharacter::Terrify, &CCharacter::Disarm, &CCharacter::Stasis,
                             &CCharacter::Taunt})
        visit(unit.*state);
}
void CCharacter::AddModifyCC(const Ref<IModifyCCTimer>& modifier) {
    ForEachCrowdControl(*this, [&](CCValueType& state) { state.AddModifier(modifier); });
}
void CCharacter::RemoveModifyCC(const Ref<IModifyCCTimer>& modifier) {
    ForEachCrowdControl(*this, [&](CCValueType& state) { state.RemoveModifer(modifier); });
}

}  // namespace talvenor
