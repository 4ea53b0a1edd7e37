#include "spare/ACSynergyManager.h"

#include <algorithm>
#include <utility>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "engine/draw/Shape.h"
#include "engine/scene/Pool.h"
#include "engine/scene/SceneObject.h"
#include "foundation/EnumExtension.h"
#include "foundation/POOL.h"

namespace talvenor {
namespace {

// The colours of races and classes. If a unit has several of them, the last one in the list counts.
constexpr std::pair<ERace, Color> kRaces[] = {
    {ERace::Beast, {0.85f, 0.55f, 0.2f, 1}},  {ERace::Elf, {0.4f, 0.85f, 0.4f, 1}},
    {ERace::Goblin, {0.75f, 0.85f, 0.2f, 1}}, {ERace::Human, {0.4f, 0.65f, 1, 1}},
    {ERace::Undead, {0.65f, 0.5f, 0.85f, 1}}, {ERace::Demon, {0.95f, 0.3f, 0.3f, 1}},
    {ERace::Naga, {0.2f, 0.8f, 0.8f, 1}},     {ERace::God, {1, 0.9f, 0.5f, 1}}};
constexpr std::pair<EClass, Color> kClasses[] = {
    {EClass::Assassin, {0.6f, 0.3f, 0.8f, 1}}, {EClass::Ranger, {0.4f, 0.8f, 0.3f, 1}},
    {EClass::Knight, {0.6f, 0.7f, 0.8f, 1}},   {EClass::Mage, {0.35f, 0.55f, 1, 1}},
    {EClass::Mech, {0.95f, 0.65f, 0.2f, 1}},   {EClass::Warlock, {0.85f, 0.3f, 0.6f, 1}},
    {EClass::Warrior, {0.9f, 0.35f, 0.25f, 1}}};

Pool& Marks() { return Pool::Of(POOL::KEY); }

}  // namespace

// --- Cells

void ACSynergyManager::SetHighlightCount(size_t cells) {
    while (HighlightRange_.size() > cells) {
        Marks().Return(HighlightRange_.back());
        HighlightRange_.pop_back();
    }
    while (HighlightRange_.size() < cells) HighlightRange_.push_back(Marks().Spawn("HighLighRange"));
}

void ACSynergyManager::ShowRange(int column, int row, int range) {
    constexpr float kAboveGround = 0.06f;
    const auto cells = Board().FindNeighborSquares({column, row}, range);
    SetHighlightCount(static_cast<size_t>(cells.Count()));
    for (int i = 0; i < cells.Count(); ++i)
        if (const Ref<SceneObject>& mark = HighlightRange_[i])
            mark->transform.SetPosition(BoardGeometryHexagon::KPointFromGrid(cells[i]->GridPoint()) +
                                        Vector3(0, kAboveGround, 0));
}

// --- Units

ACSynergyManager::Mark& ACSynergyManager::Add() {
    return EffectSyneries_.emplace_back(Mark{Marks().Spawn("EffectSynery"), nullptr});
}

void ACSynergyManager::SetColor(Mark& mark, const Ref<BaseCharacter>& unit, bool byClass) {
    mark.BeFollowed = unit;
    Shape* ring = mark.Root ? mark.Root->GetInChildren<Shape>() : nullptr;
    if (!ring || !unit) return;
    const auto paint = [&](const auto& colors, auto genus) {
        for (const auto& [each, color] : colors)
            if (EnumExtension::IsSet(genus, each)) ring->outline = color;
    };
    if (byClass)
        paint(kClasses, unit->Classes());
    else
        paint(kRaces, unit->Races());
}

void ACSynergyManager::Recalculate(const Units& units, bool byClass) {
    for (const Ref<BaseCharacter>& unit : units) {
        const auto known = std::ranges::find(EffectSyneries_, unit, &Mark::BeFollowed);
        SetColor(known == EffectSyneries_.end() ? Add() : *known, unit, byClass);
    }
}

void ACSynergyManager::AdJustListEffect(const Units& units) {
    const size_t before = EffectSyneries_.size();
    while (EffectSyneries_.size() > units.size()) {
        Marks().Return(EffectSyneries_.back().Root);
        EffectSyneries_.pop_back();
    }
    while (EffectSyneries_.size() < units.size()) Add();
    for (size_t i = before > units.size() ? 0 : before; i < units.size(); ++i)
        SetColor(EffectSyneries_[i], units[i], true);
}

void ACSynergyManager::SetUpPosition() {
    for (const Mark& mark : EffectSyneries_)
        if (mark.Root && mark.BeFollowed) mark.Root->transform.SetPosition(mark.BeFollowed->Position());
}

void ACSynergyManager::HideEffects() { AdJustListEffect({}); }
void ACSynergyManager::Hide() {
    HideRange();
    HideEffects();
}

}  // namespace talvenor
