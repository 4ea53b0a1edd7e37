#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "heroes/team_setup/PopupBuffRace.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/RaceActiveComp.h"
#include "heroes/team_setup/UISetupHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"
#include "platform/PlatformUtils.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"
#include "ui/UIManager.h"

namespace talvenor {

TEST_F(EngineTest, TheSynergiesOfATeamShowWhatItHasReached) {
    PlatformUtils::isHeadless = true;
    GameConfigManager::LoadAll();
    Scenes::Load("scene_battle");
    Loop::Run(0.05);
    Dialogs::Open();
    OpenDialog(UIDialogName::PopupSetupTeam, BattleSetup());
    const Ref<SceneObject> list =
        UIManager::Instance().GetTopDialogShowing().As<PopupSetupTeam>()->uISetupHero->raceActiveContent;
    const struct {
        int humans, demons;
        const char*
            shown;  // the number of heroes of each race, and a star for each step that they have reached
    } cases[] = {{1, 0, ""}, {2, 0, "2* "}, {3, 0, "3* "}, {4, 1, "4** 1* "}, {7, 2, "7*** 2 "}};
    for (const auto& [humans, demons, shown] : cases) {
        std::vector<ERace> races(humans, ERace::Human);
        races.insert(races.end(), demons, ERace::Demon);
        RaceActiveComp::LoadRaceActiveUI(list, races, {});
        std::string seen;
        for (const auto& row : list->GetAllInChildren<RaceActiveComp>()) {
            seen += row->txtCountRaceActive->GetText();
            for (const auto& mark : row->contentNodeActive->GetAllInChildren<Image>())
                if (mark->GetColor().r > 0.9f) seen += "*";
            seen += " ";
        }
        EXPECT_EQ(seen, shown);
    }
    list->GetInChildren<RaceActiveComp>()->OnClickedShowInfo();
    const auto dialog = UIManager::Instance().GetTopDialogShowing().As<PopupBuffRace>();
    ASSERT_TRUE(dialog);
    EXPECT_EQ(dialog->txtTitle->GetText(), Translate("BuffDescription/TITLE_BUFF_RACE_HUMAN"));
    for (int step = 0; step < 3; ++step)
        EXPECT_EQ(dialog->pnlSteps->Child(step)->Get<Label>()->GetColor() == Theme::ColorOf("grown"),
                  step == 2);
    EXPECT_EQ(dialog->txtCounters->GetText(), "<b>Goblins</b>: 25% more damage against: Humans");
}

}  // namespace talvenor
