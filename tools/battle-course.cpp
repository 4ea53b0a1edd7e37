// Prints how 200 battles went, a line for each; every build has to print the same. With the number of a
// battle, it prints a line for each second of that battle instead, which shows when two builds begin to
// differ. With --paces, it checks that battles go the same way at any frame rate, at double speed and with a
// display.

#include <fmt/core.h>

#include <bit>
#include <cstdlib>
#include <string_view>

#include "battle/SevenAgainstSeven.h"
#include "battle/units/CCharacterManager.h"
#include "engine/math/Random.h"
#include "foundation/Timer.h"
#include "model/config/ConfigHero.h"

using namespace talvenor;

namespace {

/// A running hash after each step of a battle. Once two battles differ, their hashes differ for good.
using Course = std::vector<uint64_t>;

/// How a battle is played: the length of its frames is drawn between two rates.
struct Pace {
    const char* name;
    float slowest = 60, fastest = 60;
    bool isDoubled = false;  // every other second is played at double speed
    bool hasDisplay = false;
};
constexpr Pace kEven{"60 frames a second"};
constexpr Pace kOthers[] = {{"30 frames a second", 30, 30},    {"100 frames a second", 100, 100},
                            {"144 frames a second", 144, 144}, {"frames of any length", 12, 240},
                            {"double speed", 60, 60, true},    {"a display", 50, 70, false, true}};

/// Makes teams of any heroes, so that many battles show most skills. Every second one has signature items, of
/// any level, every third one elder trees.
Fight Draw(uint64_t seed) {
    Random random(seed);
    Fight fight{.seed = seed, .level = 130};
    if (seed % 2 == 0) fight.signatureLevel = static_cast<int>(seed / 2 % 4) * 10;
    fight.hasElderTree = seed % 3 == 0;
    const auto heroes = GameConfigManager::configHero->Records();
    for (auto& team : fight.teams)
        for (int& hero : team) hero = heroes[random.Int(0, static_cast<int>(heroes.size()))]->id;
    return fight;
}

Course Play(Fight fight, const Pace& pace) {
    Random random(fight.seed);
    int frames = 0;
    const auto frame = [&] {
        if (pace.isDoubled) Timer::SetTimeUpdate(++frames / 60 % 2 ? 60 : 120);
        Loop::Frame(1 / random.Float(pace.slowest, pace.fastest));
    };
    fight.hasDisplay = pace.hasDisplay;
    fight.pass = [&] {
        for (int i = 0; i < 5; ++i) frame();
    };
    const GameManager& battle = BeginBattle(fight);
    Course course{0};
    const auto note = [&](uint32_t part) { course.back() = (course.back() ^ part) * 0x100000001B3ull; };
    Timer::Instance()->LateUpdateAction.Add([&](float) {
        course.push_back(course.back());
        note(static_cast<uint32_t>(battle.battleResult));
        for (const Ref<CCharacter>& unit : CCharacterManager::Instance().GetAllCharacter()) {
            if (!unit) continue;
            const Vector3 place = unit->Position();
            for (const float part : {unit->CurrentHp(), unit->Fury(), place.x, place.z})
                note(std::bit_cast<uint32_t>(part));
        }
    });
    while (!battle.isEndGame) frame();
    course.resize(battle.Steps() + 1);
    return course;
}

void PrintAll(int battles) {
    for (int seed = 1; seed <= battles; ++seed) {
        const Course course = Play(Draw(seed), kEven);
        fmt::print("{} {} {:016x}\n", seed, course.size() - 1, course.back());
    }
}

void PrintSeconds(uint64_t seed) {
    const Course course = Play(Draw(seed), kEven);
    for (size_t step = 60; step < course.size(); step += 60) fmt::print("{} {:016x}\n", step, course[step]);
    fmt::print("{} {:016x}\n", course.size() - 1, course.back());
}

/// Returns how many battles differ.
int ComparePaces(int battles) {
    int different = 0;
    for (int seed = 1; seed <= battles; ++seed) {
        const Fight fight = Draw(seed);
        const Course expected = Play(fight, kEven);
        for (const Pace& pace : kOthers) {
            const Course course = Play(fight, pace);
            if (course == expected) continue;
            const auto where = std::ranges::mismatch(expected, course).in1 - expected.begin();
            fmt::print("Battle {} differs with {} from step {} on.\n", seed, pace.name, where);
            ++different;
        }
    }
    return different;
}

}  // namespace

int main(int count, char** arguments) {
    GameConfigManager::LoadAll();
    constexpr int kBattles = 200;
    const std::string_view wanted = count > 1 ? arguments[1] : "";
    int different = 0;
    if (wanted.empty())
        PrintAll(kBattles);
    else if (wanted == "--paces")
        different = ComparePaces(kBattles);
    else
        PrintSeconds(std::strtoull(arguments[1], nullptr, 10));
    Loop::Quit();
    return different > 0;
}
