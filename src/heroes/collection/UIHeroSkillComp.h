#pragma once

#include <memory>
#include <string_view>

#include "engine/scene/Component.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

class Image;
class Label;
class Picture;
struct ConfigHeroRecord;

/// The icon of a skill with its level: grey while it is locked. A tap tells what it does.
class UIHeroSkillComp : public Component {
public:
    Ref<Image> img_skill;
    Ref<Label> txt_lvl;
    Ref<Label> txtInShort;  // the skill's name, and what its first level does
    Ref<SceneObject> fxUnlockSkill;

    int IndexSkill = -1;  // -1: no skill yet
    ItemRarity rarity{};
    int CurrentLevel = 0;  // -1: locked

    // These show a hero's skill at the hero's level, or a boss's skill at level 1. If the skill has no
    // picture, they hide the icon.
    void LoadUIUltimate(std::string_view ability, int heroId, int heroLevel, int index);
    void LoadUISkill1(std::string_view ability, int heroId, int heroLevel, int index);
    void LoadUIBossSkill(std::string_view ability, int bossId, int index);
    /// Shows a hero's skill at the highest level that it can reach. Index 0 is the ultimate.
    void LoadUI(const ConfigHeroRecord& hero, int index);
    void LoadUI(std::shared_ptr<const Picture> sprite, int level, int index, ItemRarity rarity);
    void PlayEffectUnlockSkill();
    void OnClickIconSkill();
};

}  // namespace talvenor
