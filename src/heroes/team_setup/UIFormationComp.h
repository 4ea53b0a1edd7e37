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

    int idx = 0;               // which of the saved teams it is, or which of a tournament's
    Ref<FormationTab> parent;  // empty where a card only shows a team
    std::vector<BattleHeroInfo> listHeroSetup;

    void LoadHeroes(std::vector<BattleHeroInfo> heroes, const Ref<FormationTab>& tab, std::string_view name);
    /// Only to look at.
    void ShowHeroes(std::vector<BattleHeroInfo> heroes, std::string_view name);
    void SetTitle(std::string_view name);
    /// The seven places of a team, with who stands there.
    static void ShowHeroes(const Ref<SceneObject>& places, const std::vector<BattleHeroInfo>& heroes);
    /// While a team is set up: whether this one is on the board, and who of it fights in another team.
    void ShowMarks();

    // --- A tap on the card does one of these, as its design says
    void OnSelectFormation();             // to the board
    void OnClickedFormation();            // it is edited
    void OnClickedTournamentFormation();  // a team that defends the tournament is

    void OnClickedOpenSetting();
    void OnClickedChangeName();
    void OnClickedRemoveHeroes();
    void OnClickedMoveUp();

private:
    void LoadRaceActiveUI() const;
    void LoadPowerRating() const;
};

}  // namespace talvenor
