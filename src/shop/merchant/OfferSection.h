#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/values/DateTime.h"
#include "items/Claim.h"
#include "shop/OfferCard.h"

namespace talvenor {

class ClientDataPlayer;
class CountTimerComp;
class Label;

/// A section of the merchant, with its name, its end and its offers. The merchant asks each section whether
/// it has anything for the player, and redraws itself whenever something was bought or claimed. A new section
/// needs a class, a look in content/handmade/Widgets, and a line in PopupMerchantNew.json. In
/// PopupMerchant.json, the older form, it needs a tab as well.
class OfferSection : public Component {
public:
    Ref<Label> TextTitle, txtNote;
    Ref<CountTimerComp> ExpiredAt;
    Ref<SceneObject> SlotContainer;
    Ref<Button> btnMore;  // for an action on the whole section

    virtual bool IsOffered(const ClientDataPlayer& me) const = 0;
    /// Returns whether something waits to be taken, or is new.
    virtual bool HasNotice(const ClientDataPlayer&) const { return false; }
    /// Returns the name of the section's tab. If it is empty, the tab keeps the name from its design.
    virtual std::string TabName(const ClientDataPlayer&) const { return {}; }
    virtual void OnMore() {}
    void Show(const ClientDataPlayer& me);

protected:
    virtual void Draw(const ClientDataPlayer& me) = 0;
    /// Called when the section was drawn for the first time since it appeared.
    virtual void Seen(const ClientDataPlayer&) {}

    void ShowCards(const std::vector<OfferCard::Offer>& offers);
    void ShowNote(std::string_view note);
    /// Shows when the section ends, and redraws the merchant then. If `end` is unset, no time is shown.
    void ShowEnd(DateTime end, std::string_view term);
    void ShowMore(std::string_view caption);
    /// Redraws the whole merchant, because other parts may have come or gone.
    static void Redraw();

    Claim claim_{this};

private:
    Ref<Object> seenIn_;  // the visit in which the player has seen it
};

}  // namespace talvenor
