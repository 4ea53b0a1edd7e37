#include "heroes/progression/ResonateSlot.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Image.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(ResonateSlot, MEMBERS(lock, emptyGO, heroHolder, countdown), Operation<&Self::OnClicked>());

void ResonateSlot::Show(const Ref<SceneObject>& look) {
    for (const Ref<SceneObject>& each : {lock, emptyGO, heroHolder, Ref(&countdown->Owner())})
        each->SetActive(each == look);
    Owner().Get<Image>()->SetMaterial(look == lock ? SpriteResource::UIGrayScale : nullptr);
}

void ResonateSlot::ShowCooldown(DateTime until, std::function<void()> rested) {
    countdown->Init(until, std::move(rested), "UI_COOLDOWN_LITERAL");
    Show(&countdown->Owner());
}

void ResonateSlot::ShowHero(const ItemRef& hero) {
    // Creates the tile only when needed, because most of the hundred slots never hold a hero.
    if (!heroHolder->Child(0))
        SceneObject::Copy(Resources::Load<SceneObject>("Widgets/HeroTierComp"), heroHolder);
    Show(heroHolder);
    HeroTierComp& tile = *Hero();
    tile.source = HeroTierComp::Source::Others;
    tile.LoadUI(hero);
    tile.OnClick = [this](HeroTierComp&) { OnClicked(); };
}

Ref<HeroTierComp> ResonateSlot::Hero() const {
    const Ref<SceneObject> tile = heroHolder->Child(0);
    return tile && heroHolder->IsActive() ? tile->Get<HeroTierComp>() : nullptr;
}

void ResonateSlot::OnClicked() {
    if (const auto press = onPress) press();
}

}  // namespace talvenor
