#pragma once

#include <memory>
#include <string_view>

#include "heroes/team_setup/BattleHeroInfo.h"

namespace talvenor {

class AIController;
class GameManager;

/// In some modes units go on with the HP and fury that their last battle left them.
class SavedStates {
public:
    explicit SavedStates(const GameManager& battle);
    void Restore(AIController& unit) const;

private:
    using Heroes = List<std::shared_ptr<BattleHeroInfo>>;
    void RestoreOfRun(AIController& unit) const;
    void RestoreOfCastle(AIController& unit) const;

    const GameManager& battle_;
    Heroes players_, enemies_;
};

}  // namespace talvenor
