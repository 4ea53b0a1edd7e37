#include "social/explore/UIFriendExploreAreaView.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/values/OrEmpty.h"
#include "model/config/ConfigFriendExploreQuest.h"
#include "model/config/GameConfigManager.h"
#include "social/explore/UIFriendExploreAreaComp.h"

namespace talvenor {

DESCRIBE(UIFriendExploreAreaView, Extends<OverPanel>(), MEMBERS(ViewContent, Txt_Area_Assigned),
         Operation<&Self::OnClickedDepart>());

void UIFriendExploreAreaView::Show(ExploreQuests::Plan plan) {
    plan_ = std::move(plan);
    Open();
    const FriendExplore explore = OrEmpty(Me().Data.KeyFriend.friendExplore);
    const auto gone = std::ranges::count_if(explore.friendExploreQuest, [](const auto& quest) {
        return quest && (quest->isClaimedReward || quest->dispatched);
    });
    const auto all = std::ssize(GameConfigManager::ConfigFriendExploreQuest->Records());
    Txt_Area_Assigned->SetText(Translate("UI_AREA_COUNT", static_cast<int>(plan_.size()),
                                         static_cast<int>(std::max<ptrdiff_t>(all - gone, 0))));
    Rows(ViewContent, plan_.size(),
         [&](int i, UIFriendExploreAreaComp& area) { area.LoadUI(plan_[i].second, *plan_[i].first); });
}

void UIFriendExploreAreaView::OnClickedDepart() {
    ExploreQuests::Depart(ask_, plan_, [this] { Hide(); });
}

}  // namespace talvenor
