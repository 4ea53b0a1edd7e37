#include "heroes/summon/SummonButton.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "heroes/summon/UIPortal.h"
#include "model/config/ConfigSummonHero.h"
#include "model/heroes/SummonRules.h"
#include "ui/widgets/OwnedCurrency.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(SummonButton, MEMBERS(summonType, txtSummon, noti), Operation<&Self::OnClicked>());

SummonHeroType SummonButton::Kind() const {
    const SummonHeroType byScrolls = ToScrollSummon(summonType);
    const SummonOffer offer = OfferOf(byScrolls);
    return OwnedCurrency::AmountOf(offer.code) >= offer.price ? byScrolls : summonType;
}

void SummonButton::Refresh() {
    const SummonOffer offer = OfferOf(Kind());
    txtSummon->SetText(Translate(offer.heroes == 10 ? "UI_SUMMON_10" : "UI_SUMMON_"));
    PriceTag::Show(*Owner().Get<Button>(), offer.code, offer.price);
    noti->SetActive(offer.code != "GE" && OwnedCurrency::AmountOf(offer.code) >= offer.price);
}

void SummonButton::OnClicked() {
    if (auto* portal = Owner().GetInParents<UIPortal>()) portal->OnClickedSummon(Kind());
}

}  // namespace talvenor
