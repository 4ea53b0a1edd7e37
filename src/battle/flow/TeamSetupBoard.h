#pragma once

#include "battle/GameManager.h"
#include "engine/scene/Component.h"

namespace talvenor {

class AIController;
struct BattleHeroInfo;
struct ChooseHeroInfo;

/// Puts heroes on the board and takes them off while a team is set up, as screens ask for it. It also changes
/// the team in GameManager::instance->setup.
class TeamSetupBoard : public Component {
public:
    /// Returns true if clearing the board also takes the heroes out of the other teams.
    static bool ClearsOtherTeams();

    void OnCreated() override;

private:
    void OnClickedChooseHero(const ChooseHeroInfo& hero);
    void AddHero(const ChooseHeroInfo& hero);
    void RemoveHero(int heroId);
    void OnSelectSubFormation(int number);
    void OnClearHeroFormation();

    // Called when the level of a hero on the board may have changed.
    void OnHeroLevelUpSuccess(const Text& instanceId, int level);
    void OnHeroResetSuccess(const Text& instanceId);
    void OnLevelStrengthenSuccess(int levelStrengthen);
    void OnHeroesChanged();
};

}  // namespace talvenor
