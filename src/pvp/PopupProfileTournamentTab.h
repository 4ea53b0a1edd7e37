#pragma once

#include <memory>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "social/profile/ProfilePage.h"

namespace talvenor {

class ClientDataPlayer;
class HeroTierComp;
class Label;
class UIFormationComp;
enum class GameMode : int;
struct BattleHeroInfo;

/// The defending teams in a player's profile. A tap on a hero opens the hero's page. If `player` is null, the
/// teams are those of the player who is logged in.
class ProfileTeams : public ProfilePage {
protected:
    using Player = std::shared_ptr<ClientDataPlayer>;
    void LoadTeam(UIFormationComp& card, std::vector<BattleHeroInfo> heroes, const Player& player);

private:
    virtual bool ShowsOnlyBattle() const { return false; }
    void OnClickPrimeHero(HeroTierComp& tile);

    Player player_;
};

/// The three teams of the tournament, or of the grand tournament, where all heroes have the same level.
class PopupProfileTournamentTab : public ProfileTeams {
public:
    Ref<SceneObject> FormationComps;
    Ref<Label> TextTournamentPoint;

    void Setup(const Player& player, bool isGrandTournament) override;

    /// Returns the heroes of a saved team, except those that the player no longer has.
    static std::vector<BattleHeroInfo> ConvertFormationDataToListBattleHeroInfo(
        const ClientDataPlayer& player, const Map<int, Text>& team, GameMode mode);

private:
    bool ShowsOnlyBattle() const override { return isGrandTournament_; }

    bool isGrandTournament_ = false;
};

/// The team of the arena.
class PopupProfileArenaTab : public ProfileTeams {
public:
    Ref<UIFormationComp> FormationComps;

    void Setup(const Player& player, bool isGrandTournament) override;
};

}  // namespace talvenor
