#pragma once

#include "model/battle/BattleHeroInfo.h"
#include "modes/campaign/IdleHeroBehaviour.h"

namespace talvenor {

enum class CurrencyType : int;

/// The endless skirmish behind the menu: the heroes of the campaign's team against random enemies. It is only
/// for show and changes nothing. It pauses while a screen or a battle takes its place.
///
/// When the player goes on to the next chapter, the heroes leave through the portal and come in again on the
/// other side (IdleBattleManagerChapters.cpp).
class IdleBattleManager : public Component {
public:
    static inline Ref<IdleBattleManager> instance;

    IdleHeroBehaviour::Figures listPlayer, listEnemy;
    Vector2 timeRangeSpawnEnemy{1, 3};  // seconds until the next enemy may come, for two heroes

    bool IsRunning() const { return runUpdate_; }
    void StopIdle();
    /// Continues the skirmish, or begins it anew with the campaign's current team.
    void ResumeIdle();
    /// Lets one piece of a beaten enemy's loot fly into the chest.
    void SpawnDropCurrency(CurrencyType type, Vector3 from);
    void SpawnRandomConversation();

    void OnCreated() override;
    void OnDestroyed() override;
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    bool MayRun() const;
    static bool IsBoardTaken();
    void ShowCells(bool shown);
    void UpdateListIdleFromSetupTeam();
    Ref<IdleHeroBehaviour> CreateIdleHeroObject(const BattleHeroInfo& hero, std::string_view tag);
    void SpawnEnemy();
    void ClearEnemies();
    void ClearCurrencies();
    void ClearBoard();

    // IdleBattleManagerChapters.cpp
    void OnBeginChangeNextChapter();
    void OnHeroesMovedToPortalChapter();
    void OnCompletedLoadNewMap();
    Routine WalkOut();
    Routine WalkIn();

    std::vector<BattleHeroInfo> team_;  // as it was when the figures were made; cleared to make new ones
    std::vector<int> listEnemyId_;
    float timeNextSpawnEnemy_ = 1, timeNextSpawnConversation_ = 5;  // seconds left
    bool runUpdate_ = false, flagChangingChapter_ = false, showsCells_ = true, isBoardTaken_ = true;
};

}  // namespace talvenor
