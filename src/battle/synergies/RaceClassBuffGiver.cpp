#include "battle/synergies/RaceClassBuffGiver.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/presentation/EffectManager.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/BaseAbility.h"
#include "battle/units/AIController.h"
#include "engine/scene/Pool.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "foundation/EnumExtension.h"
#include "model/config/ConfigBuffRaceNew.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {
namespace {

template <class Genus>
Genus GenusOf(AIController& unit) {
    if constexpr (std::is_same_v<Genus, ERace>)
        return unit.Character()->Races();
    else
        return unit.Character()->Classes();
}

template <class Genus>
int Count(const ChessManager::Units& heroes, Genus genus) {
    return static_cast<int>(std::ranges::count_if(
        heroes, [genus](const auto& unit) { return EnumExtension::IsSet(GenusOf<Genus>(*unit), genus); }));
}

template <class Genus>
std::vector<std::unique_ptr<GenusActivationCondition<Genus>>> ReadTable(const BuffTable* table, int team) {
    std::vector<std::unique_ptr<GenusActivationCondition<Genus>>> all;
    if (!table) return all;
    for (const ConfigBuffRaceNewRecord* row : table->Records()) {
        const auto genus = EnumExtension::Parse<Genus>(row->id, '&');
        if (genus == Genus::None) continue;
        auto ladder = std::make_unique<GenusActivationCondition<Genus>>();
        ladder->_Genus = genus;
        ladder->SetIdTeam(team);
        const std::vector<std::string_view> buffs = Split(row->buffs, ';');
        const size_t steps = std::min(row->GetNodeActive().size(), buffs.size());
        for (size_t i = 0; i < steps; ++i)
            ladder->ActivationCondition.push_back({row->GetNodeActive()[i], std::string(buffs[i])});
        all.push_back(std::move(ladder));
    }
    return all;
}

template <class Genus>
void Start(GenusActivationCondition<Genus>& ladder) {
    if (ladder.Current < 0) return;
    AbilityManager& abilities = AbilityManager::Instance();
    if (const Ref<BaseAbility> ability = abilities.GetAbility(ladder.BuffActive()))
        abilities.CreateNewAbilityController(Ref<IAbilityExecuter>(&ladder), ability).StartAbility();
}

template <class Genus>
void Mark(const GenusActivationCondition<Genus>& ladder, const ChessManager::Units& heroes) {
    constexpr float kSeconds = 5;
    if (ladder.Current < 0) return;
    for (const Ref<AIController>& unit : heroes)
        if (unit && EnumExtension::IsSet(GenusOf<Genus>(*unit), ladder._Genus))
            if (const Ref<SceneObject> mark = EffectManager::Attach(ToString(ladder._Genus), unit->Owner())) {
                Pool::Of("QEV").Return(mark, kSeconds);
                unit->Character()->OnRealDead.Add(mark, [mark](auto&) { EffectManager::StopParticle(mark); });
            }
}

}  // namespace

template <class Genus>
Transform& GenusActivationCondition<Genus>::GetTransform() const {
    return AbilityManager::Instance().GetTransform();
}

template <class Genus>
bool GenusActivationCondition<Genus>::IsActive(int heroes) {
    Current = -1;
    for (size_t i = 0; i < ActivationCondition.size() && heroes > 0; ++i)
        if (ActivationCondition[i].amount <= heroes) Current = static_cast<int>(i);
    // Demons only gain something with exactly the number of a step. One more, and they gain nothing.
    if constexpr (std::is_same_v<Genus, ERace>)
        if (Current >= 0 && _Genus == ERace::Demon && ActivationCondition[Current].amount != heroes)
            Current = -1;
    return Current >= 0;
}
template class GenusActivationCondition<ERace>;
template class GenusActivationCondition<EClass>;

void RaceClassBuffGiver::Recalculate(Side& side) {
    if (side.races.empty()) side.races = ReadTable<ERace>(GameConfigManager::configBuffRaceNew, side.team);
    if (side.classes.empty())
        side.classes = ReadTable<EClass>(GameConfigManager::configBuffClassNew, side.team);
    side.heroes.clear();
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
        if (unit && unit->Owner().tag == side.tag) side.heroes.push_back(unit);
    for (const auto& ladder : side.races) ladder->IsActive(Count(side.heroes, ladder->_Genus));
    for (const auto& ladder : side.classes) ladder->IsActive(Count(side.heroes, ladder->_Genus));
}
void RaceClassBuffGiver::Recalculate() {
    Recalculate(player_);
    Recalculate(enemy_);
}

void RaceClassBuffGiver::ShowEffect() {
    for (const Side* side : {&player_, &enemy_}) {
        for (const auto& ladder : side->races) Mark(*ladder, side->heroes);
        for (const auto& ladder : side->classes) Mark(*ladder, side->heroes);
    }
}

void RaceClassBuffGiver::InitBattle() {
    if (IsDisable) return;
    Recalculate();
    const auto startRaces = [this](bool undead) {
        for (const Side* side : {&player_, &enemy_})
            for (const auto& ladder : side->races)
                if (EnumExtension::IsSet(ladder->_Genus, ERace::Undead) == undead) Start(*ladder);
    };
    startRaces(true);
    for (const Side* side : {&player_, &enemy_})
        for (const auto& ladder : side->classes) Start(*ladder);
    startRaces(false);
}

}  // namespace talvenor
