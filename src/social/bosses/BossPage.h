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

/// Presents one of the great bosses before the fight: who it is, what it can do and may drop, and until when
/// it is there. Where it has come from is up to the dialogs that derive from this, and only those that
/// friends have found are passed; their designs begin with "look": "BossScreen".
class BossPage : public DialogWith<std::shared_ptr<BossChallenge>> {
public:
    Ref<Image> Background;
    Ref<Label> txtBossName, txtAttemptRemaining;
    Ref<CountTimerComp> expiredTime;
    Ref<SceneObject> pnlDecorDisappear;  // around it
    Ref<HeroTierInfoComp> bossTierInfoComp;
    Ref<UIHeroSkillComp> skillUltimate, skill1, skill2;
    Ref<DialogLoadModelComponent> modelHolder;
    Ref<SwipeHero> swipeHero;
    Ref<SceneObject> pnlReward;  // what it may drop
    Ref<Button> btnChallenge;

    virtual void OnClickedChallengeBoss() {}

    void Init() override;

    /// As players call it; by the id of its row among the bosses, which is that of the hero it looks like.
    static std::string NameOf(int bossId);

protected:
    void ShowBoss(int bossId);
    /// Currencies and items, by their ids.
    void ShowDrops(const List<Text>& ids);
    void ShowAttempts(int left, int all);
    /// `over` shows what comes then; without it there is nothing more to tell.
    void ShowUntil(DateTime end, std::function<void()> over = {});
};

}  // namespace talvenor
