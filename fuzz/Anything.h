#pragma once

#include "engine/describe/Describe.h"

namespace talvenor {

ENUM(Season, uint8_t, SPRING = 1, SUMMER, AUTUMN, WINTER)

/// Has members of most kinds that outside data can hold. Include it in only one source file of a program.
struct Anything {
    bool yes = false;
    int8_t tiny = 0;
    uint16_t small = 0;
    int32_t whole = 0;
    uint64_t large = 0;
    float real = 0;
    double exact = 0;
    Season season{};
    Text text;
    std::string string;
    List<uint8_t> bytes;
    DateTime date;
    Vector3 place{0};
    std::optional<int> maybe;
    std::array<int16_t, 3> three{};
    List<Text> texts;
    Map<Text, float> shares;
    Map<int, std::shared_ptr<Anything>> numbered;
    Grid<int> board;
    std::shared_ptr<Anything> inner;
    List<Anything> others;
};
DESCRIBE(Anything, Member<&Anything::yes>(0), Member<&Anything::tiny>(1), Member<&Anything::small>(2),
         Member<&Anything::whole>(3), Member<&Anything::large>(4), Member<&Anything::real>(5),
         Member<&Anything::exact>(6), Member<&Anything::season>(7), Member<&Anything::text>(8),
         Member<&Anything::string>(9), Member<&Anything::bytes>(10), Member<&Anything::date>(11),
         Member<&Anything::place>(12), Member<&Anything::maybe>(14), Member<&Anything::three>(15),
         Member<&Anything::texts>(16), Member<&Anything::shares>(17), Member<&Anything::numbered>(18),
         Member<&Anything::board>(19), Member<&Anything::inner>(20), Member<&Anything::others>(21));

}  // namespace talvenor
