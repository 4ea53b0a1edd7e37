#pragma once

#include <compare>
#include <string>
#include <string_view>

#include "engine/describe/Asset.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// The description of a skill for the player: the skill's name, which leads to the text, and the parameters
/// for the gaps in the text. Des leaves the gaps open.
struct DataLocalzie {
    Text NameSkill;
    List<Text> Parameters;

    DataLocalzie() = default;
    /// Makes room for `Count` parameters, each a blank at first.
    DataLocalzie(std::string_view skillname, int Count) : NameSkill(skillname), Parameters(Count, " ") {}

    std::string Des() const;

    auto operator<=>(const DataLocalzie& other) const { return NameSkill.compare(other.NameSkill) <=> 0; }
    bool operator==(const DataLocalzie& other) const = default;
};

/// The descriptions of all skills in one asset.
class DataSkillLocalize : public Asset {
public:
    List<DataLocalzie> AllDataSkill = kEmpty;

    /// Returns the first description whose name contains `name`, in any case, or null.
    const DataLocalzie* FindDataLocalize(std::string_view name) const;
};

}  // namespace talvenor
