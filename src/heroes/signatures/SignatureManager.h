#pragma once

#include <vector>

#include "battle/board/ChessManager.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

class BaseAbility;
class BaseCharacter;

/// Starts the effects of the heroes' signature items in a battle. ConfigSignatureAbility names the abilities,
/// which depend on the item's level.
class SignatureManager : public MonoSingleton<SignatureManager> {
public:
    bool IsIgnore = false;                                  // starts no signature for any unit
    std::vector<Ref<BaseAbility>> listSignatureAfterStart;  // all that were started, until EndBattle

    /// Starts the signatures of these units, except for bosses.
    void Set(const ChessManager::Units& units);
    /// Starts the signatures of one unit. A second call would start them twice.
    void Set(const Ref<BaseCharacter>& unit, int levelSign);
    /// Call it when the battle is decided, before anything is cleared.
    void EndBattle();
};

}  // namespace talvenor
