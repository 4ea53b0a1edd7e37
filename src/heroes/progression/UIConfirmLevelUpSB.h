#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Label;

/// Asks the player before a step of the blessing that brings a new level. Shows the price, and the power of
/// all heroes together before and after it.
class UIConfirmLevelUpSB : public Component {
public:
    Ref<Label> txtOldPR, txtNewPR, txtOldLevel, txtNewLevel, txtGoldRe, txtExpRe, txtEssRe;

    void OnEnabled() override;
};

}  // namespace talvenor
