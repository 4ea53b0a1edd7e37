#pragma once

#include <compare>
#include <string>
#include <string_view>

#include "engine/describe/Asset.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// A skill whose name the player can read. Des returns it in the player's language, if the skill is an
/// ultimate or an "Ability1". Nothing uses the parameters yet.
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

/// A list of skills in one asset.
class DataSkillLocalize : public Asset {
public:
    List<DataLocalzie> AllDataSkill = kEmpty;

    /// Returns the first skill whose NameSkill contains `name`, in any case, or null.
    const DataLocalzie* FindDataLocalize(std::string_view name) const;
};

}  // namespace talvenor
