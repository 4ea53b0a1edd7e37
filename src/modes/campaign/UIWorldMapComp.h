#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class GroupAlpha;
class Image;
class Label;
struct ConfigCampaignChapterRecord;

/// A chapter on the world map.
class UIWorldMapComp : public Component {
public:
    Ref<Label> txtChapterName;
    Ref<Image> imgMapChapterLock, imgMapChapterUnlock;  // the same place, grey and in its colours
    Ref<Image> imgCurrentIcon;                          // over or still to come
    Ref<GroupAlpha> imgMark;                            // here the player is
    Ref<SceneObject> pnlComingSoon, fxChapter;
    Ref<SceneObject> pnlFriend;  // those who are here

    int chapter = 0;  // 0 for what is still to be written

    void Setup(const ConfigCampaignChapterRecord& record);
    /// What lies beyond the last chapter.
    void SetupEmpty();

    // Its looks, at once and as they change.
    void SetGrayScaleBackground(bool isGrey);
    void PlayBackgroundLockToUnlock();
    void SetNodeUnlock(bool isOver);
    void PlayAnimNode();
    void SetActiveMark(bool active);
    void SetMarkFadeOut();
    void SetMarkFadeIn();
    void EnableFxChapter(bool enable);

    /// Its story.
    void OnClickedChapterInfo();

private:
    void ShowPlace(int ofChapter);
};

}  // namespace talvenor
