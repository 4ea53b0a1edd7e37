#include "modes/campaign/PopupWorldMap.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <utility>
#include <vector>

#include "assets/audio/SfxManager.h"
#include "battle/GameManager.h"
#include "config/ConfigCampaignChapter.h"
#include "config/GameConfigManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "foundation/MessageType.h"
#include "modes/campaign/UIWorldMapComp.h"
#include "social/friends/PFFriendManager.h"
#include "social/friends/PopupFriendProgress.h"

namespace talvenor {

DESCRIBE(PopupWorldMap, Extends<UIDialog>(), Member<&Self::pnlContent>().Rows<UIWorldMapComp>(),
         Member<&Self::imgBlockRayCast>(), Member<&Self::delayBeforeSwordFadeOut>(),
         Member<&Self::delayBeforeSwordsDisappear>(), Member<&Self::delayBeforeChangeIcon>(),
         Member<&Self::delayBeforePlayAnimMode>(), Member<&Self::delayBeforeScroll>(),
         Member<&Self::delayBeforeChangeBackground>(), Member<&Self::delayBeforeSetupGrayscale>(),
         Member<&Self::delayBeforeSwordsReappear>(), Member<&Self::timeBeforeCloseDialog>(),
         Member<&Self::scrollTime>(), Operation<&Self::OnClickedSkip>());

void PopupWorldMap::Init() {
    scroll_ = Owner().GetInChildren<ScrollView>(true);
    Messages::Listen<&PopupWorldMap::DistributeFriendDataToComps>(MessageType::OnDownloadFriendCompleted,
                                                                  this);
}

void PopupWorldMap::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    const Param param = Parameter.has_value() ? std::any_cast<const Param&>(Parameter) : Param{};
    isChangingChapter_ = param.isChangingChapter;
    isTesting_ = param.isTesting;
    RenderListChapters();
    DistributeFriendDataToComps();
    if (!useMockupData) PFFriendManager::PullFriendInfos(false);
    const int current = GameManager::GetCurrentStageId() / 100;
    imgBlockRayCast->SetActive(isChangingChapter_);
    scroll_->SetEnabled(!isChangingChapter_);
    if (isChangingChapter_) {
        SetupForAnim(current);
        Run(Transition(current));
    } else {
        ScrollToChapter(param.castleId > 0 ? param.castleId : current, 0);
    }
}

/// The first stage of a chapter stands for it. What is still to come lies above the last one.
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

/// The friends of the highest levels show where they are.
void PopupWorldMap::DistributeFriendDataToComps() {
    constexpr int kMost = 3;
    PFFriend::List friends = PFFriendManager::GetFriendList();
    std::ranges::stable_sort(friends, std::greater(),
                             [](const FriendInfo& one) { return one.GetStatistic("level"); });
    for (int i = 0; i < pnlContent->ChildCount(); ++i) {
        auto* entry = pnlContent->Child(i)->Get<UIWorldMapComp>();
        if (!entry || entry->chapter == 0) continue;
        PFFriend::List here;
        std::ranges::copy_if(friends, std::back_inserter(here), [&](const FriendInfo& one) {
            return one.GetStatisticOfServer("stage") / 100 == entry->chapter;
        });
        PopupFriendProgress::ShowSome(entry->pnlFriend, here, kMost);
    }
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

/// As it was before.
void PopupWorldMap::SetupForAnim(int chapter) {
    ScrollToChapter(chapter - 1, 0);
    if (const auto next = EntryOf(chapter)) {
        next->SetGrayScaleBackground(true);
        next->SetActiveMark(false);
    }
    if (const auto last = EntryOf(chapter - 1)) {
        last->SetActiveMark(true);
        last->imgCurrentIcon->SetAlpha(0);
    }
}

Routine PopupWorldMap::Transition(int chapter) {
    const Ref<UIWorldMapComp> last = EntryOf(chapter - 1), next = EntryOf(chapter);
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

/// A cut connection hides it as well, and the heroes wait for it all the same.
void PopupWorldMap::Hidden() {
    StopRoutines();
    if (std::exchange(isChangingChapter_, false) && !isTesting_)
        Messages::Send(MessageType::OnHeroesMovedToPortalChapter);
}

void PopupWorldMap::OnEscapePress() {
    if (!isChangingChapter_) CloseDialog();
}

}  // namespace talvenor
