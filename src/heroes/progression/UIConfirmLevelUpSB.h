#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Label;

/// Asks before the step of the blessing that brings a level: what it costs, and what all heroes together
/// gain.
class UIConfirmLevelUpSB : public Component {
public:
    Ref<Label> txtOldPR, txtNewPR, txtOldLevel, txtNewLevel, txtGoldRe, txtExpRe, txtEssRe;

    void OnEnabled() override;
};

}  // namespace talvenor
