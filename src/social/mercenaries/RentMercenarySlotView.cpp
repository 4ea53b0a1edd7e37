#include "social/mercenaries/RentMercenarySlotView.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/Mercenaries.h"
#include "social/friends/PFFriendManager.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(RentMercenarySlotView, MEMBERS(ImgAvatar, ImgClazz, ImgRace, ImgFrame, TextOwner, TextNone),
         Operation<&Self::OnAvatarClick>());
DESCRIBE(MercenarySlotView, MEMBERS(requestedMark));

void RentMercenarySlotView::SetHero(std::shared_ptr<RentMercenarySlot> mercenary) {
    mercenary_ = std::move(mercenary);
    const auto* hero = mercenary_
                           ? GameConfigManager::configHero->GetConfigRecordByCatalogId(mercenary_->heroItemId)
                           : nullptr;
    for (const Ref<Image>& image : {ImgAvatar, ImgClazz, ImgRace, ImgFrame}) image->Owner().SetActive(hero);
    TextOwner->Owner().SetActive(mercenary_ != nullptr);
    TextNone->Owner().SetActive(!mercenary_);
    if (!mercenary_) return;
    const Text known = PFFriendManager::GetDisplayName(mercenary_->ownerId);
    TextOwner->SetText(
        EscapeMarkup(PublicPlayer{.name = known.empty() ? mercenary_->ownerName : known}.ShownName()));
    if (!hero) return;
    const auto* skin = GameConfigManager::configHeroSkin->GetConfigRecordById(mercenary_->skinId);
    ImgAvatar->SetPicture(SpriteResource::GetSprite(skin ? skin->avatar : hero->name));
    ImgRace->SetPicture(SpriteResource::GetRaceSprite(hero->Race_()));
    ImgClazz->SetPicture(SpriteResource::GetClassSprite(hero->Classes_()));
}

void RentMercenarySlotView::OnAvatarClick() {
    if (OnClick && mercenary_) OnClick(*mercenary_);
}

}  // namespace talvenor
