#include "spare/UIInfoTab.h"

#include <string>

#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigHero.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(UIInfoTab, MEMBERS(lvl, health, damage, defense));

void UIInfoTab::UpdateInfo(const HeroTierComp& hero) {
    const auto show = [](const Ref<SceneObject>& row, int value) {
        row->FindChild("Text")->Get<Label>()->SetText(std::to_string(value));
    };
    show(lvl, hero.level);
    if (!hero.config) return;
    show(health, hero.config->maxHP);
    show(damage, hero.config->atkDamage);
    show(defense, hero.config->defense);
}

}  // namespace talvenor
