#include "items/gear/HeroInfoGearComp.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/time/Tween.h"
#include "items/gear/GearComp.h"
#include "items/gear/PopupGearEquip.h"
#include "items/gear/PopupGearInfo.h"
#include "model/items/GearRules.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PopupHeroInfoParam.h"

namespace talvenor {

DESCRIBE(HeroInfoGearComp, MEMBERS(gearComp, imgAdd, imgNotify, imgBetter, gearType),
         Operation<&Self::OpenPopupGearEquip>());

void HeroInfoGearComp::Keep(const PopupHeroInfoParam& param) {
    using Source = HeroTierComp::Source;
    isTrial_ = param.comp && param.comp->IsTrialHero();
    isEditable_ = param.comp && param.type == PopupHeroInfoParam::Type::Info &&
                  (param.comp->source == Source::HeroesTab || param.comp->source == Source::SetupTeam);
    ShowNotify(false);
}

void HeroInfoGearComp::Show(const ItemRef& gear, const ItemRef& hero, const PopupHeroInfoParam& param,
                            bool isMine) {
    Keep(param);
    gear_ = gear, heroOwner_ = hero, configGear_ = nullptr;
    gearComp->Show(gear, ERace::None, hero);
    imgAdd->SetActive(!gear && isEditable_);
    imgNotify->SetActive(gear && isMine && GearRules::HasStoneFor(*gear, Me().Inventory));
}

void HeroInfoGearComp::Show(const PopupHeroInfoParam& param, const ConfigGearRecord& gear, int tier,
                            int star) {
    Keep(param);
    gear_ = nullptr, heroOwner_ = param.comp ? param.comp->Hero : nullptr, configGear_ = &gear;
    gearComp->Show(gear, tier, star);
    for (const Ref<SceneObject>& mark : {imgAdd, imgNotify}) mark->SetActive(false);
}

void HeroInfoGearComp::ShowNotify(bool hasBetter) { imgBetter->SetActive(hasBetter); }

void HeroInfoGearComp::PlayEquipped() { Tween::PunchScale(&Owner(), Vector3(0.2f), 0.4f).Unscaled(); }

void HeroInfoGearComp::OpenPopupGearEquip() {
    using Type = PopupGearInfo::Type;
    // The player may have come here from another gear, to see whom it suits.
    if (const auto other = ShownDialog<PopupGearInfo>(); other && gear_) other->CloseDialog();
    if (isEditable_ && isTrial_)
        OpenDialog<PopupGearInfo>({.type = Type::TrialInfo, .heroOwner = heroOwner_, .config = configGear_});
    else if (gear_)
        OpenDialog<PopupGearInfo>(
            {.type = isEditable_ ? Type::Enhance : Type::Info, .gear = gear_, .heroOwner = heroOwner_});
    else if (isEditable_)
        OpenDialog<PopupGearEquip>({.hero = heroOwner_, .gearType = gearType});
}

}  // namespace talvenor
