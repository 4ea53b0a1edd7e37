#include "modes/DoorGuard.h"

#include "engine/describe/Describe.h"
#include "model/rules/GameFormula.h"

namespace talvenor {

DESCRIBE(DoorGuard, Extends<DialogLoadModelComponent>());

const BattleHeroInfo* DoorGuard::StrongestOf(const HeroTeam& enemies, int& sum) {
    int most = -1;
    const BattleHeroInfo* strongest = nullptr;
    for (const auto& [slot, enemy] : enemies) {
        if (!enemy) continue;
        const int power = GameFormula::GetHeroPowerRating(*enemy);
        sum += power;
        if (power > most) most = power, strongest = enemy.get();
    }
    return strongest;
}

int DoorGuard::Show(const HeroTeam& enemies) {
    int sum = 0;
    const BattleHeroInfo* strongest = StrongestOf(enemies, sum);
    Owner().SetActive(strongest != nullptr);
    if (strongest) LoadModel(strongest->id, strongest->skinId);
    return sum;
}

}  // namespace talvenor
