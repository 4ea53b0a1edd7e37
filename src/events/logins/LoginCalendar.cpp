#include "events/logins/LoginCalendar.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "net/NetSignals.h"

namespace talvenor {

DESCRIBE(LoginCalendar, Extends<UIDialog>(), Member<&Self::pnlDays>().Rows<LoginDayCard>(),
         MEMBERS(txtProgress, btnClaim, btnClose));

void LoginCalendar::Shown() {
    Messages::ListenWhileShown<&LoginCalendar::Setup>(MessageType::OnReceiveSyncDataMessage, this);
    Setup();
    for (const auto& day : Owner().GetAllInChildren<LoginDayCard>())
        if (day->fxReward->IsActive()) return ScrollView::ShowItem(day->Owner());
}

void LoginCalendar::ShowDays(const std::vector<GiftPack>& rewards, int taken, bool countsDue) {
    const auto due = useMockupData ? std::optional(taken) : Due();
    // Among many days, those stand out whose item comes only once.
    constexpr size_t kMany = 10;
    const auto isGreat = [&](const GiftPack& reward) {
        return rewards.size() > kMany && !reward.Items.empty() &&
               std::ranges::count(rewards, reward.Items, &GiftPack::Items) == 1;
    };
    Rows(pnlDays, rewards.size(), [&](int i, LoginDayCard& card) {
        using State = LoginDay::State;
        card.Show({.state = i < taken           ? State::Taken
                            : due && i == taken ? State::Due
                                                : State::Waiting,
                   .title = std::to_string(i + 1),
                   .reward = MainReward(rewards[i]),
                   .isGreat = isGreat(rewards[i])});
    });
    for (size_t i = 0; i < rewards.size(); ++i) {
        if (!rewards[i].IsEmpty()) continue;
        LogError("listItemDetail is empty: day {}", i + 1);
        pnlDays->Child(static_cast<int>(i))->SetActive(false);
    }
    txtProgress->SetText(Format("<color=#ffe0b0>{0}:</color> <color=#97ff8c>{1}/{2}</color>",
                                Translate("UI_LOGIN_PROGRESS"), taken + (countsDue && due), rewards.size()));
    btnClaim->SetActive(due.has_value());
    btnClose->SetActive(!due);
}

GiftPack LoginCalendar::MainReward(const GiftPack& all) {
    GiftPack main;
    if (!all.PrimitiveInts.empty())
        main.IncPrimitiveInt(all.PrimitiveInts.begin()->first, all.PrimitiveInts.begin()->second);
    else if (!all.Items.empty())
        main.AddItem(all.Items.back(), all.ItemQuantities.back());
    return main;
}

/// Closes the dialog and claims the day that is due. Hidden() can't claim it, because it also runs when the
/// connection is lost.
void LoginCalendar::CloseDialog() {
    const auto due = useMockupData ? std::nullopt : Due();
    UIDialog::CloseDialog();
    if (due) ClaimDay(*due);
}

}  // namespace talvenor
