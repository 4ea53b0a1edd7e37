#include "PagesTest.h"
#include "items/runes/PopupRune.h"
#include "items/runes/UIRuneComp.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigRune.h"
#include "ui/ActionBackUI.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

struct RunesScreenTest : PagesTest {};

TEST_F(RunesScreenTest, TheRunesOfARunAreCountedAndTellWhomTheyHelp) {
    Change([](StoredPlayer& player) {
        player.items = kEmpty;
        player.AddItem("hero_Lynn").SetInt("lv", 7);
        player.AddItem("hero_Durin").SetInt("lv", 9);
        player.AddItem("hero_Turk").SetInt("lv", 5);
    });
    List<int> runes = kEmpty;
    for (const char* name : {"Keen_Edge", "Spark_Plug", "Keen_Edge", "Legion", "Light_Step", "Iron_Vow"})
        runes.push_back(GameConfigManager::configRune->Find(&ConfigRuneRecord::itemName, name)->id);
    PopupRune& dialog = Open<PopupRune>(UIDialogName::PopupRune, PopupRune::Param{.runesId = runes});
    EXPECT_EQ(dialog.txt_rare_buff->GetText(), "3");
    EXPECT_EQ(dialog.txt_epic_buff->GetText(), "2");
    EXPECT_EQ(dialog.txt_legend_buff->GetText(), "1");
    EXPECT_EQ(EmptyNoteOn(dialog), "");
    const auto cards = RowsOf<UIRuneComp>(dialog.info_content);
    ASSERT_EQ(cards.size(), 6u);
    EXPECT_EQ(cards[1]->txtRarity->GetText(), Translate("UI_EPIC"));
    EXPECT_EQ(cards[1]->txtRarity->GetColor(), GameUtils::GetItemColorByRarity(ItemRarity::Epic));
    for (const auto& [card, helped] : {std::pair{0, "Turk Lynn Durin "}, {1, "Turk Lynn "}}) {
        cards[card]->OnClicked();
        EXPECT_EQ(dialog.comp->txtTitle->GetText(), cards[card]->txtTitle->GetText());
        std::string heroes;
        for (const auto& tile : RowsOf<HeroTierComp>(dialog.buffed_heroes))
            heroes += tile->config->name + " ";
        EXPECT_EQ(heroes, helped);
        card == 0 ? ActionBackUI::EventBack() : Tap({1, 1});  // beside the panel's card
        EXPECT_FALSE(dialog.pnlChosenRune->IsShown());
    }
    EXPECT_EQ(dialog.state, DialogState::Shown);
}

}  // namespace talvenor::backend
