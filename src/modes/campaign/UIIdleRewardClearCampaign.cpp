#include "modes/campaign/UIIdleRewardClearCampaign.h"

#include <algorithm>
#include <utility>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/values/FindBy.h"
#include "items/UITooltipComponent.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigDailyDeal.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigIdleReward.h"
#include "model/config/GameConfigManager.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(UIIdleRewardClearCampaign, MEMBERS(PanelUnlock),
         Member<&Self::ImageNextItemOrFeature>().In("PanelUnlock"),
         Member<&Self::ItemClaimTooltip>().In("PanelUnlock"),
         Member<&Self::TextNextCampaignToClear>().In("PanelUnlock"),
         Member<&Self::TextDescNextReward>().In("PanelUnlock"),
         Member<&Self::TextUnlockFeature>().In("PanelUnlock"), MEMBERS(PanelEmpty));

namespace {

/// Returns the icon of a feature. Most are named after it ("icon_daily_shop" for DailyShop), but some
/// features share one.
std::string IconOf(std::string_view feature) {
    constexpr std::pair<std::string_view, std::string_view> kShared[] = {
        {"Guild", "clan"},
        {"Resonate", "resonance"},
        {"DungeonHardMode", "dungeon"},
        {"AutoFillBounty", "bounty"},
        {"DesireSummon", "wish_summon"},
        {"InvestmentPack2", "investment"},
        {"InvestmentPack3", "investment"},
        {"QuickAssignFriendExplore", "explore"}};
    const auto shared =
        std::ranges::find(kShared, feature, &std::pair<std::string_view, std::string_view>::first);
    if (shared != std::end(kShared)) return "icon_" + std::string(shared->second);
    std::string sign = "icon";
    for (const char letter : feature) {
        if (letter >= 'A' && letter <= 'Z') sign += '_';
        sign += letter;
    }
    return ToLower(sign);
}

}  // namespace

void UIIdleRewardClearCampaign::UpdateInfo() {
    const int stage = Me().Statistic.Stage;
    const auto* deal = GameConfigManager::configDailyDeal->GetNextConfigWithNewgearRarity(stage);
    // A feature opens when its stage is won, so one at the player's current stage is still to come.
    const auto* feature = GameConfigManager::configFeatureUnlock->GetNextConfigFromCurrentStage(stage - 1);
    const auto* idle = GameConfigManager::ConfigIdleReward->GetNextConfigWithNewGear(stage);
    const bool knowsNext = deal && feature && idle;
    PanelUnlock->SetActive(knowsNext);
    PanelEmpty->SetActive(!knowsNext);
    const bool hasWonAll = GameConfigManager::configCampaignChapter->IsFinishedAllChapter(stage);
    PanelEmpty->Get<Label>()->SetText(
        Translate(hasWonAll ? "UI_ALL_STAGES_WON" : "UI_WIN_STAGES_TO_EARN_MORE"));
    if (!knowsNext) return;
    const int next = std::min({deal->stage, feature->stage, idle->Stage()});
    TextNextCampaignToClear->SetText(Translate("UI_STAGE_NUMBER", GameUtils::GetStageName(next)));
    if (next == deal->stage) {
        ShowGear(deal->listGears.empty() ? 0 : deal->listGears[0].rarity, "UI_CHANCE_TO_GET_ITEMS_IN_SHOP");
    } else if (next == feature->stage) {
        ShowFeature(feature->feature);
    } else {
        ShowGear(static_cast<int>(idle->GetBestgearRarityPossible()), "UI_CHANCE_TO_GET_ITEMS_WHILE_IDLING");
    }
}

void UIIdleRewardClearCampaign::ShowGear(int rarity, std::string_view description) {
    TextDescNextReward->SetText(Translate(description));
    TextUnlockFeature->Owner().SetActive(false);
    const auto armors = GameConfigManager::configGear->GetListGearByType(GearType::Armor);
    const auto* armor = FindBy(armors, &ConfigGearRecord::rarity, rarity);
    ImageNextItemOrFeature->SetPicture(armor ? SpriteResource::GetGearSprite(armor->unstackCatalogId)
                                             : nullptr);
    ItemClaimTooltip->isStatic = true;
    ItemClaimTooltip->key_content = Translate("UI_YOU_HAVE_CHANCE_TO_GET_EQUIPMENT",
                                              GameUtils::GetItemRarityText(static_cast<ItemRarity>(rarity)));
}

void UIIdleRewardClearCampaign::ShowFeature(std::string_view feature) {
    const std::string name = Translate("UI_" + ToUpper(feature));
    TextDescNextReward->SetText(Translate("UI_UNLOCK_THIS_FEATURE"));
    TextUnlockFeature->Owner().SetActive(true);
    TextUnlockFeature->SetText(name);
    ImageNextItemOrFeature->SetPicture(IconOf(feature));
    ItemClaimTooltip->isStatic = true;
    ItemClaimTooltip->key_content = name;
}

}  // namespace talvenor
