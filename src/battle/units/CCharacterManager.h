#pragma once

#include "battle/units/CCharacter.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

/// The units of a battle and their numbers: 0, 1, 2... in the order they joined.
class CCharacterManager : public MonoSingleton<CCharacterManager> {
public:
    int COUNTER = -1;  // the next unit gets the number after it

    void Add(const Ref<ICharacter>& unit);
    bool Remove(const Ref<ICharacter>& unit);
    Ref<ICharacter> GetByUDID(int udid) const;
    const PooledList<Ref<ICharacter>>& GetAllCharacter() const { return AllCharacter; }
    /// Returns the units of the battle, dead ones too. Units that are hidden from the board for a while are
    /// left out.
    const PooledList<Ref<ICharacter>>& CharactersInBoard() const { return charactersInBoard_; }
    bool IgnoreInGame(const Ref<ICharacter>& unit);
    void UnIgnoreInGame(const Ref<ICharacter>& unit) { charactersInBoard_.push_back(unit); }
    void ReCheck();
    void Clear();

    PooledList<Ref<ICharacter>> AllCharacter;

private:
    PooledList<Ref<ICharacter>> charactersInBoard_;
};

}  // namespace talvenor
