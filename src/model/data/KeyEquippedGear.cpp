#include "model/data/KeyEquippedGear.h"

#include <algorithm>

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(KeyEquippedGear, Member<&KeyEquippedGear::EquippedOfHeroes>("0"),
         Member<&KeyEquippedGear::EquipedArtifactOfHero>("1"), Member<&KeyEquippedGear::EquippedSkin>("2"));

namespace {

template <class Record>
void Put(Map<Text, std::shared_ptr<Record>>& records, const Text& key, std::shared_ptr<Record> record) {
    if (record)
        records[key] = std::move(record);
    else
        records.Remove(key);
}

/// Returns the first entry whose slots hold an id, or null.
template <class Record>
const std::pair<Text, std::shared_ptr<Record>>* FindEntryWith(
    const Map<Text, std::shared_ptr<Record>>& records, const Text& id) {
    for (const auto& entry : records)
        if (entry.second && entry.second->IsContains(id)) return &entry;
    return nullptr;
}

}  // namespace

void KeyEquippedGear::SetEquippedGearsOfHero(const Text& heroInstanceId,
                                             std::shared_ptr<EquippedGears> gears) {
    Put(EquippedOfHeroes, heroInstanceId, std::move(gears));
}
std::shared_ptr<EquippedGears> KeyEquippedGear::FindEquippedGears(const Text& gearInstanceId) const {
    const auto* entry = FindEntryWith(EquippedOfHeroes, gearInstanceId);
    return entry ? entry->second : nullptr;
}
Text KeyEquippedGear::FindOwnerHero(const Text& gearInstanceId) const {
    const auto* entry = FindEntryWith(EquippedOfHeroes, gearInstanceId);
    return entry ? entry->first : nullptr;
}
std::unordered_set<Text> KeyEquippedGear::GetALLEquippedGears(const Text& exceptHeroInstanceId) const {
    std::unordered_set<Text> all;
    for (const auto& [hero, gears] : EquippedOfHeroes) {
        if (!gears || (!exceptHeroInstanceId.empty() && hero == exceptHeroInstanceId)) continue;
        for (const Text& id : gears->equips)
            if (!id.empty()) all.insert(id);
    }
    return all;
}

std::shared_ptr<HeroEquipedArtifact> KeyEquippedGear::FindHeroEquipedArtifact(
    const Text& heroInstanceId) const {
    const auto* entry = FindEntryWith(EquipedArtifactOfHero, heroInstanceId);
    return entry ? entry->second : nullptr;
}
std::shared_ptr<EquippedGears> KeyEquippedGear::FindEquipedArtifactByHeroId(
    const Text& heroInstanceId, const Text& artifactInstanceId) const {
    const auto gears = GetEquippedGearsOfHero(heroInstanceId);
    return gears && gears->IsContains(artifactInstanceId) ? gears : nullptr;
}
Text KeyEquippedGear::FindOwnerArtfactSlot(std::string_view artifactItemId, int slot) const {
    const auto holders = GetHeroEquipedArtifact(artifactItemId);
    return holders && slot >= 0 && slot < holders->equips.Count() ? holders->equips[slot] : nullptr;
}
void KeyEquippedGear::SetEquipArtifactByHero(const Text& artifactItemId,
                                             std::shared_ptr<HeroEquipedArtifact> holders) {
    Put(EquipedArtifactOfHero, artifactItemId, std::move(holders));
}
int KeyEquippedGear::GetSlotEquipedArtifactByHero(std::string_view artifactItemId,
                                                  const Text& heroInstanceId) const {
    const auto holders = GetHeroEquipedArtifact(artifactItemId);
    if (!holders) return -1;
    const int slot = holders->GetIndex(heroInstanceId);
    return slot < 0 ? -2 : slot;
}
std::vector<Text> KeyEquippedGear::GetAllEquipHeroByArtifactItemId(std::string_view artifactItemId) const {
    std::vector<Text> heroes;
    if (const auto holders = GetHeroEquipedArtifact(artifactItemId))
        for (const Text& hero : holders->equips)
            if (!hero.empty() && std::ranges::find(heroes, hero) == heroes.end()) heroes.push_back(hero);
    return heroes;
}

}  // namespace talvenor
