#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Label;

/// A league with some conquest points, and by how much it multiplies the rewards of the war.
class UIClanWarLeagueRow : public Component {
public:
    Ref<Label> txt_League, txt_CP, txt_rewardRatio;

    void LoadUI(int leagueId, int conquestPoint, float rewardRatio);
};

/// The leagues of the war, the highest one on top, and that of the player's clan.
class UIClanWarInfoLeague : public Component {
public:
    Ref<SceneObject> contentLeague;
    Ref<UIClanWarLeagueRow> myClanLeague;

    void OnCreated() override;
    void OnEnabled() override;
};

}  // namespace talvenor
