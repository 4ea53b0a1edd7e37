#include "battle/synergies/Mech5.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/Shaker.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/FlowInitSkill.h"
#include "battle/units/AIController.h"
#include "battle/units/CharacterData.h"
#include "battle/units/SpawnedUnits.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "heroes/signatures/SignatureManager.h"
#include "items/artifacts/ArtifactManager.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/GameConfigManager.h"
#include "model/items/HeroGearInfo.h"

namespace talvenor {

DESCRIBE(Mech5,
         MEMBERS(NumberOfPieces, AttackOrHp, BackorFront, SuperMechHeroId, BuffWhenDisassemble,
                 HpTributePercent, AdTributePercent, DefenseTributePercent, PercentPhysicalResist,
                 PercentMagicalResist, PercentLifeLeech, PercentAttackSpeed, PercentDodge,
                 PercentCriticalRate, HpWhenDisassemble, ManaWhenDisassemble, TimeToMerge, TimeJump,
                 TimeToRouject, Height, HeightToReject, HeightMechApper, scaleMechAppear, ShakesName,
                 TinyMechDisappear, MechAppear, MechDisappear, TinyMechAppear));

namespace {

ChessManager& Roster() { return *GameManager::instance->heroesManager; }
/// Shows small machines that leap from one place to another.
void ShowLeap(const std::shared_ptr<VFXSettings>& vfx, Vector3 from, Vector3 to, float height,
              float seconds) {
    if (const Ref<SceneObject> tiny = SpawnAt(vfx, from))
        AbilityManager::Instance().Run(
            AbilityManager::ITinyMechJump(tiny, from, to, std::max(height, to.y), seconds, to, to.y, {}));
}

}  // namespace

// --- They join

void Mech5::Initialize(AbilityController&) {
    actionExecuted_ = deadExecuted_ = false;
    chosenPieces_.clear();
    Mech = nullptr;
    invulnerable_ = std::make_shared<CCValueTimer>(99.0f, true);
}

void Mech5::DoUpdate(AbilityController& controller, float deltaTime) {
    if (!std::exchange(actionExecuted_, true)) DoActions(controller, deltaTime);
}

void Mech5::DoActions(AbilityController& controller, float) {
    caster_ = controller.Caster();
    if (!caster_ || !GameManager::instance) return;
    AbilityManager& abilities = AbilityManager::Instance();
    if (!BuffWhenDisassemble.empty())
        if (const Ref<BaseAbility> buff = abilities.GetAbility(BuffWhenDisassemble))
            abilities.CreateNewAbilityController(caster_, buff).StartAbility();
    ChoosePieces();
    if (chosenPieces_.empty()) return;
    for (const Unit& piece : chosenPieces_) Hide(piece);
    Build();
    abilities.Run(RoutineMerge());
}

void Mech5::ChoosePieces() {
    const std::string_view side = caster_->IdTeam() == 0 ? "Player" : "Enemy";
    for (const Unit& unit : Roster().listHeroOnBoard)
        if (unit && unit->Owner().tag == side && unit->Character()->Classes() == EClass::Mech &&
            !unit->Character()->IsDied())
            chosenPieces_.push_back(unit);
    const auto needed = static_cast<size_t>(std::max(NumberOfPieces, 1));
    if (chosenPieces_.size() < needed) return chosenPieces_.clear();
    std::ranges::stable_sort(chosenPieces_, {}, [this](const Unit& unit) {
        const BaseCharacter& machine = *unit->Character();
        return AttackOrHp ? machine.AttackDamage() : static_cast<float>(machine.MaxHP());
    });
    chosenPieces_.resize(needed);
    merged_ = chosenPieces_;
}

void Mech5::Hide(const Unit& piece) {
    piece->Owner().SetActive(false);
    Roster().HideHeroUnit(&piece->Owner(), false);
    const Ref<BaseCharacter> unit = piece->Character();
    unit->DoStun(invulnerable_, this);
    unit->DoDisarm(invulnerable_, this);
    unit->DoCantBeChosen(invulnerable_, this);
    unit->DoRoot(invulnerable_, this);
    unit->DoIgnored(invulnerable_, this);
}

void Mech5::Build() {
    const AIController& first = *chosenPieces_.front();
    Vector2Int cell = Board().FindRandomEmptyGridAtLowestLine(caster_->IdTeam(), BackorFront);
    if (!Is_::GridValid(cell)) cell = Board().EmptySquareNearestPoint({0, 0});
    Mech = Roster().AddAHeroUnit(SuperMechHeroId, first.Owner().tag, cell);
    auto& controller = static_cast<AIController&>(Mech->Controller());
    const std::shared_ptr<CharacterData> data = Mech->Data->Clone();  // it gets the races of its pieces, too
    for (const Unit& piece : chosenPieces_) data->info.races += "&" + piece->Character()->Data->info.races;
    controller.Init(GameManager::instance, data);
    AddStatsOfPieces();
    ApplyArtifact();
    death_.AddOnce(this, Mech);

    constexpr int kFinest = 5;
    const int levels =
        std::accumulate(chosenPieces_.begin(), chosenPieces_.end(), 0,
                        [](int sum, const Unit& piece) { return sum + piece->Character()->level; });
    Mech->level = levels / static_cast<int>(chosenPieces_.size());
    Mech->tier = Mech->division = kFinest;

    const auto& formation = ChessBoardHexagon::FormationOf(caster_->IdTeam() == 0);
    if (const int slot = ChessBoardHexagon::FormationSlot(formation, cell); slot >= 0)
        controller.idxFormation = slot;
    if (const Ref<SceneObject> model = controller.characterModel()) model->SetActive(false);
}

void Mech5::AddStatsOfPieces() {
    constexpr float kMax = 2147483648.0f;
    using Read = float (*)(const BaseCharacter&);
    const auto sum = [&](Read stat, int percent) {
        float all = 0;
        for (const Unit& piece : chosenPieces_) all += stat(*piece->Character()) * 0.01f;
        return std::min(static_cast<float>(percent) * all, kMax);
    };
    const auto average = [&](Read stat, int percent) {
        float best = 0;
        for (const Unit& piece : chosenPieces_) best = std::max(best, stat(*piece->Character()));
        return std::min(sum(stat, percent) / static_cast<float>(chosenPieces_.size()), best);
    };

    const float hp =
        sum([](const BaseCharacter& unit) { return static_cast<float>(unit.MaxHP()); }, HpTributePercent);
    Mech->SetMaxHP(SaturatedSum(Mech->MaxHP(), std::llround(hp) - 1));
    Mech->BeginWithHealth();

    const auto give = [&](Stat stat, float value) {
        Mech->Give(stat, MakePooled<BuffConst_>(AbilityManager::TIME_BATTLE, 0.0f, value), this);
    };
    using U = const BaseCharacter&;
    give(Stat::AttackDamage, std::trunc(sum([](U unit) { return unit.AttackDamage(); }, AdTributePercent)));
    give(Stat::Defense, std::trunc(sum([](U unit) { return unit.Defense(); }, DefenseTributePercent)));
    give(Stat::AttackSpeed, average([](U unit) { return unit.AttackSpeed(); }, PercentAttackSpeed));
    give(Stat::PhysicResist, average([](U unit) { return unit.PhysicResist(); }, PercentPhysicalResist));
    give(Stat::MagicResist, average([](U unit) { return unit.MagicResist(); }, PercentMagicalResist));
    give(Stat::LifeLeech, average([](U unit) { return unit.LifeLeech(); }, PercentLifeLeech));
    give(Stat::CriticalRate, average([](U unit) { return unit.CriticalRate(); }, PercentCriticalRate));
    give(Stat::Evasion, average([](U unit) { return unit.Evasion(); }, PercentDodge));
}

/// Gives the great machine the first artifact of each piece. Among equal artifacts, it gets the one with the
/// most stars. Like those of all units, they work from the beginning of the fight.
void Mech5::ApplyArtifact() {
    auto& worn = Mech->listGearEquipped;
    for (const Unit& piece : chosenPieces_)
        for (const std::shared_ptr<HeroGearInfo>& gear : piece->Character()->listGearEquipped) {
            if (!gear || gear->lv < 0 || !GameConfigManager::ConfigArtifact->GetArtifactbyId(gear->id))
                continue;
            const auto same = std::ranges::find(worn, gear->id, [](const auto& each) { return each->id; });
            if (same == worn.end())
                worn.push_back(gear);
            else if (gear->lv > (*same)->lv)
                *same = gear;
            break;
        }
}

Routine Mech5::RoutineMerge() {
    const Vector3 sky = Mech->Position() + Vector3(0, HeightMechApper, 0);
    for (const Unit& piece : chosenPieces_)
        ShowLeap(TinyMechDisappear, piece->GetTransform().Position(), sky, Height, TimeToMerge);
    const Routine joining = AbilityManager::WaitFor(TimeToMerge - 0.1f);
    co_await joining;
    if (!Mech || Mech->IsDied()) co_return;

    BaseController& controller = Mech->Controller();
    const Ref<SceneObject> model = controller.characterModel();
    if (model) {
        if (const Ref<SceneObject> shown = MechAppear ? MechAppear->SpawnOn(model->transform) : nullptr)
            shown->transform.SetLocalScale(Vector3(scaleMechAppear));
        const Vector3 ground = model->transform.LocalPosition();
        model->SetActive(true);
        model->transform.SetLocalPosition(ground + Vector3(0, HeightMechApper, 0));
        Tween::MoveLocallyTo(model, ground, TimeJump);
    }
    if (const auto animation = controller.CharAnimator()) animation->Subscribe(Mech);
    const Routine landing = AbilityManager::WaitFor(TimeJump);
    co_await landing;
    Shaker::Shake(ShakesName);
}

// --- It comes apart

void Mech5::OnSuperMechDie(const Ref<ICharacter>&) {
    if (std::exchange(deadExecuted_, true)) return;
    death_.Clear(this);
    SpawnOn(MechDisappear, Mech, true);
    ChessManager::Units alive;
    for (const Unit& piece : std::exchange(chosenPieces_, {}))
        if (piece && EjectPiece(piece)) alive.push_back(piece);
    chosenPieces_ = alive;
    AbilityManager::Instance().Run(RoutineReject(alive));
}

/// Throws a piece out of the great machine. Returns false if the piece doesn't survive.
bool Mech5::EjectPiece(const Unit& piece) {
    const Ref<BaseCharacter> unit = piece->Character();
    Vector2Int cell = Board().FindRandomEmptyEnemyGrid();
    if (piece->IsPlayer()) cell = Board().FindRandomEmptyPlayerGrid();
    if (!Is_::GridValid(cell)) cell = Board().EmptySquareNearestPoint(Mech->GridPoint());
    unit->SetCurrentHp(std::trunc(unit->CurrentHp() * static_cast<float>(HpWhenDisassemble) * 0.01f));
    if (unit->IsDied()) return false;
    unit->SetFury(std::trunc(static_cast<float>(unit->MaxFury() * ManaWhenDisassemble) * 0.01f));
    if (Is_::GridValid(cell)) Board().SetPiece(&piece->Owner(), cell);
    FlowInitSkill::InitSkill(unit, unit->level);
    ArtifactManager::Instance().InitAI(unit);
    SignatureManager::Instance().Set(unit, unit->levelSignature);
    ShowLeap(TinyMechAppear, Mech->Position(), BoardGeometryHexagon::KPointFromGrid(unit->GridPoint()),
             HeightToReject, TimeToRouject);
    return true;
}

Routine Mech5::RoutineReject(ChessManager::Units pieces) {
    const Routine flying = AbilityManager::WaitFor(TimeToRouject);
    co_await flying;
    for (const Unit& piece : pieces)
        if (piece) BringBack(piece);
    std::erase_if(chosenPieces_,
                  [&](const Unit& piece) { return std::ranges::find(pieces, piece) != pieces.end(); });
}

void Mech5::BringBack(const Unit& piece) {
    const Ref<BaseCharacter> unit = piece->Character();
    Roster().UnhideHeroUnit(&piece->Owner(), true);
    unit->SetPosition(BoardGeometryHexagon::KPointFromGrid(unit->GridPoint()));
    if (const auto animation = piece->CharAnimator()) animation->Subscribe(unit);
    unit->ResetNegativeCC();
    unit->RemoveIgnored(invulnerable_, this);
    unit->RemoveStun(invulnerable_, this);
    unit->RemoveDisarm(invulnerable_, this);
    unit->RemoveCantBeChosen(invulnerable_, this);
    unit->RemoveRoot(invulnerable_, this);
}

void Mech5::Exit(AbilityController&) { death_.Clear(this); }

/// Divides the totals of the great machine, such as its damage, among its pieces.
void Mech5::DivideTotals() const {
    if (!Mech) return;
    const auto parts = static_cast<int64_t>(merged_.size());
    for (const auto account :
         {&BaseCharacter::totalDealDamage, &BaseCharacter::totalTakeDamage, &BaseCharacter::totalHeal})
        for (int64_t i = 0; i < parts; ++i) {
            if (!merged_[i]) continue;
            BaseCharacter& part = *merged_[i]->Character();
            const int64_t all = (*Mech).*account;
            part.*account = SaturatedSum(part.*account, all * (i + 1) / parts - all * i / parts);
        }
}

/// Puts the pieces that are still part of the great machine back on the board after the battle.
void Mech5::Clear() {
    if (!GameManager::instance) return;
    DivideTotals();
    SpawnedUnits::Despawn(std::exchange(Mech, nullptr));
    for (const Unit& piece : std::exchange(chosenPieces_, {})) {
        if (!piece) continue;
        const Vector2Int cell = Board().EmptySquareNearestPoint(piece->Character()->GridPoint());
        if (Is_::GridValid(cell)) Board().SetPiece(&piece->Owner(), cell);
        BringBack(piece);
    }
}

}  // namespace talvenor
