#pragma once

#include <vector>

#include "battle/flow/FormationStore.h"
#include "data/ItemInstance.h"
#include "engine/scene/Component.h"

namespace talvenor {

class HeroTierComp;
class Message;
class PopupSetupTeam;
enum class EClass : int16_t;
enum class ERace : int16_t;
struct ConfigHeroRecord;

/// A hero whom the player may send, and what stands against it.
struct BenchHero {
    ItemRef item;
    const ConfigHeroRecord* config = nullptr;
    int level = 1, tier = 0, division = 0;
    bool isSelected = false;  // fights in this team
    bool isLocked = false;    // fights in another team of the mode
    bool isGray = false;      // can't join as the team stands
};

/// The bench below the board: all heroes whom the mode allows. A tap sends one to the board, or takes it
/// back.
class UISetupHero : public Component {
public:
    Ref<PopupSetupTeam> popup;  // whose bench it is
    Ref<SceneObject> heroContent, raceContent, classContent, raceActiveContent;

    FormationRef listSetup;  // the team as it stands: the store's own

    void Shown();
    void Hide();
    /// Off, nobody can be sent: the tutorial has such steps.
    void SetActiveChooseHero(bool active) { allowsChoice_ = active; }
    void LoadListHeroes();
    void SortListHero();
    void UpdateSelectedHero();
    void LoadPlayerRaceActiveUI() const;
    /// Shows the team as the board has it in the next frame.
    void FollowBoard();

private:
    void ShowFilters();
    void ShowHeroes();
    void ShowMarks() const;
    void OnTap(const BenchHero& hero);
    void OnHeroTapUp(const Message& message);

    std::vector<BenchHero> heroes_;
    ERace race_{};
    EClass class_{};
    bool allowsChoice_ = true, isOpen_ = false;
};

}  // namespace talvenor
