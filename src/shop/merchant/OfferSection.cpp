#include "shop/merchant/OfferSection.h"

#include <algorithm>

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "model/items/GiftPack.h"
#include "shop/ShopSignals.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(OfferSection, MEMBERS(TextTitle, txtNote, ExpiredAt),
         Member<&Self::SlotContainer>().Rows<OfferCard>(), Member<&Self::btnMore, &Self::OnMore>());

void OfferSection::Show(const ClientDataPlayer& me) {
    Draw(me);
    if (seenIn_) return;
    seenIn_ = Visit();
    Seen(me);
}

void OfferSection::ShowCards(const std::vector<OfferCard::Offer>& offers) {
    const auto best = std::ranges::max_element(offers, {}, &OfferCard::Offer::Gems);
    Rows(SlotContainer, offers.size(),
         [&](int i, OfferCard& card) { card.Show(offers[i], &offers[i] == &*best); });
}
void OfferSection::ShowNote(std::string_view note) {
    txtNote->SetText(note);
    txtNote->Owner().SetActive(!note.empty());
}
void OfferSection::ShowEnd(DateTime end, std::string_view term) {
    ExpiredAt->Owner().SetActive(end > DateTime());
    // Waits three seconds at least, because the next period may come a little later than this one ends.
    if (end > DateTime())
        ExpiredAt->Init(
            {}, std::max(end, UtcTime::Now().AddSeconds(3)), [] { Redraw(); }, term);
}
void OfferSection::ShowMore(std::string_view caption) {
    btnMore->Owner().SetActive(!caption.empty());
    ButtonExtension::SetText(*btnMore, caption);
}
void OfferSection::Redraw() { Messages::Send(MessageType::OnUpdatePopupMerchant); }

}  // namespace talvenor
