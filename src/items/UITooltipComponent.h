#pragma once

#include <memory>
#include <string_view>

#include "model/data/ItemInstance.h"
#include "model/heroes/ERace.h"
#include "model/items/ItemConsumableType.h"
#include "model/items/ItemRewardType.h"
#include "ui/widgets/UITooltipPopup.h"

namespace talvenor {

class Picture;
struct ItemDetail;

/// An icon that tells what it stands for when it is tapped: in the bubble, or in the dialog of the item.
/// Beside an OwnedCurrency it tells about that.
class UITooltipComponent : public Component {
public:
    // A fixed text.

    bool isStatic = false;
    Text key_title, key_content;
    UITooltipPopup::ShowDirection direction{};
    Text localizeKey;  // a text without a title

    // What it stands for.

    Text currencyType;  // "GO"
    Text itemId;
    int quantity = 0;
    ItemRewardType rewardType{};
    ItemConsumableType consumableType{};
    ItemRef gearInstance;
    ERace race{};
    bool isElderTreeExp = false;
    bool isOffered = false;  // to choose: whom a gear would help is worth knowing
    std::shared_ptr<const Picture> img;

    float sizeX = 700;  // of the bubble

    void Setup(const ItemDetail& item);
    void OnClick();

    /// Makes anything a button that tells its `descKey`.
    static void AddTooltipItemComponent(SceneObject& item, std::string_view descKey);

private:
    void ShowBubble(std::string_view title, std::string_view text,
                    UITooltipPopup::ShowDirection where = {}) const;
    void ShowItem();
    bool ShowArtifact() const;
    void ShowChoices() const;
};

}  // namespace talvenor
