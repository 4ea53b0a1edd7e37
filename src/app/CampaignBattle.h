#pragma once

#include "engine/scene/Component.h"
#include "heroes/team_setup/BattleHeroInfo.h"

namespace talvenor {

class ClientDataPlayer;

/// Sets the player's heroes against their campaign stage, on the battlefield of its scene. The game server
/// hears of the team and of the beginning.
class CampaignBattle : public Component {
public:
    int stage = 0;
    HeroTeam team = kEmpty;

    /// The strongest heroes, those who fight from afar behind the others.
    static HeroTeam StrongestTeam(const ClientDataPlayer& player);

    /// To another place in the team; who stood there takes his.
    void MoveHero(int from, int to);
    /// Nobody fights there: it is only the way to the next chapter.
    bool IsEndOfChapter() const;
    void Begin();

    void OnCreated() override;

private:
    void SetOut();
    void OnReLoginSuccessful();
};

}  // namespace talvenor
