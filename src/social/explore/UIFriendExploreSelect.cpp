#include "social/explore/UIFriendExploreSelect.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/values/OrEmpty.h"
#include "model/config/ConfigFriendExploreQuest.h"
#include "social/explore/ExploreQuests.h"
#include "social/explore/UIFriendExploreRow.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

DESCRIBE(UIFriendExploreSelect, Extends<OverPanel>(),
         MEMBERS(Content, Txt_Title, Txt_Power_Required, Txt_Max_Explorers),
         Member<&Self::BtnDepart, &Self::OnDepartClicked>(),
         Member<&Self::BtnQuickAssign, &Self::OnQuickAssignClicked>());

void UIFriendExploreSelect::LoadUI(const ConfigFriendExploreQuestRecord& quest) {
    conf_ = &quest;
    chosen_.clear();
    Open();
    Txt_Title->SetText(Translate(quest.questName));
    BtnQuickAssign->Owner().SetActive(ExploreQuests::CanAutoAssign());

    const FriendExplore explore = OrEmpty(Me().Data.KeyFriend.friendExplore);
    // In this list, friends stay locked even after the reward of their quest was claimed.
    const auto isOut = [&](const FriendInfo& info) {
        return std::ranges::any_of(explore.friendExploreQuest, [&](const auto& quest) {
            return quest && quest->friendsDispatched.Contains(info.FriendPlayFabId);
        });
    };
    PFFriend::List friends = ExploreQuests::Friends();
    std::ranges::stable_partition(friends, std::not_fn(isOut));
    Rows(Content, friends.size(), [&](int i, UIFriendExploreRow& row) {
        row.Render(friends[i], isOut(friends[i]));
        row.OnClick = [this](UIFriendExploreRow& tapped) { OnButtonClicked(tapped); };
    });
    ShowChosen();
}

void UIFriendExploreSelect::OnButtonClicked(UIFriendExploreRow& row) {
    const Text& id = row.Info().FriendPlayFabId;
    if (std::erase_if(chosen_, [&](const FriendInfo& info) { return info.FriendPlayFabId == id; }) == 0) {
        if (std::ssize(chosen_) >= FriendExplore::kMaxFriends) return ShowFloatingText("UI_UNABLE_SELECT");
        chosen_.push_back(row.Info());
    }
    ShowChosen();
}

void UIFriendExploreSelect::ShowChosen() {
    for (const Ref<UIFriendExploreRow>& row : Content->GetAllInChildren<UIFriendExploreRow>())
        row->SetChosen(
            std::ranges::count(chosen_, row->Info().FriendPlayFabId, &FriendInfo::FriendPlayFabId) > 0);
    const int64_t power = ExploreQuests::PowerOf(chosen_);
    Txt_Power_Required->SetText(ExploreQuests::PowerText(power, conf_->powerRequired));
    Txt_Max_Explorers->SetText(
        Translate("UI_MAX_EXPLORERS", static_cast<int>(chosen_.size()), FriendExplore::kMaxFriends));
    ButtonExtension::SetImageMaterial(*BtnDepart, power >= conf_->powerRequired);
}

void UIFriendExploreSelect::OnDepartClicked() {
    if (ExploreQuests::PowerOf(chosen_) < conf_->powerRequired) return ShowFloatingText("UI_POWER_REQUIRED");
    ExploreQuests::Depart(ask_, {{conf_, chosen_}}, [this, quest = conf_] {
        if (conf_ == quest) Hide();  // unless another quest was opened meanwhile
    });
}

/// Sends off the strongest free friends, no more than needed. They stay chosen if the server refuses.
void UIFriendExploreSelect::OnQuickAssignClicked() {
    chosen_.clear();
    for (const Ref<UIFriendExploreRow>& row : Content->GetAllInChildren<UIFriendExploreRow>()) {
        const bool isEnough = ExploreQuests::PowerOf(chosen_) >= conf_->powerRequired;
        if (isEnough || std::ssize(chosen_) >= FriendExplore::kMaxFriends) break;
        if (!row->IsOut()) chosen_.push_back(row->Info());
    }
    const bool isPossible = ExploreQuests::PowerOf(chosen_) >= conf_->powerRequired;
    if (!isPossible) chosen_.clear();
    ShowChosen();
    if (isPossible) return OnDepartClicked();
    ShowFloatingText("UI_CANNOT_AUTO_ASSIGN_FOR_THIS_QUEST");
}

}  // namespace talvenor
