#pragma once

#include "engine/time/Routine.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Image;
class ScrollView;
class UICastleSeason;
class UIWorldMapComp;

struct PopupWorldMapParam {
    bool isChangingChapter = false;
    bool isTesting = false;  // a preview: sends no signal when it is over
    int castleId = 0;        // the chapter whose castle the player comes from; 0: none
};

/// Shows all chapters, the first at the bottom. When the player goes on to the next chapter, the map shows
/// how that chapter opens, and then closes by itself.
class PopupWorldMap : public DialogWith<PopupWorldMapParam> {
public:
    Ref<SceneObject> pnlContent;
    Ref<UICastleSeason> pnlCastleInfo;
    Ref<SceneObject> imgBlockRayCast;  // blocks taps while the next chapter opens
    Ref<Image> animFlare;              // a flash of light when that begins

    // How long the parts of that animation take, in seconds.
    float delayBeforeSwordFadeOut = 1, delayBeforeSwordsDisappear = 1, delayBeforeChangeIcon = 1;
    float delayBeforePlayAnimMode = 0.15f, delayBeforeScroll = 1, delayBeforeChangeBackground = 1;
    float delayBeforeSetupGrayscale = 0.2f, delayBeforeSwordsReappear = 1, timeBeforeCloseDialog = 1;
    float scrollTime = 0.4f;

    void OnExitClicked();

    void Init() override;
    void Shown() override;
    void Hidden() override;
    void OnEscapePress() override {}  // the back key doesn't close the map

private:
    void RenderListChapters();
    void ShowFriends();
    Ref<UIWorldMapComp> EntryOf(int chapter) const;
    void ScrollToChapter(int chapter, float seconds);
    void SetupForAnim(int chapter);
    Routine Transition(int chapter);

    Ref<ScrollView> scroll_;
    bool isChangingChapter_ = false, isTesting_ = false;
};

}  // namespace talvenor
