#pragma once

#include <utility>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class BaseController;
class BossCharacter;
class Button;
class GroupAlpha;
class Image;
class Label;
class Slider;
struct Touch;
enum class GameMode : int;
enum class ItemRewardType : int;
enum class ReplayType : int;

/// The screen over a running battle: the time that is left, the loot, the synergies of both teams, double
/// speed, and a pause with the ways out. It also gives every unit its bar. A battle without a display has no
/// such screen: `instance` is empty then.
///
/// The code is in three files: MainGameUI.cpp (phases, buttons and bars), MainGameUIRewards.cpp and
/// MainGameUIBoss.cpp.
class MainGameUI : public Component {
public:
    static inline Ref<MainGameUI> instance;

    // --- On the screen
    Ref<SceneObject> UIContent;  // the whole screen
    Ref<SceneObject> mainHUD;    // hidden while a team is set up
    Ref<GroupAlpha> counters;    // at the top, in the middle
    Ref<Label> txtCountdown, txtGoldReward, txtChestReward, txtRound;
    Ref<Image> imgGold, imgChest;  // where rewards fly to
    Ref<Button> btnPause, btnX2, btnRetry, btnExit;
    Ref<SceneObject> btnX2_fx;  // shows while double speed is on
    Ref<SceneObject> pnlPaused;
    Ref<SceneObject> enemyRaceActiveContent, playerRaceActiveContent;
    Ref<SceneObject> canvas_HeroHUD;  // holds the bars of all units

    bool CanPause() const;
    void OnClickedPause();
    void OnClickedContinue() { SetPaused(false); }
    void OnClickedSpeedX2();
    void OnClickedRetry();
    void OnClickedExit();
    void OnClickedSettings();
    /// Called when the player touches the battlefield where nothing reacts to touches.
    void PlayerClickOnSpace();

    /// Gives the unit a bar, or connects it to its old bar again.
    void CreateHPBar(const Ref<BaseController>& unit);
    void HideHPBar();
    /// Resets the counters for a new battle.
    void ResetUIText();
    void ShowCanvas();

    // --- Rewards (MainGameUIRewards.cpp)
    int goldReward = 0;                                       // that the enemies drop
    std::vector<std::pair<ItemRewardType, int>> chestReward;  // other rewards, in the order that they drop
    int numEnemy = 1, countEnemyDied = 0, countItemRewarded = 0;

    // --- Boss fights (MainGameUIBoss.cpp): the damage so far, and how far the next reward is
    Ref<SceneObject> pnlClanBoss;
    Ref<Slider> sliderDealDamage;
    Ref<Label> txtClanBossTotalDamage, txtNumBossPowerRate;
    Ref<Image> imgClanBossEnrage, imgClanBossChest;
    Ref<BossCharacter> bossChar;

    void UpdateUIClanBossDealDamage(uint32_t damage);
    void UpdateUIClanBossEnrage(uint32_t total);
    void UpdateUIBossDealtShare(float share);
    /// Shows what a replay has recorded: a total, or a share.
    void OnReplayBoss(ReplayType type, double value);

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void OnFreeTouch(const Touch& touch);
    void OnPreparePhase();
    void OnPrepareTestHeroPhase();
    void OnBattlePhase();
    void CreateHPBars();
    void OnEndBattle();
    void SetTimeCooldown(int seconds);
    void OnShowPopupSetupTeam();
    void OnClosePopupSetupTeam();
    void OnReplayGame(GameMode mode);
    void OnFocusChanged(bool hasFocus);
    void ShowRound(GameMode mode);
    void ShowBeginning();
    void ShowSynergies();
    void SetPaused(bool isPaused);
    void SetSpeed(bool x2);
    void Leave();
    void LeaveGroupStage();

    // MainGameUIRewards.cpp
    void LoadRewards();
    void OnHeroDied(const Ref<SceneObject>& unit);
    void SpawnCollectItem(Vector2 place, ItemRewardType type, int id);
    void OnCollectItem(bool isGold, int quantity);

    // MainGameUIBoss.cpp
    void ShowBossPanel(GameMode mode);
    void ResetBossPanel(GameMode mode);
    void FollowBoss(GameMode mode);
    void OnBossTakeDamage();
    void ShowDamage(GameMode mode, uint32_t damage, float share);
    void OnBossDied();
    void ReachTier(const void* next);

    int battlesSeen_ = 0;
    const void* tier_ = nullptr;  // the row of the boss's next reward
};

}  // namespace talvenor
