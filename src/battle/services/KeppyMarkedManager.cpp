#include "battle/services/KeppyMarkedManager.h"

#include <algorithm>
#include <vector>

#include "battle/presentation/VFXSettings.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/BetweenBattles.h"
#include "engine/values/FindBy.h"

namespace talvenor {
namespace {

struct KeppyMarked {
    Ref<ICharacter> target;
    bool all;
    Characters attackers;
    float totalTime;
    std::shared_ptr<VFXSettings> vfx;
    float currentTime = 0;

    void Show() const {
        Hide();
        SpawnOn(vfx, target, true, 0, totalTime);
    }
    void Hide() const {
        if (vfx && target) vfx->RemoveFrom(target->GetTransform());
    }
    bool Counts(const Ref<ICharacter>& attacker) const {
        return all || std::ranges::find(attackers, attacker) != attackers.end();
    }
};

std::vector<KeppyMarked> keppyMarks;
const ClearedBetweenBattles<&KeppyMarkedManager::Clear> clearedKeppyMarks;

KeppyMarked* Find(const Ref<ICharacter>& victim) { return FindBy(keppyMarks, &KeppyMarked::target, victim); }

}  // namespace

void KeppyMarkedManager::Apply(Unit victim, const Characters& attackers, float totalTime,
                               const std::shared_ptr<VFXSettings>& vfx, bool isAll) {
    KeppyMarked* mark = Find(victim);
    if (mark) {
        mark->currentTime = 0;
        for (const Ref<ICharacter>& attacker : attackers)
            if (std::ranges::find(mark->attackers, attacker) == mark->attackers.end())
                mark->attackers.push_back(attacker);
    } else {
        mark = &keppyMarks.emplace_back(KeppyMarked{victim, isAll, attackers, totalTime, vfx});
    }
    mark->Show();
}

bool KeppyMarkedManager::IsHitted(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim) {
    if (keppyMarks.empty()) return false;
    const KeppyMarked* mark = Find(victim);
    return mark && mark->Counts(attacker);
}

bool KeppyMarkedManager::IsMarked(Unit victim) { return Find(victim); }

void KeppyMarkedManager::DoUpdate(float deltaTime) {
    std::erase_if(keppyMarks, [&](KeppyMarked& mark) {
        if ((mark.currentTime += deltaTime) < mark.totalTime) return false;
        mark.Hide();
        return true;
    });
}

void KeppyMarkedManager::Clear() { keppyMarks.clear(); }

}  // namespace talvenor
