#include "items/gear/GearComp.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigGear.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GearRules.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(GearComp,
         MEMBERS(txtName, txtRarity, txtPower, txtQuantity, txtLevel, imgAvatar, imgRaceBonus, groupStars,
                 fxRaceBonus));

void GearComp::Show(const ItemRef& gear, ERace race, const ItemRef& wearer) {
    const auto* row = gear ? GearRules::RowOf(*gear) : nullptr;
    Owner().SetActive(row);
    if (!row) return;
    ShowLook(*row, PFGear::GetEnhanceStone(*gear), PFGear::GetStar(*gear), HeroHelper::FindGearPower(*gear),
             gear->FindRemainQuantity());
    if (fxRaceBonus) fxRaceBonus->SetActive(wearer && HeroHelper::IsHeroBonusGear(wearer->ItemId, *gear));
    const ERace shown = race == ERace::None ? PFGear::GetRaceBonus(*gear) : race;
    if (!imgRaceBonus) return;
    imgRaceBonus->Owner().SetActive(shown != ERace::None);
    if (shown != ERace::None) imgRaceBonus->SetPicture(SpriteResource::GetRaceSprite(shown));
}

void GearComp::Show(const ConfigGearRecord& gear, int tier, int star) {
    Owner().SetActive(true);
    const ConfigGearRecord* enhanced = ConfigGear::GetGearOfUltimateTier(tier, gear.id);
    ShowLook(gear, tier, star, HeroHelper::FindGearPower(enhanced ? *enhanced : gear, star), 1);
    if (imgRaceBonus) imgRaceBonus->Owner().SetActive(false);
    if (fxRaceBonus) fxRaceBonus->SetActive(false);
}

void GearComp::ShowLook(const ConfigGearRecord& gear, int tier, int star, int power, int count) {
    const auto write = [&](const Ref<Label>& label, const std::string& text) {
        if (label) label->SetText(text);
    };
    if (imgAvatar) imgAvatar->SetPicture(SpriteResource::GetSprite(gear.icon));
    if (groupStars) Rows(groupStars, static_cast<size_t>(std::max(tier, 0)), [](int, SceneObject&) {});
    write(txtLevel, star >= 1 ? "+" + std::to_string(star) : "");
    const Color color = GameUtils::GetItemColorByRarity(gear.rarity);
    write(txtName, GameUtils::GetNameItemReward(ItemRewardType::GEAR, gear.unstackCatalogId));
    if (txtName) txtName->SetColor(color);
    const bool hasTier = gear.rarity == static_cast<int>(ItemRarity::Ultimate) && tier >= 1;
    write(txtRarity, Translate("UI_" + ToUpper(GameUtils::GetStringRarityByInt(gear.rarity))) +
                         (hasTier ? " " + Translate("UI_TIER", tier) : ""));
    if (txtRarity) txtRarity->SetColor(color);
    write(txtPower, std::to_string(power));
    write(txtQuantity, count > 1 ? std::to_string(count) : "");
}

}  // namespace talvenor
