#include "heroes/collection/PopupSelectHero.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupSelectHero, Extends<UIDialog>(), Member<&Self::heroContent>().Rows<HeroTierComp>(),
         Operation<&Self::OnConfirmSelectHero>().Button().Caption("UI_CONFIRM"));

void PopupSelectHero::Shown() {
    if (useMockupData) param_ = Param{.listHeroes = Me().Inventory.FindFromItemClass("Hero")};
    std::ranges::stable_sort(param_.listHeroes, std::greater(),
                             [](const ItemRef& hero) { return Me().RankOfHero(*hero); });
    selected_ = {};
    Load();
}

void PopupSelectHero::Load() {
    Rows(heroContent, param_.listHeroes.size(), [&](int i, HeroTierComp& tile) {
        const ItemRef& hero = param_.listHeroes[i];
        tile.source = HeroTierComp::Source::Others;
        tile.LoadUI(hero);
        tile.ResetHeroStatus();
        tile.SetInactiveComp(false, false, hero->ItemInstanceId == selected_);
        tile.OnClick = [this](HeroTierComp& chosen) {
            selected_ = chosen.heroInstanceId();
            Load();
        };
    });
}

void PopupSelectHero::OnConfirmSelectHero() {
    if (selected_.empty()) return ShowFloatingText("UI_SELECT_HERO");
    if (param_.actionOnSelected) param_.actionOnSelected(selected_);
}

}  // namespace talvenor
