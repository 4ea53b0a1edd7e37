#pragma once

#include "social/bosses/BossPage.h"

namespace talvenor {

class OverPanel;

/// The page of a boss that clans hunt or friends have found. Two panels tell how the fight goes, and what the
/// damage brings. Designs of these dialogs begin with "look": "GreatBossScreen".
class GreatBossPage : public BossPage {
public:
    Ref<OverPanel> pnlInfo, pnlRewardInfo;
    Ref<SceneObject> damageRewards;

    void OnShowHidePnlInfo();
    void OnShowHidePnlRewardInfo();

    void Shown() override;
};

}  // namespace talvenor
