#pragma once

#include <compare>
#include <string>
#include <string_view>

#include "engine/describe/Asset.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// How a skill is described to the player: its name leads to the text, the parameters fill it.
struct DataLocalzie {
    Text NameSkill;
    List<Text> Parameters;

    DataLocalzie() = default;
    /// With room for so many parameters, each a blank at first.
    DataLocalzie(std::string_view skillname, int Count) : NameSkill(skillname), Parameters(Count, " ") {}

    std::string Des() const;

    /// By name.
    auto operator<=>(const DataLocalzie& other) const { return NameSkill.compare(other.NameSkill) <=> 0; }
    bool operator==(const DataLocalzie& other) const = default;
};

/// All of them in one asset.
class DataSkillLocalize : public Asset {
public:
    List<DataLocalzie> AllDataSkill = kEmpty;

    /// The first whose name contains this one, in small letters or capitals; null when there is none.
    const DataLocalzie* FindDataLocalize(std::string_view name) const;
};

}  // namespace talvenor
