#pragma once

#include <memory>
#include <string_view>

#include "battle/BattleHeroInfo.h"

namespace talvenor {

class AIController;
class GameManager;

/// In some modes units go on with the HP and fury that their last battle left them.
class SavedStates {
public:
    explicit SavedStates(const GameManager& battle);
    void Restore(AIController& unit) const;
    /// Only HP and fury, however often it is asked. False for whoever comes without a record.
    bool ShowWounds(AIController& unit) const;
    /// The same while the team is set up. For castles the hero's own record tells.
    void RestoreForSetup(AIController& unit, const BattleHeroInfo& hero) const;

private:
    using Heroes = List<std::shared_ptr<BattleHeroInfo>>;
    const BattleHeroInfo* Find(AIController& unit) const;
    void RestoreOfRun(AIController& unit) const;
    void RestoreOfCastle(AIController& unit) const;

    const GameManager& battle_;
    Heroes players_, enemies_;
};

}  // namespace talvenor
