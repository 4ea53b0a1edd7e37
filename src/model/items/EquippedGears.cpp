#include "model/items/EquippedGears.h"

#include <algorithm>

#include "engine/describe/Describe.h"

namespace talvenor {

namespace {

Text& SlotOf(List<Text>& equips, int slot, int count) {
    if (slot >= equips.Count() && slot < count) equips.resize(count);
    return equips.at(slot);
}

void Vacate(List<Text>& equips, const Text& id) {
    if (int slot = equips.IndexOf(id); slot >= 0) equips[slot] = nullptr;
}

}  // namespace

Text EquippedGears::Get(int slot) { return SlotOf(equips, slot, COUNT); }
void EquippedGears::Set(int slot, const Text& id) { SlotOf(equips, slot, COUNT) = id; }
void EquippedGears::Remove(const Text& id) { Vacate(equips, id); }
int EquippedGears::CountNumOfWearingGears() const {
    return static_cast<int>(std::ranges::count_if(equips, [](const Text& id) { return !id.empty(); }));
}

void HeroEquipedArtifact::Set(int slot, const Text& hero) { SlotOf(equips, slot, COUNT) = hero; }
void HeroEquipedArtifact::Remove(const Text& hero) { Vacate(equips, hero); }
void HeroEquipedArtifact::SortList() {
    std::ranges::stable_partition(equips, [](const Text& hero) { return !hero.IsNull(); });
}

DESCRIBE(EquippedGears, Member<&EquippedGears::equips>().OnlyJsonMember());
DESCRIBE(HeroEquipedArtifact, Member<&HeroEquipedArtifact::equips>().OnlyJsonMember());

}  // namespace talvenor
