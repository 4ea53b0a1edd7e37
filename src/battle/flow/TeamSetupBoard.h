#pragma once

#include "battle/GameManager.h"
#include "battle/flow/FormationStore.h"
#include "engine/scene/Component.h"

namespace talvenor {

class AIController;
class Message;
struct BattleHeroInfo;
struct ChooseHeroInfo;

/// While a team is set up its heroes stand on the board. The screens only say what the player wants; here it
/// happens to the units, and to the formation of the mode in the FormationStore. What is set up is
/// GameManager::setup.
class TeamSetupBoard : public Component {
public:
    void OnCreated() override;

private:
    void OnClickedChooseHero(const Message& message);
    void AddHero(const ChooseHeroInfo& hero, const FormationRef& formation);
    void RemoveHero(int heroId, const FormationRef& formation);
    void OnSelectSubFormation(const Message& message);
    void OnClearHeroFormation();
    void OnCancelSetupTeam();

    // Heroes that rise while they stand there.
    void OnHeroLevelUpSuccess(const Message& message);
    void OnHeroResetSuccess(const Message& message);
    void OnLevelStrengthenSuccess(const Message& message);
    void OnHeroesChanged();
};

}  // namespace talvenor
