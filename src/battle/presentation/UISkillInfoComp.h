#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

class Label;

/// A hero's skill, as much as its texts need. `IndexSkill`: 0 the ultimate, 1 to 3 the abilities.
struct UIDataSkill {
    std::string SkillName;  // of the ability: "AresUltimate"
    int IndexSkill = 0;
    ItemRarity rarity{};
    int CurrentSkillLevel = 0;
};

/// What a skill does at each of its levels, or what a signature item unlocks.
class UISkillInfoComp : public Component {
public:
    Ref<Label> txt_AbilityName, txt_contentLv1, txt_SubLv;

    void LoadSkillData(std::string_view name, int index, ItemRarity rarity, int currentLevel);
    void LoadSignatureData(int heroId, bool isLockingSignature);

    /// The texts of a skill. A dialog may format the line of each level.
    struct Texts {
        std::string name, first, further;
    };
    using Line = std::function<std::string(int level, int heroLevel, std::string text)>;
    static Texts Describe(const UIDataSkill& skill, const Line& line);
    static std::string NameOf(std::string_view ability);
    /// Returns the name of an ability, and below it what the ability does at its first level.
    static std::string InShort(std::string_view ability);

private:
    void Show(const Texts& texts);
};

}  // namespace talvenor
