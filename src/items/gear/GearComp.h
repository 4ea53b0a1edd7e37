#pragma once

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"
#include "model/heroes/ERace.h"

namespace talvenor {

class Image;
class Label;
struct ConfigGearRecord;

/// The tile of a gear: its picture, its stars and its tier. What a tile's look lacks is passed over.
class GearComp : public Component {
public:
    Ref<Label> txtName, txtRarity, txtPower, txtQuantity, txtLevel;
    Ref<Image> imgAvatar, imgRaceBonus;
    Ref<SceneObject> groupStars;

    /// With the race that it has, or is about to get. Null hides the tile.
    void Show(const ItemRef& gear, ERace race = ERace::None);
    /// One that nobody owns.
    void Show(const ConfigGearRecord& gear, int tier, int star);

private:
    void ShowLook(const ConfigGearRecord& gear, int tier, int star, int power, int count);
};

}  // namespace talvenor
