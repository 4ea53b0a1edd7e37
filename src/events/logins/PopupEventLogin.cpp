#include "events/logins/PopupEventLogin.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/GameConfigManager.h"
#include "model/events/EventLoginType.h"
#include "model/events/LoginRewards.h"
#include "model/net/messages/LoginRewardMessages.h"

namespace talvenor {

DESCRIBE(PopupEventLogin, Extends<LoginCalendar>(), Member<&Self::pnlContent>().Rows<LoginDayRow>(),
         MEMBERS(txtEventName, txtEventTime, imgFeast));

template <class Model>
static const Model* RecordOf(const ConfigEventLoginRecord* config) {
    return config ? dynamic_cast<Model*>(Me().Data.KeyReward.GetLoginModelByType(config->EventLoginType()))
                  : nullptr;
}

void PopupEventLogin::Setup() {
    config_ = param_ ? param_ : GameConfigManager::ConfigEventLogin->GetConfigById(1);
    if (!config_) return;
    if (!config_->IsActive() && !useMockupData) return CloseDialog();  // the feast has ended
    txtEventName->SetText(Translate("UI_" + config_->eventLoginType + "_LOGIN_EVENT"));
    imgFeast->SetPicture(config_->Picture());
    constexpr auto kFormat = "MM/dd/yyyy h:mm tt";
    txtEventTime->SetText(config_->ActiveAt.Format(kFormat) + " - " + config_->ExpiredAt.Format(kFormat));

    const auto* byHand = RecordOf<LoginManualClaimModel>(config_);
    pnlContent->SetActive(byHand != nullptr);
    pnlDays->SetActive(!byHand);
    txtProgress->Owner().SetActive(!byHand);
    if (byHand) {
        btnClaim->SetActive(false);
        btnClose->SetActive(true);
        return ShowRows(*byHand);
    }
    std::vector<GiftPack> rewards;
    for (int day = 0; day < config_->Rewards.Count(); ++day)
        rewards.push_back(config_->GetGiftPack(day).value_or(GiftPack()));
    const auto* record = RecordOf<LoginAutoClaimModel>(config_);
    const int claimed = record ? record->CurrentDayIndex + 1 : 0;
    ShowDays(rewards, claimed);
}

void PopupEventLogin::ShowRows(const LoginManualClaimModel& model) {
    using State = LoginDay::State;
    Rows(pnlContent, static_cast<size_t>(config_->Rewards.Count()), [&](int day, LoginDayRow& row) {
        row.Show({.state = model.IsClaimed(day)     ? State::Taken
                           : model.IsClaimable(day) ? State::Due
                                                    : State::Waiting,
                  .title = Translate("UI_DAY_NUMBER", day + 1),
                  .reward = config_->GetGiftPack(day).value_or(GiftPack())},
                 [this, day] { ClaimDay(day); });
    });
}

std::optional<int> PopupEventLogin::Due() const {
    const auto* record = RecordOf<LoginAutoClaimModel>(config_);
    if (!record || !config_->IsActive() || !record->HasClaimable() ||
        record->CurrentDayIndex >= config_->Rewards.Count() - 1)
        return std::nullopt;
    return record->CurrentDayIndex + 1;
}

void PopupEventLogin::ClaimDay(int day) {
    claim_.Send(ClaimEventLoginRequest{.type = static_cast<int>(config_->EventLoginType()), .day = day},
                [this] {
                    if (const auto* byHand = RecordOf<LoginManualClaimModel>(config_)) ShowRows(*byHand);
                });
}

}  // namespace talvenor
