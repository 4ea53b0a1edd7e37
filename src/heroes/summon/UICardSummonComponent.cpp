#include "heroes/summon/UICardSummonComponent.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/PopupNewHero.h"
#include "heroes/collection/RaceBackground.h"
#include "model/config/ConfigHero.h"
#include "model/data/ItemInstance.h"
#include "model/heroes/SummonRules.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UICardSummonComponent,
         MEMBERS(imgCard, imgSign, pnlFace, img_frame, img_avatar, icon_race, imgRays, imgDark, txt_name,
                 txtRarity),
         Operation<&Self::OnClickedCard>());

void UICardSummonComponent::Reset() {
    for (const Ref<SceneObject>& moved :
         {Ref(&Owner()), Ref(&imgCard->Owner()), pnlFace, Ref(&imgRays->Owner())})
        Tween::StopAll(moved);
    Tween::StopAll(imgRays);
    Tween::StopAll(imgDark);
    imgDark->Owner().SetActive(false);
    Clicked = Flipped = CanShowHero = false;
    Owner().transform.SetLocalEulerAngles({0, 0, 0});
    imgCard->Owner().transform.SetLocalScale(Vector3(1));
    imgCard->Owner().SetActive(true);
    imgRays->Owner().SetActive(false);
    imgRays->Owner().SetParent(&Owner(), false);
    imgRays->GetBox().SetAnchoredPosition({0, 0});
    imgRays->Owner().transform.SetLocalScale(Vector3(1));
    pnlFace->SetActive(false);
}

void UICardSummonComponent::SetupCard(const ConfigHeroRecord* hero, int summonCount,
                                      SummonHeroType summonType) {
    Reset();
    hero_ = hero;
    summonCount_ = summonCount;
    ShowBack(summonType);
}

/// Shows the back of the card; for special scrolls with the race that they bring.
void UICardSummonComponent::ShowBack(SummonHeroType type) {
    const bool isSpecial =
        type == SummonHeroType::HERO_SPECIAL_SCROLL || type == SummonHeroType::HERO_SPECIAL_SCROLL_PACK10;
    const ERace race = FeaturedRace(Me().Data.KeyShop.switchRace.get());
    if (isSpecial)
        ShowRaceBackground(imgCard, race);
    else
        imgCard->SetColor(Theme::ColorOf("blue"));
    imgSign->SetPicture(isSpecial ? SpriteResource::GetRaceSprite(race) : Pictures::Find("Theme/portal"));
}

/// Returns true if the player didn't have the hero before the summon. Common heroes never count as new.
static bool IsNew(const ConfigHeroRecord& hero) {
    return hero.GetHeroRarity() != ItemRarity::Common &&
           std::ranges::none_of(PFDataManager::Instance().playerHeroes,
                                [&](const ItemRef& owned) { return owned->ItemId == hero.catalogId; });
}

void UICardSummonComponent::OnClickedCard() {
    if (Flipped) {
        if (CanShowHero && hero_) OpenDialog<PopupNewHero>({.configs = {hero_}, .areNew = IsNew(*hero_)});
        return;
    }
    if (Clicked) return;
    SfxManager::Play2D("SFX_Menu_Card_Reveal");
    Reveal();
}

void UICardSummonComponent::Reveal() {
    const auto hasCome = [this](const auto& card) { return card->Clicked && card->hero_ == hero_; };
    const auto dealt = Owner().Parent()->GetAllInChildren<UICardSummonComponent>();
    if (hero_ && std::ranges::none_of(dealt, hasCome))  // a hero that comes twice is presented once
        PFDataManager::Instance().AddNewHeroToGift(*hero_, summonCount_);
    Clicked = true;
    const ItemRarity rarity = hero_ ? hero_->GetHeroRarity() : ItemRarity::Common;
    if (rarity == ItemRarity::Common) return Turn(0);
    // Lets light come out from behind the card: a short flash for a rare one, while others tremble in it.
    const bool isRare = rarity == ItemRarity::Rare;
    const float trembles = isRare ? 0.3f : rarity == ItemRarity::Epic ? 0.5f : 0.9f;
    const Ref<SceneObject> rays = &imgRays->Owner();
    rays->SetActive(true);
    SendRaysBehind();
    imgRays->SetColor(GameUtils::GetItemColorByRarity(rarity, 0));
    const int times = isRare ? 2 : 1;  // there and back
    Tween::FadeTo(imgRays, 0.9f, trembles).Looped(times, true).Unscaled().OnUpdate([this, rays] {
        rays->transform.SetPosition(Owner().transform.Position());  // it may still fly to its place
        rays->transform.SetLocalScale(Owner().transform.LocalScale());
    });
    Tween::TurnLocallyBy(rays, {0, 0, 120}, 8).Unscaled();
    if (isRare) return Turn(0);
    const auto isOnStage = [](const auto& card) { return card->imgDark->Owner().IsActive(); };
    const bool isFlying = Tween::IsAnyRunning(&Owner());
    if (rarity >= ItemRarity::Legendary && !isFlying && std::ranges::none_of(dealt, isOnStage))
        TakeStage(trembles);
    Tween::ShakeRotation(Ref(&Owner()), rarity == ItemRarity::Epic ? 4 : 7, trembles, 12).Unscaled();
    Turn(trembles);
}

