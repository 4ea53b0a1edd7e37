#pragma once

#include <memory>
#include <string>

#include "model/config/ConfigHero.h"

namespace talvenor {

/// What a unit is made from.
class CharacterData {
public:
    CharacterData() = default;
    explicit CharacterData(int heroId);
    virtual ~CharacterData() = default;

    /// A copy of the unit's table row, because some units get other races, classes or skills.
    ConfigHeroRecord info;

    int Id() const { return info.id; }
    const std::string& name() const { return info.name; }
    ERace Races() const { return info.Race_(); }
    EClass Classes() const { return info.Classes_(); }
    std::string Path() const;  // path of the model: the unit's name without blanks

    virtual std::shared_ptr<CharacterData> Clone() const { return std::make_shared<CharacterData>(*this); }
};

class BossData : public CharacterData {
public:
    explicit BossData(int bossId);
    std::shared_ptr<CharacterData> Clone() const override { return std::make_shared<BossData>(*this); }
};

}  // namespace talvenor
