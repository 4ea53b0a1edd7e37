// Prints the course of a battle, a line for each second: every build has to print the same.

#include <bit>
#include <cstdio>

#include "battle/SevenAgainstSeven.h"
#include "battle/units/CCharacterManager.h"

using namespace talvenor;

int main() {
    GameManager& battle = BeginBattle(7);
    const auto units = CCharacterManager::Instance().GetAllCharacter();
    uint64_t course = units.size();
    while (!battle.isEndGame && battle.Steps() < 90 * 60) {
        Loop::Run(1.0 / 60);
        for (const Ref<CCharacter>& unit : units) {
            if (!unit) continue;
            for (const float part : {unit->CurrentHp(), unit->Fury(), unit->Position().x, unit->Position().z})
                course = (course ^ std::bit_cast<uint32_t>(part)) * 0x100000001B3ull;
        }
        if (battle.Steps() % 60 == 0)
            std::printf("%d %016llx\n", battle.Steps(), static_cast<unsigned long long>(course));
    }
    std::printf("%d %016llx\n", battle.Steps(), static_cast<unsigned long long>(course));
    Loop::Quit();
}