/// Lets the light shine behind all cards, not only behind its own.
void UICardSummonComponent::SendRaysBehind() {
    const Ref<SceneObject> rays = &imgRays->Owner(), cards = Owner().Parent();
    rays->SetParent(cards->Parent());
    rays->SetSiblingIndex(cards->SiblingIndex());
    rays->transform.SetLocalScale(Owner().transform.LocalScale());
}

/// Moves the card to the middle, with its light and darkness around it. Once its hero has been seen, it
/// returns to its place.
void UICardSummonComponent::TakeStage(float trembles) {
    constexpr float kComes = 0.3f, kSeen = 0.7f, kLarge = 1.3f;
    const Ref<SceneObject> card = &Owner(), rays = &imgRays->Owner();
    const Vector3 home = card->transform.LocalPosition(), size = card->transform.LocalScale();
    const Vector2 way = Vector2{0, 121} - card->Get<Box>()->AnchoredPosition();
    card->MoveToBack();  // which is drawn last
    rays->SetParent(card, false);
    rays->SetSiblingIndex(1);
    imgDark->Owner().SetActive(true);
    imgDark->SetAlpha(0);
    Tween::FadeTo(imgDark, 0.85f, kComes).Unscaled();
    Tween::MoveLocallyTo(card, home + Vector3(way, 0), kComes).Unscaled();
    Tween::ScaleTo(card, kLarge, kComes).Unscaled();
    const float leaves = trembles + kSeen;
    Tween::FadeTo(imgDark, 0, kComes).Delayed(leaves).Unscaled();
    Tween::ScaleTo(card, size, kComes).Delayed(leaves).Unscaled();
    Tween::MoveLocallyTo(card, home, kComes).Delayed(leaves).Unscaled().OnComplete([this] {
        imgDark->Owner().SetActive(false);
        SendRaysBehind();
    });
}

/// Turns the card: it grows narrow, and then wide again with its other side.
void UICardSummonComponent::Turn(float delay) {
    constexpr float kHalf = 0.14f;
    const Ref<SceneObject> back = &imgCard->Owner();
    Tween::ScaleTo(back, Axis::X, 0, kHalf).Delayed(delay).Eased(Ease::InSine).Unscaled().OnComplete([this] {
        ShowFace();
        pnlFace->transform.SetLocalScale({0, 1, 1});
        Tween::ScaleTo(pnlFace, Axis::X, 1, kHalf).Eased(Ease::OutSine).Unscaled().OnComplete([this] {
            OnCardFlipped();
        });
    });
}

void UICardSummonComponent::ShowFace() {
    imgCard->Owner().SetActive(false);
    pnlFace->SetActive(true);
    if (!hero_) return;
    const ItemRarity rarity = hero_->GetHeroRarity();
    const Color pale = GameUtils::GetItemColorByRarity(rarity, 1);  // made for texts; stronger when squared
    pnlFace->Get<Image>()->SetColor(pale * pale);
    img_avatar->SetPicture(SpriteResource::GetHeroSprite(hero_->id));
    img_frame->SetPicture(SpriteResource::GetFrameRarity(rarity));
    icon_race->SetPicture(SpriteResource::GetRaceSprite(hero_->Race_()));
    txt_name->SetText(GameUtils::GetNameHero(*hero_));
    txtRarity->SetText(GameUtils::GetItemRarityText(rarity));
}

/// Reports the hero before the next card can be turned.
void UICardSummonComponent::OnCardFlipped() {
    if (hero_) Messages::Send(MessageType::OnReceiveHero, hero_);
    Flipped = true;
    Messages::Send(MessageType::OnCardFlipped);
}

}  // namespace talvenor
