#pragma once

#include "items/ItemDetailsComp.h"

namespace talvenor {

/// An item in the player's bag. A tap on its cell shows details and what the player can do with it.
struct BagItem {
    ItemDetailRef detail;
    ItemRef gear;                       // a gear that no hero wears
    Text chest;                         // the id of a chest, which may end in "-" and a number
    std::shared_ptr<GiftPack> choices;  // what the player can choose from the chest
    int enhanceLevel = 0;               // how far a gear is enhanced
    int stars = 0;                      // of an artifact, or of the stone in a gear

    /// Returns true for chests of sigils or emblems, whose amount the player divides between the races.
    bool IsDividedByRace() const {
        return chest.starts_with("ITEM_SIGIL") || chest.starts_with("ITEM_EMBLEM");
    }
    bool IsGear() const { return gear != nullptr; }
    bool IsSoulstone() const;
    /// Returns true if the bag marks the item, so that the player uses it.
    bool IsDue() const;
};

class ItemConsumableComp : public ItemDetailsComp {
public:
    Ref<SceneObject> imgNotice, groupStars;
    Ref<Label> txtPlus;

    void Setup(const BagItem& item);
    void OnClickedShowPopupInfo();

private:
    BagItem shown_;
};

}  // namespace talvenor
