#include "events/items/PopupEventRiseOfEmpire.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "engine/values/OrEmpty.h"
#include "events/EventTimes.h"
#include "events/WaysToGetMore.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigRiseOfEmpire.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/events/RiseOfEmpire.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIDialogName.h"
#include "ui/menu/UIRemote.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

struct UIRiseOfEmpireComp : Component {
    Ref<Label> txtTitle, txtProgress;
    Ref<ItemGrid> itemGrid;
    Ref<Slider> slideBar;
    Ref<SceneObject> imgTick, fxReward;
    Ref<Button> btnClaim, btnGo;
};
DESCRIBE(UIRiseOfEmpireComp,
         MEMBERS(txtTitle, itemGrid, slideBar, txtProgress, imgTick, fxReward, btnClaim, btnGo));
DESCRIBE(PopupEventRiseOfEmpire, Extends<UIDialog>(), MEMBERS(txtExpireIn),
         Member<&Self::pnlContent>().Rows<UIRiseOfEmpireComp>(),
         Operation<&Self::OnClickedGetMore>().Button());

static std::string TimeLeft() {
    const int seconds = EventTimes::SecondsTo(OrEmpty(Me().Data.KeyActivity.riseOfEmpire).expireAt);
    return seconds < 1 ? "" : Translate("UI_END_IN") + " " + GameUtils::GetStringTimeByTotalSeconds(seconds);
}

void PopupEventRiseOfEmpire::Shown() {
    WaysToGetMore::Hide(*this);
    RegisterSeenTheEvent();
    Setup();
    UpdateTimeRemaining();
    EveryUnscaled(1, Visit(), [this] { UpdateTimeRemaining(); });
}
void PopupEventRiseOfEmpire::UpdateTimeRemaining() { txtExpireIn->SetText(TimeLeft()); }

void PopupEventRiseOfEmpire::RegisterSeenTheEvent() {
    if (OrEmpty(Me().Data.KeyActivity.riseOfEmpire).seen || useMockupData) return;
    ServerAPINetwork::Tell(MarkAsSeenROERequest{});
}

void PopupEventRiseOfEmpire::Setup() {
    const RiseOfEmpire event = OrEmpty(Me().Data.KeyActivity.riseOfEmpire);
    const auto& tiers = GameConfigManager::ConfigRiseOfEmpire->Records();
    Rows(pnlContent, tiers.size(), [&](int i, UIRiseOfEmpireComp& row) {
        const ConfigRiseOfEmpireRecord& tier = *tiers[i];
        const int won = event.numEpicOrAboveAcquired, need = tier.epicHeroesNeeded;
        const bool isClaimed = event.dictLookup.Get(tier.id);
        row.txtTitle->SetText(Translate(tier.containerTitle, need));
        row.itemGrid->SetGiftPack(ToGiftPack(tier.GetRewards()));
        row.imgTick->SetActive(isClaimed);
        row.slideBar->Owner().SetActive(!isClaimed);
        row.slideBar->SetLimits(0, static_cast<float>(need));
        row.slideBar->SetValue(static_cast<float>(won));
        row.txtProgress->SetText(won >= need ? Translate("UI_COMPLETED")
                                             : std::to_string(won) + "/" + std::to_string(need));
        row.btnClaim->Owner().SetActive(!isClaimed && won >= need);
        row.fxReward->SetActive(!isClaimed && won >= need);
        row.btnGo->Owner().SetActive(!isClaimed && won < need);
        OnTap(*row.btnClaim, [this, &tier] { ClaimReward(tier); });
        OnTap(*row.btnGo, [] { UIRemote::Show({UIDirection::TAB_STORE, UIDirection::PORTAL_STORE}); });
    });
}

void PopupEventRiseOfEmpire::ClaimReward(const ConfigRiseOfEmpireRecord& tier) {
    claim_.Send(ClaimRiseOfEmpireRewardRequest{.rewardIndex = tier.id}, [this] { Setup(); });
}

void PopupEventRiseOfEmpire::OnClickedGetMore() {
    using enum UIDirection;
    WaysToGetMore::Show(*this, {{"UI_SUMMON_PORTAL", "icon_summon", {TAB_STORE, PORTAL_STORE}, TimeLeft},
                                {"UI_STORE", "icon_store", {TAB_STORE, BARRACK_STORE}, TimeLeft},
                                {"UI_ASCEND_HERO", "icon_heroes", {TAB_HEROES}, TimeLeft}});
}

}  // namespace talvenor
