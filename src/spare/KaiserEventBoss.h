#pragma once

#include "battle/units/BossCharacter.h"

namespace talvenor {

/// A boss whose level depends on the player's power. It is tougher at higher levels.
class KaiserEventBoss : public BossCharacter {
public:
    void InitAttribute(const std::shared_ptr<CharacterData>& data) override;

private:
    void TakeStrengthFromPlayer();
    int factorHP_ = 6, factorLevel_ = 20;
};

}  // namespace talvenor
