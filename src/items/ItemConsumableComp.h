#pragma once

#include "items/ItemDetailsComp.h"

namespace talvenor {

/// One of the player's possessions: a cell of the bag. A tap tells about it and offers what can be done.
struct BagItem {
    ItemDetailRef detail;
    ItemRef gear;                       // a gear that nobody wears
    Text chest;                         // "id-number", for chests of which there may be several alike
    std::shared_ptr<GiftPack> choices;  // what such a chest holds
    int plus = 0;                       // how far a gear is enhanced
    int stars = 0;                      // of an artifact, or of the stone in a gear

    /// Spread over the races, and not opened for one thing.
    bool IsByRace() const { return chest.starts_with("ITEM_SIGIL") || chest.starts_with("ITEM_EMBLEM"); }
    bool IsGear() const { return gear != nullptr; }
    bool IsSoulstone() const;
    /// It waits to be used.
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
