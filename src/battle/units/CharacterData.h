#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/units/CharacterAttribute.h"
#include "model/battle/UnitInfoData.h"

namespace talvenor {

struct ConfigSignatureItemRecord;

/// What a unit is made from before it stands on the board.
class CharacterData {
public:
    CharacterData() = default;
    explicit CharacterData(int heroId);
    virtual ~CharacterData() = default;

    UnitInfoData info;
    CharacterAttribute charAttr;
    int currentHP = 0;
    int currentMana = 0;

    int Id() const { return info.id; }
    const std::string& name() const { return info.name; }
    ERace Races() const { return info.Pieces(); }
    EClass Classes() const { return info.Grade(); }
    EGender Gender() const { return info.Gender(); }
    std::string Path() const;  // of the model: the name without blanks

    /// Made anew from the row: what was added to the attributes stays behind.
    virtual std::shared_ptr<CharacterData> Clone() const;

    void ApplyElderTree(int level, int tier, int division, int levelStrengthen, int levelTree);
    void ApplySignatureItem(const ConfigSignatureItemRecord& signature, int levelSig, int heroLevel,
                            int heroTier, int heroDivision, int levelStrengthen);

    static std::vector<std::shared_ptr<CharacterData>> GetRandomCharacters(int count);
    /// One entry for each id, empty where the table has none.
    static std::vector<std::shared_ptr<CharacterData>> GetCharactersByIds(const std::vector<int>& ids);

protected:
    void TakeRow(UnitInfoData row);
};

class BossData : public CharacterData {
public:
    explicit BossData(int bossId);
    std::shared_ptr<CharacterData> Clone() const override;
};

}  // namespace talvenor
