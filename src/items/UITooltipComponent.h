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

/// Explains an icon when the player taps it. An icon with an OwnedCurrency needs none of the values below.
class UITooltipComponent : public Component {
public:
    // For icons with a fixed text.

    bool isStatic = false;
    Text key_title, key_content;
    UITooltipPopup::ShowDirection direction{};
    Text localizeKey;  // a text without a title

    // For icons that show an item or a currency.

    Text currencyType;  // "GO"
    Text itemId;
    int quantity = 0;
    ItemRewardType rewardType{};
    ItemConsumableType consumableType{};
    ItemRef gearInstance;
    ERace race{};
    bool isElderTreeExp = false;
    bool isOffered = false;  // an item to choose; the dialog of a gear then also suggests heroes
    std::shared_ptr<const Picture> img;

    float sizeX = 700;  // of the bubble

    void Setup(const ItemDetail& item);
    void OnClick();

    /// Makes an object a button that shows the text of `descKey`.
    static void AddTooltipItemComponent(SceneObject& item, std::string_view descKey);

private:
    void ShowBubble(std::string_view title, std::string_view text,
                    UITooltipPopup::ShowDirection where = {}) const;
    void ShowItem();
    bool ShowArtifact() const;
    void ShowChoices() const;
};

}  // namespace talvenor
