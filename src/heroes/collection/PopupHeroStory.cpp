#include "heroes/collection/PopupHeroStory.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/HeroSignals.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/net/messages/HeroMessages.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(PopupHeroStory, Extends<UIDialog>(),
         MEMBERS(img_avatar, txt_name, txtSubtitle, txt_story, pnl_reward),
         Member<&Self::txtGems>().In("pnl_reward"),
         Operation<&Self::OnTapRewardClick>().Button().In("pnl_reward").Caption("UI_CLAIM"));

void PopupHeroStory::Shown() { Setup(); }
void PopupHeroStory::Setup() {
    const auto* hero =
        param_.comp ? param_.comp->config : GameConfigManager::configHero->GetConfigRecordById(kFirstHero);
    if (!hero) return;
    const std::string name = ToUpper(hero->name);
    txt_name->SetText(GameUtils::GetNameHero(*hero));
    txtSubtitle->SetText(Translate("Story/UI_" + name + "_TITLE"));
    txt_story->SetText(Translate("Story/UI_" + name + "_STORY"));
    const auto* skin =
        GameConfigManager::configHeroSkin->GetConfigRecordById(param_.comp ? param_.comp->skinId : 0);
    img_avatar->SetPicture(skin ? skin->avatar : hero->name);
    const ItemRef owned = param_.comp && !param_.comp->IsTrialHero()
                              ? Me().Inventory.FindFromInstanceId(param_.comp->heroInstanceId())
                              : nullptr;
    txtGems->SetText(std::to_string(HeroClaimStoryRewardRequest::kGems));
    pnl_reward->SetActive(owned && !PFHero::IsGotStoryReward(*owned));
}

void PopupHeroStory::OnTapRewardClick() {
    if (!param_.comp) return;
    const Text id = param_.comp->heroInstanceId();
    claim_.Send(HeroClaimStoryRewardRequest{.heroInstanceId = id}, [this, id] {
        Messages::Send(MessageType::OnClaimStoryRewardSuccess);
        if (!param_.comp) return;
        param_.comp->LoadUI(Me().Inventory.FindFromInstanceId(id));
        Setup();
    });
}

}  // namespace talvenor
