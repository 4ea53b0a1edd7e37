#include "modes/campaign/UIWorldMapComp.h"

#include <string>

#include "assets/SpriteResource.h"
#include "assets/ZKGameObjectUtils.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigWorldMap.h"
#include "model/config/GameConfigManager.h"
#include "modes/campaign/PopupChapterInfo.h"
#include "social/friends/FriendsHere.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UIWorldMapComp,
         MEMBERS(txtChapterName, imgMapChapterLock, imgMapChapterUnlock, imgCurrentIcon, imgMark, imgMe,
                 pnlComingSoon, fxChapter, pnlFriend), Operation<&Self::OnClickedChapterInfo>());

static constexpr float kAnimationSeconds = 0.5f;

static int CurrentChapter() {
    return GameConfigManager::configCampaignChapter->GetCurrentChapter(GameManager::GetCurrentStageId());
}

void UIWorldMapComp::Setup(const ConfigCampaignChapterRecord& record) {
    chapter = record.id / 100;
    Owner().name = "map_" + std::to_string(chapter);
    ShowPlace(chapter);
    txtChapterName->SetText(Translate("World Map/UI_CHAPTER_" + std::to_string(chapter) + "_NAME"));
    const int current = CurrentChapter();
    imgCurrentIcon->Owner().SetActive(true);
    SetGrayScaleBackground(current < chapter);
    SetNodeUnlock(chapter < current);
    SetActiveMark(chapter == current);
    pnlComingSoon->SetActive(false);
    EnableFxChapter(false);
}

void UIWorldMapComp::SetupEmpty() {
    chapter = 0;
    Owner().name = "map_coming_soon";
    ShowPlace(1);
    txtChapterName->SetText(Translate("UI_COMING_SOON"));
    imgCurrentIcon->Owner().SetActive(false);
    SetGrayScaleBackground(true);
    SetActiveMark(false);
    pnlComingSoon->SetActive(true);
    EnableFxChapter(false);
}

void UIWorldMapComp::ShowPlace(int ofChapter) {
    const auto* place = GameConfigManager::ConfigWorldMap->GetConfigByChapter(ofChapter);
    const PictureRef picture = place ? SpriteResource::GetSprite(place->imgName) : nullptr;
    for (const auto& part : Owner().GetAllInChildren<Image>(true))
        if (part->Owner().name == "Land") part->SetPicture(picture);
    for (const auto& part : imgMapChapterLock->GetAllInChildren<Image>(true))
        part->SetMaterial(SpriteResource::UIGrayScale_half);
    if (!place) return;
    const Vector3 node(place->GetXPos(), place->GetYPos(), 0);
    for (Transform* part : {&imgCurrentIcon->GetTransform(), &imgMark->GetTransform(), &fxChapter->transform})
        part->SetLocalPosition(node);
    txtChapterName->GetTransform().SetLocalPosition(node + Vector3(0, -100, 0));
    pnlFriend->GetTransform().SetLocalPosition({-1.5f * node.x, -110, 0});
    // In the picture, the road turns left.
    const Vector3 turn(node.x > 0 ? -1 : 1, 1, 1);
    imgMapChapterLock->transform.SetLocalScale(turn);
    imgMapChapterUnlock->GetTransform().SetLocalScale(turn);
}

void UIWorldMapComp::SetGrayScaleBackground(bool isGrey) {
    Tween::StopAll(imgMapChapterUnlock);
    imgMapChapterLock->SetActive(isGrey);
    imgMapChapterUnlock->alpha = isGrey ? 0 : 1;
}
void UIWorldMapComp::PlayBackgroundLockToUnlock() {
    Tween::FadeTo(imgMapChapterUnlock, 1, kAnimationSeconds);
    Tween::FadeTo(imgCurrentIcon, 0, kAnimationSeconds);
}

void UIWorldMapComp::SetNodeUnlock(bool isOver) {
    const bool isAhead = !isOver && imgMapChapterLock->IsActive();
    imgCurrentIcon->SetPicture(isAhead ? "Icons/lock" : "Icons/check");
    imgCurrentIcon->SetAlpha(isAhead || isOver ? 1 : 0);
}
void UIWorldMapComp::PlayAnimNode() {
    SetNodeUnlock(true);
    Tween::PunchScale(&imgCurrentIcon->Owner(), Vector3(0.6f), kAnimationSeconds, 4);
}

void UIWorldMapComp::SetActiveMark(bool active) {
    if (active) ZKGameObjectUtils::SetHeroAvatarSprite(*imgMe, Me().Statistic.Avatar);
    Tween::StopAll(imgMark);
    imgMark->alpha = 1;
    imgMark->Owner().SetActive(active);
}
void UIWorldMapComp::SetMarkFadeOut() { Tween::FadeTo(imgMark, 0, kAnimationSeconds); }
void UIWorldMapComp::SetMarkFadeIn() {
    SetActiveMark(true);
    imgMark->alpha = 0;
    Tween::FadeTo(imgMark, 1, kAnimationSeconds);
    Tween::PunchScale(&imgMark->Owner(), Vector3(0.5f), kAnimationSeconds, 4);
}

void UIWorldMapComp::EnableFxChapter(bool enable) { fxChapter->SetActive(enable); }

void UIWorldMapComp::OnClickedChapterInfo() {
    if (chapter == 0) return ShowFloatingText("UI_COMING_SOON");
    OpenDialog<PopupChapterInfo>(chapter);
}

}  // namespace talvenor
