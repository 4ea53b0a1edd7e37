#include "items/gear/PopupGearEquip.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/ui/Rows.h"
#include "items/ItemSignals.h"
#include "items/gear/GearChange.h"
#include "items/gear/GearComp.h"
#include "model/config/ConfigHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GearRules.h"
#include "model/net/messages/GearMessages.h"
#include "model/rules/GameUtils.h"
#include "platform/GameAnalytic.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

/// A gear, and the hero who wears it now.
struct GearEquippedRecordComp : Component {
    Ref<GearComp> gearComp;
    Ref<HeroTierComp> heroOwnerComp;
    Ref<SceneObject> labelEquipBy;
    Ref<Button> btnChange, btnEquip;

    void Setup(PopupGearEquip& parent, const ItemRef& gear, const ItemRef& owner) {
        gearComp->Show(gear);
        labelEquipBy->SetActive(static_cast<bool>(owner));
        heroOwnerComp->Owner().SetActive(static_cast<bool>(owner));
        if (owner) heroOwnerComp->LoadUI(owner);
        for (const Ref<Button>& button : {btnChange, btnEquip}) {
            button->Owner().SetActive((button == btnChange) == static_cast<bool>(owner));
            OnTap(*button, [&parent, gear] { parent.RequestChangeEquipGear(parent.CurHero(), gear); });
        }
    }
};
DESCRIBE(GearEquippedRecordComp, MEMBERS(gearComp, labelEquipBy, heroOwnerComp, btnChange, btnEquip));

DESCRIBE(PopupGearEquip, Extends<UIDialog>(), MEMBERS(curGearView, labelNoWearingGear),
         Member<&Self::allGearsView>().Rows<GearEquippedRecordComp>());

void PopupGearEquip::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (useMockupData) param_ = Param{.hero = Me().Inventory.GetHeroHighestLevel()};
    if (!param_.hero) return CloseDialog();
    curGearView->Show(param_.currentGear);
    labelNoWearingGear->SetActive(!param_.currentGear);
    const Items gears = FindGears();
    Rows(allGearsView, gears.size(), [&](int i, GearEquippedRecordComp& row) {
        const Text owner = Me().Data.KeyEquippedGear.FindOwnerHero(gears[i]->ItemInstanceId);
        row.Setup(*this, gears[i], owner.empty() ? nullptr : Me().Inventory.FindFromInstanceId(owner));
    });
}

Items PopupGearEquip::FindGears() const {
    const MyInventory& inventory = Me().Inventory;
    const auto* hero = HeroHelper::RowOf(*param_.hero);
    if (!hero) return {};
    // The gear may have been replaced since the previous dialog was opened.
    const ItemRef current =
        param_.currentGear ? inventory.FindFromInstanceId(param_.currentGear->ItemInstanceId) : nullptr;
    Items gears = GameUtils::FilterGearsByHeroClazz(
        GameUtils::FilterGearsByType(inventory.FindFromItemClass("Gear"), param_.gearType, current),
        hero->Classes());
    std::ranges::stable_sort(gears, HeroHelper::CompareGear);
    return gears;
}

void PopupGearEquip::RequestChangeEquipGear(const ItemRef& hero, const ItemRef& gear) {
    const BaseAttribute lost =
        param_.currentGear ? GearRules::StatsOn(*param_.currentGear, *hero) : BaseAttribute();
    ask_.Send(
        HeroChangeGearRequest{.heroInstanceId = hero->ItemInstanceId, .gearInstanceId = gear->ItemInstanceId},
        [this, visit = Visit(), lost, gained = GearRules::StatsOn(*gear, *hero), type = param_.gearType,
         id = gear->ItemId] {
            Messages::Send(MessageType::OnEquippedGearChange, type);
            GameAnalytic::GearEquip(ToLower(ToString(type)), id);
            if (visit) CloseDialog();
            GearChange::SendStatsChange(lost, gained);
        });
}

}  // namespace talvenor
