// The crowd control of the battle unit: what refuses it, what it tells, and what it keeps a unit from doing.

#include "battle/hud/HUDTextManager.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/CCharacter.h"

namespace talvenor {

using Source = const Ref<Object>&;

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
    Hex.Add(token, source, this);
    OnHex();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoTerrify(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Terrify.Add(token, source, this);
    OnTerrify();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoMesmerize(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    bool already = IsMesmerized();
    Mesmerize.Add(token, source, this);
    if (!already) OnMesmerize();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoStun(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Stun.Add(token, source, this);
    OnStun();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoTaunt(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Taunt.Add(token, source, this);
    OnTaunt();
    if (Ref<BaseCharacter> taunter = source.As<BaseCharacter>())
        taunter->OnTauntVictim(Ref<BaseCharacter>(dynamic_cast<BaseCharacter*>(this)), token);
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoDisarm(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Disarm.Add(token, source, this);
    OnDisarm();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoSilent(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Silent.Add(token, source, this);
    OnSilent();
    OnAfterReceiveCC(this, token);
    ShowStatus("UI_SILENT");
}
void CCharacter::DoStone(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    bool already = IsIntoStone();
    Stone.Add(token, source, this);
    if (!already) OnStone();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoAirBone(const CCToken& token, Source source) {
    if (RefusesCC(token, IsCantChangedPosition())) return;
    AirBone.Add(token, source, this);
    OnAirBone();
    OnAfterReceiveCC(this, token);
}
void CCharacter::DoRoot(const CCToken& token, Source source) {
    if (RefusesCC(token)) return;
    Root.Add(token, source, this);
    OnRoot();
    OnAfterReceiveCC(this, token);
}

void CCharacter::DoSleep(const CCToken& token, Source source) {
    Sleep.Add(token, source, this);
    OnSleep();
}
void CCharacter::DoStasis(const CCToken& token, Source source) {
    bool already = IsStasis();
    Stasis.Add(token, source, this);
    if (!already) OnStasis();
}
void CCharacter::DoImmune(const CCToken& token, Source source) { Immune.Add(token, source, this); }
void CCharacter::DoImmortal(const CCToken& token, Source source) { Immortal.Add(token, source, this); }
void CCharacter::DoDontReceiveDameOverTime(const CCToken& token, Source source) {
    DontReceiveDameOverTime.Add(token, source, this);
}
void CCharacter::DoDontReceiveDameBurn(const CCToken& token, Source source) {
    DontReceiveDameBurnOverTime.Add(token, source, this);
}
void CCharacter::DoForceAttackTarget(const CCToken& token, Source source) {
    ForceAttackTarget.Add(token, source, this);
}
void CCharacter::DoCantBeChosen(const CCToken& token, Source source) {
    CantBeChosen.Add(token, source, this);
}
void CCharacter::DoIgnored(const CCToken& token, Source source) { Ignored.Add(token, source, this); }
void CCharacter::DoCantChangedPosition(const CCToken& token, Source source) {
    CantChangedPosition.Add(token, source, this);
}
void CCharacter::DoGhost(const CCToken& token, Source source) { Ghost.Add(token, source, this); }
void CCharacter::DoIgnoreAllDamage(const CCToken& token, Source source) {
    IgnoreAllDamage.Add(token, source, this);
}
void CCharacter::DoIgnoreMagicDamage(const CCToken& token, Source source) {
    IgnoreMagicDamage.Add(token, source, this);
}

// A ghost is out of action while it lives and acts once it is dead.
bool CCharacter::IsCanMove() {
    if (IsRooted() || IsStunned() || IsStasis() || IsSleep() || IsIntoStone() || IsAirBoned() ||
        IsResurrectting())
        return false;
    return IsDied() == IsGhosted();
}
bool CCharacter::IsUseSkill() {
    return !(IsStunned() || IsSleep() || IsIntoStone() || IsResurrectting() || IsSilenced() || IsStasis() ||
             IsHexed() || IsTerrify() || IsAirBoned());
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

void CCharacter::AddModifyCC(const Ref<IModifyCCTimer>& modifier) {
    for (CCValueType* state : {&Stun, &Root, &Mesmerize, &Silent, &AirBone, static_cast<CCValueType*>(&Stone),
                               &Hex, &Terrify, &Disarm, &Stasis, &Taunt})
        state->AddModifier(modifier);
}
void CCharacter::RemoveModifyCC(const Ref<IModifyCCTimer>& modifier) {
    for (CCValueType* state : {&Stun, &Root, &Mesmerize, &Silent, &AirBone, static_cast<CCValueType*>(&Stone),
                               &Hex, &Terrify, &Disarm, &Stasis, &Taunt})
        state->RemoveModifer(modifier);
}

}  // namespace talvenor
