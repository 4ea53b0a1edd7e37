#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

class Button;
class FormationTab;
class Label;

/// A team as a card: its name and power, who stands in which place, and what they gain together.
class UIFormationComp : public Component {
public:
    Ref<Label> txtTitle, txtPowerRating;
    Ref<SceneObject> contentListHero, raceActiveContent;
    Ref<SceneObject> pnlSettings;  // what can be done with a saved team
    Ref<Button> btnSetting, btnMoveUp;

    int idx = 0;               // the number of the team, from 0
    Ref<FormationTab> parent;  // empty outside the list of saved teams
    std::vector<BattleHeroInfo> listHeroSetup;

    void LoadHeroes(std::vector<BattleHeroInfo> heroes, const Ref<FormationTab>& tab, std::string_view name);
    /// Shows a team without the settings of saved teams.
    void ShowHeroes(std::vector<BattleHeroInfo> heroes, std::string_view name);
    void SetTitle(std::string_view name);
    /// Shows the seven places of a team with its heroes.
    static void ShowHeroes(const Ref<SceneObject>& places, const std::vector<BattleHeroInfo>& heroes);
    /// Marks this team if it is on the board, and its heroes that are already in another team.
    void ShowMarks();

    // --- What a tap on the card can do, as its template says
    void OnSelectFormation();             // puts the team on the board
    void OnClickedFormation();            // edits the team
    void OnClickedTournamentFormation();  // edits a team that defends in the tournament

    void OnClickedOpenSetting();
    void OnClickedChangeName();
    void OnClickedRemoveHeroes();
    void OnClickedMoveUp();

private:
    void LoadRaceActiveUI() const;
    void LoadPowerRating() const;
};

}  // namespace talvenor
