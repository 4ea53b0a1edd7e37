#include "items/runes/PopupRune.h"

#include <algorithm>
#include <map>

#include "battle/GameManager.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/runes/UIRuneComp.h"
#include "model/config/ConfigRune.h"
#include "model/config/GameConfigManager.h"
#include "model/items/ItemRarity.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupRune, Extends<UIDialog>(), MEMBERS(txt_legend_buff, txt_epic_buff, txt_rare_buff),
         Member<&Self::info_content>().Rows<UIRuneComp>(),
         MEMBERS(pnlChosenRune, comp),
         Member<&Self::buffed_heroes>().Rows<HeroTierComp>());

void PopupRune::Shown() {
    if (useMockupData) param_ = Param{.runesId = {5, 5, 14, 29}};
    pnlChosenRune->SetActive(false);
    std::map<int, int> counts;  // by rarity
    Rows(info_content, param_.runesId.size(), [&](int i, UIRuneComp& card) {
        const auto* rune = GameConfigManager::configRune->GetConfigByID(param_.runesId[i]);
        if (!rune) return LogError("Cannot found rune id = {}", param_.runesId[i]);
        ++counts[rune->rarity];
        card.LoadUI(*rune);
        card.OnClick = [this, rune] { ShowHeroesOf(*rune); };
    });
    const auto show = [&](const Ref<Label>& label, ItemRarity rarity) {
        label->SetText(std::to_string(counts[static_cast<int>(rarity)]));
    };
    show(txt_legend_buff, ItemRarity::Legendary);
    show(txt_epic_buff, ItemRarity::Epic);
    show(txt_rare_buff, ItemRarity::Rare);
}

void PopupRune::ShowHeroesOf(const ConfigRuneRecord& rune) {
    comp->LoadUI(rune);
    Items heroes = UIRuneComp::FindHeroes(rune, param_.gameMode);
    if (param_.type == Type::Battle) {
        const Formation& team = GameManager::instance->setup.Team();
        std::erase_if(heroes, [&](const ItemRef& hero) {
            return std::ranges::none_of(
                team, [&](const auto& place) { return place.second.instanceId == hero->ItemInstanceId; });
        });
    }
    std::ranges::reverse(heroes);
    Rows(buffed_heroes, heroes.size(), [&](int i, HeroTierComp& tile) {
        tile.source = HeroTierComp::Source::Others;
        tile.LoadUI(heroes[i]);
    });
    pnlChosenRune->SetActive(true);
}

}  // namespace talvenor
