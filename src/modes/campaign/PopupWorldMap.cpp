#include "modes/campaign/PopupWorldMap.h"

#include <map>
#include <utility>
#include <vector>

#include "assets/audio/SfxManager.h"
#include "battle/GameManager.h"
#include "data/ClientCastleLordManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/GameConfigManager.h"
#include "modes/ModeSignals.h"
#include "modes/campaign/UIWorldMapComp.h"
#include "modes/castle_lord/UICastleSeason.h"
#include "social/SocialSignals.h"
#include "social/friends/FriendsHere.h"
#include "social/friends/PFFriendManager.h"

namespace talvenor {

DESCRIBE(PopupWorldMap, Extends<UIDialog>(), Member<&Self::pnlContent>().Rows<UIWorldMapComp>(),
         MEMBERS(pnlCastleInfo, imgBlockRayCast), Member<&Self::animFlare>().In("imgBlockRayCast"),
         MEMBERS(delayBeforeSwordFadeOut, delayBeforeSwordsDisappear, delayBeforeChangeIcon,
                 delayBeforePlayAnimMode, delayBeforeScroll, delayBeforeChangeBackground,
                 delayBeforeSetupGrayscale, delayBeforeSwordsReappear, timeBeforeCloseDialog, scrollTime), Operation<&Self::OnExitClicked>());

void PopupWorldMap::Init() { scroll_ = Owner().GetInChildren<ScrollView>(true); }

void PopupWorldMap::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    isChangingChapter_ = param_.isChangingChapter;
    isTesting_ = param_.isTesting;
    RenderListChapters();
    if (useMockupData) Castles().CreateMockupSeason();
    const bool hasCastles = useMockupData || Me().UnlockedCastleLord();
    pnlCastleInfo->Show(hasCastles && !isChangingChapter_ ? pnlContent : nullptr);
    Messages::ListenWhileShown<&PopupWorldMap::ShowFriends>(MessageType::OnDownloadFriendCompleted, this);
    ShowFriends();
    if (!useMockupData) PFFriendManager::PullFriendInfos(false);
    const int current = GameManager::GetCurrentStageId() / 100;
    imgBlockRayCast->SetActive(isChangingChapter_);
    scroll_->SetEnabled(!isChangingChapter_);
    if (isChangingChapter_) {
        SetupForAnim(current);
        Run(Transition(current));
    } else {
        ScrollToChapter(param_.castleId > 0 ? param_.castleId : current, 0);
        if (param_.castleId > 0) UICastleSeason::OpenCastle(param_.castleId);
    }
}

/// Lists the chapters, each by its first stage, the last on top. Above it lies an entry for chapters to come.
void PopupWorldMap::RenderListChapters() {
    std::vector<const ConfigCampaignChapterRecord*> chapters;
    for (const ConfigCampaignChapterRecord* stage : GameConfigManager::configCampaignChapter->Records())
        if (stage->id % 100 == 1) chapters.push_back(stage);
    Rows(pnlContent, chapters.size() + 1, [&](int i, UIWorldMapComp& entry) {
        if (i == 0)
            entry.SetupEmpty();
        else
            entry.Setup(*chapters[chapters.size() - i]);
    });
}

void PopupWorldMap::ShowFriends() {
    std::map<int, PFFriend::List> friends;  // by chapter
    for (const FriendInfo& one : PFFriendManager::GetFriendList())
        friends[one.GetStatisticOfServer("stage") / 100].push_back(one);
    for (int i = 0; i < pnlContent->ChildCount(); ++i)
        if (auto* entry = pnlContent->Child(i)->Get<UIWorldMapComp>())
            entry->pnlFriend->Show(friends[entry->chapter]);
}

Ref<UIWorldMapComp> PopupWorldMap::EntryOf(int chapter) const {
    for (int i = 0; i < pnlContent->ChildCount(); ++i) {
        auto* entry = pnlContent->Child(i)->Get<UIWorldMapComp>();
        if (entry && entry->chapter == chapter) return entry;
    }
    return nullptr;
}

void PopupWorldMap::ScrollToChapter(int chapter, float seconds) {
    Layout::Now(*Owner().Get<Box>());
    if (const auto entry = EntryOf(chapter)) scroll_->CenterOnItem(*entry->Owner().Get<Box>(), seconds);
}

// --- The next chapter opens

/// Shows the map as it was before the chapter was completed.
void PopupWorldMap::SetupForAnim(int chapter) {
    ScrollToChapter(chapter - 1, 0);
    if (const auto next = EntryOf(chapter)) {
        next->SetGrayScaleBackground(true);
        next->SetNodeUnlock(false);
        next->SetActiveMark(false);
    }
    if (const auto last = EntryOf(chapter - 1)) {
        last->SetActiveMark(true);
        last->imgCurrentIcon->SetAlpha(0);
    }
}

Routine PopupWorldMap::Transition(int chapter) {
    const Ref<UIWorldMapComp> last = EntryOf(chapter - 1), next = EntryOf(chapter);
    constexpr float kFlash = 0.6f, kFlashSeconds = 0.8f;
    animFlare->SetAlpha(kFlash);
    Tween::FadeTo(animFlare, 0, kFlashSeconds);
    if (last && next) {
        co_await Seconds(delayBeforeSwordFadeOut);
        last->SetMarkFadeOut();
        co_await Seconds(delayBeforeSwordsDisappear);
        last->SetActiveMark(false);
        co_await Seconds(delayBeforeChangeIcon);
        last->PlayAnimNode();
        co_await Seconds(delayBeforePlayAnimMode + delayBeforeScroll);
        ScrollToChapter(chapter, scrollTime);
        co_await Seconds(delayBeforeChangeBackground);
        next->PlayBackgroundLockToUnlock();
        next->EnableFxChapter(true);
        co_await Seconds(delayBeforeSetupGrayscale + delayBeforeSwordsReappear);
        next->SetMarkFadeIn();
    }
    co_await Seconds(timeBeforeCloseDialog);
    CloseDialog();
}

/// Sends the signal that the heroes wait for, even if a lost connection closes the map.
void PopupWorldMap::Hidden() {
    StopRoutines();
    if (std::exchange(isChangingChapter_, false) && !isTesting_)
        Messages::Send(MessageType::OnHeroesMovedToPortalChapter);
}

void PopupWorldMap::OnExitClicked() {
    if (!isChangingChapter_) CloseDialog();
}

}  // namespace talvenor
