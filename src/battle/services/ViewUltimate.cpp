#include "battle/services/ViewUltimate.h"

#include <algorithm>

#include "battle/units/BaseCharacter.h"
#include "battle/values/BetweenBattles.h"

namespace talvenor {
namespace {

struct TaggedHit {
    Ref<IAbilityTag> tag;
    Ref<ICharacter> unit;
    bool operator==(const TaggedHit&) const = default;
};
std::vector<TaggedHit> hits;
const ClearedBetweenBattles<&ViewUltimate::ClearAll> clearedHits;

/// Notes a hit. Returns false if it was noted before.
bool Note(ViewUltimate::Tag tag, const Ref<ICharacter>& unit) {
    const TaggedHit hit{tag, unit};
    if (std::ranges::find(hits, hit) != hits.end()) return false;
    hits.push_back(hit);
    return true;
}

}  // namespace

void ViewUltimate::Add(Owner owner, Tag tag, const Characters& units) {
    for (const Ref<ICharacter>& unit : units) Note(tag, unit);
    OnHitCharacters(tag, owner, units);
}
void ViewUltimate::Add(Owner owner, Tag tag, const Ref<ICharacter>& unit) {
    if (Note(tag, unit)) OnHitCharacter(tag, owner, unit);
}
void ViewUltimate::Remove(Tag tag) {
    OnRemove(tag);
    std::erase_if(hits, [&](const TaggedHit& hit) { return hit.tag == tag; });
}
void ViewUltimate::ClearAll() {
    OnHitCharacter.Clear();
    hits.clear();
}

}  // namespace talvenor
