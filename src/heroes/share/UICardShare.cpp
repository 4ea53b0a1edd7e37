#include "heroes/share/UICardShare.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigHero.h"
#include "model/items/ItemRarity.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(UICardShare, MEMBERS(img_avatar, img_frame, pnl_name, outline_epic, outline_legendary, txt_name));

void UICardShare::LoadUI(const ConfigHeroRecord& hero) {
    const ItemRarity rarity = hero.GetHeroRarity();
    const bool isSpecial = rarity > ItemRarity::Rare;
    img_avatar->SetPicture(SpriteResource::GetSpriteAvatar(hero.id));
    for (const Ref<Image>& image : {img_avatar, img_frame})
        image->SetMaterial(isSpecial ? nullptr : SpriteResource::UIGrayScale_half);
    txt_name->SetText(GameUtils::GetNameHero(hero));
    pnl_name->SetActive(isSpecial);
    outline_epic->SetActive(rarity == ItemRarity::Epic);
    outline_legendary->SetActive(rarity == ItemRarity::Legendary);
}

}  // namespace talvenor
