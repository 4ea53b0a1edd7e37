#pragma once

#include <memory>

#include "data/ItemInstance.h"
#include "engine/values/Text.h"
#include "heroes/ERace.h"
#include "items/ItemConsumableType.h"
#include "items/ItemRewardType.h"
#include "items/gear/GearType.h"
#include "shop/StorePurchase.h"

namespace talvenor {

class Picture;
struct ConfigArtifactRecord;
struct ConfigGearRecord;
struct GiftPack;

// What the dialogs that tell about an item are opened with.

struct PopupItemInfoParam {
    enum class Action { NONE = -1, USE, PURCHASE };

    ItemConsumableType itemConsumableType{};
    ItemRewardType itemRewardType{};
    Action action = Action::NONE;
    int amountOwned = 0;
    std::shared_ptr<const Picture> itemSprite;
    Text directItemId;
    ERace sigilRace{};
    StoreOffer offer;  // to purchase
};

struct PopupGearInfoParam {
    enum class Type { Enhance, Info, Purchase, TrialInfo };

    Type type{};
    ItemRef gear;  // to purchase: none, the offer says it
    ItemRef heroOwner;
    const ConfigGearRecord* config = nullptr;  // of a hero that is lent
    StoreOffer offer;                          // to purchase
    bool fromShop = false;                     // whose heroes could use it is worth knowing
};

/// To choose what a hero wears in one place.
struct PopupGearEquipParam {
    ItemRef currentGear;  // null for an empty place
    ItemRef hero;
    GearType gearType{};
};

struct PopupArtifactInfoParam {
    ItemRef HeroIntance, ArtifactIntance;
    bool isShowFooter = false;
    const ConfigArtifactRecord* ConfigArtifact = nullptr;  // when there is no instance
};

struct PopupChoiceItemParam {
    enum class Type { Info, Consumable, ChoiceAmount, InfoSigil, Purchase };

    Type type{};
    Text itemId;
    int quantity = 0;
    std::shared_ptr<GiftPack> giftPack;  // what there is to choose from
    StoreOffer offer;                    // to purchase
};

}  // namespace talvenor
