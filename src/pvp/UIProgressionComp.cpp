#include "pvp/UIProgressionComp.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "items/ItemGrid.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "pvp/PvpSignals.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor {

DESCRIBE(UIProgressionComp, MEMBERS(avatar, pnl_unknown, fxReward, txt_name, txt_desc, itemGrid),
         Member<&Self::btn_collect, &Self::OnCollectClicked>());

void UIProgressionComp::LoadData(const HallOfFameProgress& progress) {
    data_ = progress;
    const bool isKnown = !progress.user.id.empty();
    avatar->Owner().SetActive(isKnown);
    pnl_unknown->SetActive(!isKnown);
    txt_name->Owner().SetActive(isKnown);
    if (isKnown) {
        avatar->Render(progress.user);
        avatar->clickToShowProfile = true;
        txt_name->SetText(EscapeMarkup(progress.user.ShownName()));
    }
    txt_desc->SetText(progress.desc);
    itemGrid->SetGiftPack(std::make_shared<GiftPack>(progress.giftPack));
    SetupStatus(progress.status);
}

void UIProgressionComp::SetupStatus(ProgressStatus status) {
    data_.status = status;
    btn_collect->SetInteractable(status == ProgressStatus::CAN_CLAIM);
    fxReward->SetActive(status == ProgressStatus::CAN_CLAIM);
    btn_collect->Owner().Get<Label>()->SetText(Translate(status == ProgressStatus::CAN_CLAIM ? "UI_COLLECT"
                                                         : status == ProgressStatus::CLAIMED
                                                             ? "UI_COLLECTED"
                                                             : "UI_INCOMPLETE"));
}

void UIProgressionComp::OnCollectClicked() {
    claim_.Send(HallOfFameRewardRequest{.rewardType = data_.rewardType, .claimIndex = data_.idx}, [this] {
        SetupStatus(ProgressStatus::CLAIMED);
        Messages::Send(MessageType::OnClaimedHallOfFameReward);
    });
}

}  // namespace talvenor
