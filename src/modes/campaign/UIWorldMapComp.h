#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class FriendsHere;
class GroupAlpha;
class Image;
class Label;
struct ConfigCampaignChapterRecord;

/// A chapter on the world map.
class UIWorldMapComp : public Component {
public:
    Ref<Label> txtChapterName;
    Ref<SceneObject> imgMapChapterLock;   // the place by night; on tablets, the land goes on at both sides
    Ref<GroupAlpha> imgMapChapterUnlock;  // the same by day
    Ref<Image> imgCurrentIcon;            // a tick or a lock
    Ref<GroupAlpha> imgMark;              // marks the player's chapter
    Ref<Image> imgMe;                     // in that mark
    Ref<SceneObject> pnlComingSoon, fxChapter;
    Ref<FriendsHere> pnlFriend;

    int chapter = 0;  // 0 for the entry of chapters to come

    void Setup(const ConfigCampaignChapterRecord& record);
    /// Turns this into the entry for chapters to come.
    void SetupEmpty();

    // How it looks, set at once or animated.
    void SetGrayScaleBackground(bool isGrey);
    void PlayBackgroundLockToUnlock();
    void SetNodeUnlock(bool isOver);
    void PlayAnimNode();
    void SetActiveMark(bool active);
    void SetMarkFadeOut();
    void SetMarkFadeIn();
    void EnableFxChapter(bool enable);

    void OnClickedChapterInfo();

private:
    void ShowPlace(int ofChapter);
};

}  // namespace talvenor
