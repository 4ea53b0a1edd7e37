#include "items/gear/PopupGearStrengthen.h"

#include <utility>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "items/ItemSignals.h"
#include "items/gear/GearChange.h"
#include "items/gear/GearComp.h"
#include "model/data/PFHero.h"
#include "model/items/GearRules.h"
#include "model/items/ItemRewardType.h"
#include "model/net/messages/GearMessages.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroStatsUpComp.h"

namespace talvenor {

DESCRIBE(PopupGearStrengthen, Extends<UIDialog>(), MEMBERS(curGearView),
         Member<&Self::tf_curGearStat>().Rows<HeroStatsUpComp>(), MEMBERS(txt_max_tier, go_material_slot),
         Member<&Self::img_stone>().In("go_material_slot"),
         Member<&Self::txt_stone_remaining>().In("go_material_slot"),
         Member<&Self::btn_strengthen, &Self::OnButtonStrengthenClicked>().Caption("UI_STRENGTHEN"));
DESCRIBE(PopupGearStrengthenUp, Extends<UIDialog>(), MEMBERS(oldGearView, curGearView),
         Member<&Self::tf_curGearStat>().Rows<HeroStatsUpComp>(), Operation<&Self::CloseDialog>());

/// Returns sample data: an ultimate gear of a tier.
static ItemRef SampleGear(int tier) {
    auto gear = std::make_shared<ItemInstance>();
    gear->ItemId = "Gear_Ulti_Weapon_K_W";
    gear->SetInt("star", 4);
    PFGear::SetEnhanceStone(*gear, tier);
    return gear;
}

static BaseAttribute StatsInTier(ItemInstance gear, int tier) {
    PFGear::SetEnhanceStone(gear, tier);
    return GearRules::StatsAt(gear, PFGear::GetStar(gear));
}

void PopupGearStrengthen::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (useMockupData) param_ = Param{.curGear = SampleGear(0)};
    Setup();
}

void PopupGearStrengthen::Setup() {
    const ItemInstance& gear = *param_.curGear;
    const int tier = PFGear::GetEnhanceStone(gear);
    const bool isHighest = tier >= GearRules::kMaxTiers;
    curGearView->Show(param_.curGear, ERace::None, param_.heroOwner);
    curStat_ = StatsInTier(gear, tier);
    nextStat_ = isHighest ? BaseAttribute() : StatsInTier(gear, tier + 1);
    GearChange::Show(tf_curGearStat, curStat_, nextStat_);
    txt_max_tier->SetActive(isHighest);
    go_material_slot->SetActive(!isHighest);
    btn_strengthen->Owner().SetActive(!isHighest);

    const Text stone = GearRules::StoneFor(gear);
    const int owned = stone.empty() ? 0 : Me().Inventory.CountOf(stone);
    btn_strengthen->SetInteractable(owned > 0);
    img_stone->SetPicture(
        stone.empty() ? nullptr : SpriteResource::GetItemReward(*ParseEnum<ItemRewardType>(stone), stone));
    txt_stone_remaining->SetText(GameUtils::MakeCustomOwnRequireText(owned, 1, "#fff5ce", "#ff696a"));
}

void PopupGearStrengthen::OnButtonStrengthenClicked() {
    const Text& id = param_.curGear->ItemInstanceId;
    ask_.Send(EnhanceGearStoneRequest{.gearInstanceId = id}, [this, id, visit = Visit()] {
        Messages::Send(MessageType::OnGearStrengthenSuccess);
        const ItemRef gear = Me().Inventory.FindFromInstanceId(id);
        if (visit && gear) OnStrengthened(gear);
    });
}

/// Shows the gear before and after. The server has sent a new item, so the old item still has its old values.
void PopupGearStrengthen::OnStrengthened(const ItemRef& gear) {
    OpenDialog<PopupGearStrengthenUp>(
        {std::exchange(param_.curGear, gear), gear, param_.heroOwner, curStat_, nextStat_});
    Setup();
}

void PopupGearStrengthenUp::Shown() {
    SfxManager::Play2D("SFX_Menu_EnhanceGear");
    if (useMockupData)
        param_ = Param{.oldGear = SampleGear(0),
                       .curGear = SampleGear(1),
                       .oldStats = StatsInTier(*SampleGear(0), 0),
                       .newStats = StatsInTier(*SampleGear(0), 1)};
    oldGearView->Show(param_.oldGear);
    curGearView->Show(param_.curGear, ERace::None, param_.heroOwner);
    GearChange::Show(tf_curGearStat, param_.oldStats, param_.newStats);
    GearChange::PunchRows(tf_curGearStat);
}

}  // namespace talvenor
