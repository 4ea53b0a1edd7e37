#pragma once

#include <vector>

#include "battle/board/ChessManager.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

class BaseAbility;
class BaseCharacter;

/// Starts in a battle what the signature items of the heroes unlock: an ability for each name that
/// ConfigSignatureAbility has for the item's level.
class SignatureManager : public MonoSingleton<SignatureManager> {
public:
    bool IsIgnore = false;                                  // no unit gets any
    std::vector<Ref<BaseAbility>> listSignatureAfterStart;  // all that were started in this battle

    /// Starts the signatures of all units on the board except bosses.
    void Set(const ChessManager::Units& units);
    /// Starts the signatures of one unit. A second call would start them twice.
    void Set(const Ref<BaseCharacter>& unit, int levelSign);
    /// Call it when the battle is decided, before anything is cleared.
    void EndBattle();
};

}  // namespace talvenor
