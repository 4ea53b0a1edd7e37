#pragma once

#include "engine/time/After.h"
#include "items/Claim.h"

namespace talvenor {

class Button;
class CountTimerComp;
class UIFriendExploreAreaView;
class UIFriendExploreSelect;

/// The quests that the player can send friends on. A page of PopupMercenary.
class UITabFriendExplore : public Component {
public:
    Ref<SceneObject> QuestContent;
    Ref<CountTimerComp> Txt_RefreshAt;
    Ref<Button> BtnCollectAll, BtnQuickAssign;
    Ref<SceneObject> NoticeBossApproach;  // a red dot

    void OnBtnBossInfoClicked();
    void OnBtnQuickAssignClicked();
    void OnBtnCollectAllClicked();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Setup();
    void InvokePerSecond();

    // These panels lie over the whole dialog.
    Ref<UIFriendExploreSelect> select_;
    Ref<UIFriendExploreAreaView> areas_;
    Claim claim_{this};
};

}  // namespace talvenor
