#pragma once

#include "battle/units/BossCharacter.h"

namespace talvenor {

/// The boss of the lost-sigil event. Its level depends on the player's power, and it is tougher at higher
/// levels.
class KaiserEventBoss : public BossCharacter {
public:
    void InitAttribute(const std::shared_ptr<CharacterData>& data) override;

private:
    void TakeStrengthFromPlayer();
    int factorHP_ = 6, factorLevel_ = 20;
};

}  // namespace talvenor
