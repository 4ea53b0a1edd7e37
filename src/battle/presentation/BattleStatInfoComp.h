#pragma once

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class HeroTierComp;
class Image;
class Label;

/// What a hero has done in a battle: three figures, each with a bar, and its score.
class BattleStatInfoComp : public Component {
public:
    enum StatType { DAMAGE, DEFENSE, HEAL };

    Ref<HeroTierComp> heroTierComp;
    List<Ref<Label>> txt_stat = kEmpty;  // by StatType
    List<Ref<Image>> img_fill = kEmpty;
    Ref<Label> txtScore;
    Ref<SceneObject> pnlMVP, pnlDecorNormal;

    /// Shows a figure with its bar, which grows towards the rows of the other team.
    void ShowStat(StatType type, int value, int highest, bool isPlayerTeam);
    void ShowScore(float score, bool isMvp);
};

}  // namespace talvenor
