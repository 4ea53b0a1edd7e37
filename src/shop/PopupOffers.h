#pragma once

#include <optional>
#include <vector>

#include "engine/ui/TouchHandlers.h"
#include "shop/OfferCard.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ClientDataPlayer;

/// Shows the player's current offers, such as that for finishing the dungeon. Each has a page, and the pages
/// lie side by side.
class PopupOffers : public UIDialog {
public:
    Ref<SceneObject> pnlContent;  // the pages
    Ref<SceneObject> pnlIndexer;  // a dot for each page
    Ref<Button> btnLeft, btnRight;

    /// Returns when the offer on the last page ends, or nothing if there is no offer.
    static std::optional<DateTime> End(const ClientDataPlayer& me);

    void OnClickedLeft() { MoveNext(true); }
    void OnClickedRight() { MoveNext(false); }
    /// Moves the pages with the finger. `way` is how far it has come to the right.
    void Drag(float way);
    void HandleSwipe(Vector2 swipe);

    void Shown() override;

private:
    static std::vector<OfferCard::Offer> Running(const ClientDataPlayer& me);
    void Refresh();
    void ShowCurrent();
    void MoveNext(bool isLeft);
    /// Slides the pages until the current one fills the view.
    void Slide();
    bool IsSliding() const;
    /// Returns the place of the pages while the current one fills the view.
    float Rest() const;

    int currentIdx_ = 0, count_ = 0;
};

/// Detects drags over the pages.
class PopupOffersScroll : public Component, public DragHandler {
public:
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
};

}  // namespace talvenor
