#include "items/PopupReward.h"

#include <utility>

#include "assets/audio/SfxManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Label.h"
#include "foundation/MessageType.h"
#include "items/ItemGrid.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(PopupReward, Extends<UIDialog>(), Member<&Self::title>(), Member<&Self::itemGrid>(),
         Operation<&Self::OnClick>());

static PopupReward::Param Mockup() {
    auto rewards = std::make_shared<GiftPack>();
    rewards->IncGem(100);
    rewards->IncGold(100);
    for (const auto& [item, count] : {std::pair{"GOLD_24_HOURS", 1}, {"HERO_CHOICE_EPIC_CARD", 1}})
        rewards->AddItem(item, count);
    return {.rewards = rewards};
}

void PopupReward::Shown() {
    param_ = useMockupData ? Mockup() : std::any_cast<const Param&>(Parameter);
    SfxManager::Play2D("SFX_Menu_Reward_Collected");
    title->SetText(Translate("UI_REWARD"));
    itemGrid->customHeroRarity = param_.customHeroRarity;
    itemGrid->tierList.assign(param_.customHeroTiers.begin(), param_.customHeroTiers.end());
    itemGrid->SetGiftPack(param_.rewards ? *param_.rewards : GiftPack());
    itemGrid->PlayEffectItemsAppear();
    After(1, this, [] { Messages::Send(MessageType::OnClaimedGiftPack); });
}

void PopupReward::OnClick() {
    if (state == DialogState::Shown) CloseDialog();
}

/// The callback may open the next reward, so this one has to be gone by then.
void PopupReward::CloseDialog() {
    const auto callback = std::exchange(param_.callbacks, {});
    UIDialog::CloseDialog();
    Messages::Send(MessageType::OnClosePopupReward);
    if (callback) callback();
}

}  // namespace talvenor
