#pragma once

#include <vector>

#include "battle/units/CCharacter.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

/// The units of a battle and their numbers: 0, 1, 2... in the order they joined.
class CCharacterManager : public MonoSingleton<CCharacterManager> {
public:
    int COUNTER = -1;  // the number given last

    void Add(const Ref<ICharacter>& unit);
    bool Remove(const Ref<ICharacter>& unit);
    Ref<ICharacter> GetByUDID(int udid) const;
    const std::vector<Ref<ICharacter>>& GetAllCharacter() const { return AllCharacter; }
    /// Those in play: a unit hidden from the board is left out for a while.
    const std::vector<Ref<ICharacter>>& CharactersInBoard() const { return charactersInBoard_; }
    bool IgnoreInGame(const Ref<ICharacter>& unit);
    void UnIgnoreInGame(const Ref<ICharacter>& unit) { charactersInBoard_.push_back(unit); }
    void ReCheck();
    void Clear();

    std::vector<Ref<ICharacter>> AllCharacter;

private:
    std::vector<Ref<ICharacter>> charactersInBoard_;
};

}  // namespace talvenor
