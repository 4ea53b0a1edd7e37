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
    bool IsIgnore = false;                                  // nobody has any
    std::vector<Ref<BaseAbility>> listSignatureAfterStart;  // those of this battle that run

    /// Everybody's on the board. Bosses have none.
    void Set(const ChessManager::Units& units);
    /// A unit that has some already runs them twice.
    void Set(const Ref<BaseCharacter>& unit, int levelSign);
    /// The battle is decided, and nothing of it has been cleared yet.
    void EndBattle();
};

}  // namespace talvenor
