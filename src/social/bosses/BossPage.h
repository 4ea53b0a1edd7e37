#pragma once

#include <functional>
#include <string>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class DialogLoadModelComponent;
class HeroTierInfoComp;
class Image;
class ItemDetailsComp;
class Label;
class SwipeHero;
class UIHeroSkillComp;
struct BossChallenge;

/// Presents one of the great bosses before the fight: who it is, what it can do, and what it may drop. Each
/// kind of boss has a dialog that derives from this; only bosses that friends on a quest have uncovered are
/// passed as a parameter. The designs of these dialogs are based on the look "BossScreen".
class BossPage : public DialogWith<std::shared_ptr<BossChallenge>> {
public:
    Ref<Image> Background, Land;  // the boss stands on his own land
    Ref<Label> txtBossName, txtAttemptRemaining;
    Ref<CountTimerComp> expiredTime;
    Ref<SceneObject> pnlDecorDisappear;  // holds the countdown
    Ref<HeroTierInfoComp> bossTierInfoComp;
    Ref<UIHeroSkillComp> skillUltimate, skill1, skill2;
    Ref<DialogLoadModelComponent> modelHolder;
    Ref<SwipeHero> swipeHero;
    Ref<SceneObject> pnlReward;  // what it may drop
    Ref<Button> btnChallenge;

    virtual void OnClickedChallengeBoss() {}

    void Init() override;

    /// Returns the name of the hero that a boss looks like. `bossId` is also the id of this hero.
    static std::string NameOf(int bossId);

protected:
    void ShowBoss(int bossId);
    /// Shows what the boss may drop: currencies and items, by their ids.
    void ShowDrops(const List<Text>& ids);
    void ShowAttempts(int left, int all);
    /// Shows a countdown, and calls `over` soon after its end. Without `over` the countdown just disappears.
    void ShowCountdown(DateTime end, std::function<void()> over = {});
};

}  // namespace talvenor
