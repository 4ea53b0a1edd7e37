#include <cstdlib>
#include <msgpack.hpp>

#include "Measure.h"
#include "engine/describe/MessagePack.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/items/HeroGearInfo.h"

namespace talvenor::measures {
namespace {

/// The same records, described for msgpack-cxx.
struct PlainGear {
    int idx, id, lv, rarity;
    MSGPACK_DEFINE_ARRAY(idx, id, lv, rarity)
};
struct PlainHero {
    int idx, id;
    std::string instanceId;
    int level, tier, division;
    std::vector<std::shared_ptr<PlainGear>> listGearEquipped;
    float hpPercent;
    int mana, status, levelStrengthen;
    float damageBoostPercent;
    int signatureLevel, levelTree, skinId;
    MSGPACK_DEFINE_ARRAY(idx, id, instanceId, level, tier, division, listGearEquipped, hpPercent, mana,
                         status, levelStrengthen, damageBoostPercent, signatureLevel, levelTree, skinId)
};
using PlainTeam = std::vector<std::shared_ptr<PlainHero>>;
using Team = List<std::shared_ptr<BattleHeroInfo>>;

Team SomeTeam() {
    Team team = kEmpty;
    for (int i = 0; i < 7; ++i) {
        auto hero =
            std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = i,
                                                            .id = 40 + i,
                                                            .instanceId = "3F2A9C71B04D" + std::to_string(i),
                                                            .level = 240,
                                                            .tier = 9,
                                                            .division = 3,
                                                            .hpPercent = 0.75f,
                                                            .mana = 55,
                                                            .levelStrengthen = 12,
                                                            .damageBoostPercent = 0.125f,
                                                            .signatureLevel = 30,
                                                            .levelTree = 70,
                                                            .skinId = 1});
        for (int slot = 0; slot < 5; ++slot)
            hero->listGearEquipped.push_back(std::make_shared<HeroGearInfo>(
                HeroGearInfo{.idx = slot, .id = 1000 + 7 * i + slot, .lv = 5, .rarity = 6}));
        team.push_back(hero);
    }
    return team;
}

PlainTeam ReadPlain(const std::vector<uint8_t>& bytes) {
    auto handle = msgpack::unpack(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    return handle.get().as<PlainTeam>();
}
msgpack::sbuffer WritePlain(const PlainTeam& team) {
    msgpack::sbuffer buffer;
    msgpack::pack(buffer, team);
    return buffer;
}

}  // namespace

MEASURE("codec-write", "x msgpack-cxx") {
    Team team = SomeTeam();
    PlainTeam plain = ReadPlain(ToMessagePack(team));
    if (WritePlain(plain).size() != ToMessagePack(team).size()) std::abort();
    return Speedup([&] { Keep(WritePlain(plain)); }, [&] { Keep(ToMessagePack(team)); });
}

MEASURE("codec-read", "x msgpack-cxx") {
    std::vector<uint8_t> bytes = ToMessagePack(SomeTeam());
    return Speedup([&] { Keep(ReadPlain(bytes)); }, [&] { Keep(FromMessagePack<Team>(bytes)); });
}

}  // namespace talvenor::measures
