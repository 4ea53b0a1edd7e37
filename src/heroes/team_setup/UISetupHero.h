#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/time/After.h"
#include "heroes/team_setup/Bench.h"

namespace talvenor {

class PopupSetupTeam;
class UIBattleEffect;
enum class EClass : int16_t;
enum class ERace : int16_t;

/// The bench below the board, with the heroes that the mode allows. A tap sends a hero to the board, or takes
/// it back.
class UISetupHero : public Component {
public:
    Ref<PopupSetupTeam> popup;  // whose bench it is
    Ref<SceneObject> heroContent, filters, raceContent, classContent, raceActiveContent;
    std::vector<int> listStageDisableChooseHero;  // stages at which choosing heroes is off at first

    void Shown();
    void Hide();
    /// Lets the player send heroes to the board, or not, as in some steps of the tutorial.
    void SetActiveChooseHero(bool active) { allowsChoice_ = active; }
    void LoadListHeroes();
    void SortListHero();
    void UpdateSelectedHero();
    void LoadPlayerRaceActiveUI() const;
    /// Calls `ShowBuffEffect` when the board has settled.
    void ShowBuffEffectSoon();
    /// Lets a light fly from a hero to each synergy that he counts for; with id 0 from all heroes.
    void ShowBuffEffect(int heroId = 0);
    /// Updates the bench a frame later, when the board has changed. With `isNewTeam`, it is always sorted
    /// anew.
    void RefreshNextFrame(bool isNewTeam = false);

private:
    void ShowFilters();
    void ShowHeroes();
    void ShowMarks() const;
    void OnTap(const BenchHero& hero);
    void OnHeroTapUp(const Ref<SceneObject>& object);

    std::vector<BenchHero> heroes_;
    ERace race_{};
    EClass class_{};
    Ref<UIBattleEffect> buffEffect_;
    Delay buffEffectSoon_;
    bool allowsChoice_ = true, isOpen_ = false;
    bool hasManyHeroes_ = false;  // whether there were many heroes before filtering
};

}  // namespace talvenor
