#include "shop/PopupVipLevelUp.h"

#include <nlohmann/json.hpp>

#include "assets/audio/SfxManager.h"
#include "data/DataSignals.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/accounts/PlayFabJson.h"
#include "model/social/PrivateMail.h"
#include "net/accounts/PlayFabClient.h"
#include "shop/VipPerks.h"

namespace talvenor {

DESCRIBE(PopupVipLevelUp, Extends<UIDialog>(),
         MEMBERS(TextVipLevelLeft, TextVipLevelRight, TextVipBenefit, RewardView),
         Member<&Self::RowContainer>().Rows<PopupVipInfoRow>());

void PopupVipLevelUp::Shown() {
    startShowAt_ = Clock::Time();
    SfxManager::Play2D("SFX_PlayerLevelUp");
    GiftPack gift = param_ ? *param_ : GiftPack{.tag = 4};
    const int before = gift.tag, after = useMockupData ? 5 : Me().Statistic.VipLevel;
    if (const auto* record = GameConfigManager::ConfigVip->GetConfigRecordByLevel(after))
        gift.AddGiftPack(record->GetGiftPack());
    RewardView->SetGiftPack(gift);
    TextVipLevelLeft->SetText(Translate("UI_VIP") + " " + std::to_string(before));
    TextVipLevelRight->SetText(Translate("UI_VIP") + " " + std::to_string(after));
    TextVipBenefit->SetText(Format(Translate("UI_VIP_PERKS"), after));
    const auto perks = VipPerk::MakeRowData(before, after);
    Rows(RowContainer, perks.size(), [&](int i, PopupVipInfoRow& row) { row.Render(perks[i]); });
    if (!useMockupData) SendMailVipLevelUp();
}

void PopupVipLevelUp::CloseDialog() {
    constexpr float kMin = 1.5f;
    if (useMockupData || Clock::Time() - startShowAt_ > kMin) UIDialog::CloseDialog();
}

void PopupVipLevelUp::SendMailVipLevelUp() {
    PlayFabClient::Ask("ExecuteCloudScript", {{"FunctionName", "Send_Inbox_Level_Vip_Up"}},
                       [](const playfab::Json& data, const PlayFabError& error) {
                           if (error) return LogError("The server has sent no mail for the new VIP level");
                           const auto text = playfab::FunctionResultOf(data);
                           const auto mail = playfab::Json::parse(std::string(text), nullptr, false);
                           const auto status = ParseEnum<MailStatus>(playfab::TextOf(mail, "s"));
                           if (!mail.is_object() || !status)
                               return LogError("The mail for the new VIP level can't be read");
                           PFDataManager::Instance().inboxes.push_back(
                               std::make_shared<PrivateMail>(PrivateMail{.id = playfab::TextOf(mail, "i"),
                                                                         .status = *status,
                                                                         .title = playfab::TextOf(mail, "t"),
                                                                         .body = playfab::TextOf(mail, "b"),
                                                                         .timeStamp = UtcTime::Now()}));
                           Messages::Send(MessageType::OnGetNewMail);
                       });
}

}  // namespace talvenor
