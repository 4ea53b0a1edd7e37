#pragma once

#include <memory>

#include "engine/values/List.h"
#include "model/battle/GameMode.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;
struct PFDungeonNode;
struct PFShopDungeonNode;

struct PopupChoiceItemStoreParam {
    GameMode gameMode = GameMode::DUNGEON;
    int maskBought = 0;  // a bit for each item
    List<std::shared_ptr<PFShopDungeonNode>> dungeonItems;
    std::shared_ptr<PFDungeonNode> dungeonNode;
    bool advanceAlready = false;  // the player has chosen his way
};

/// A merchant at a node of the dungeon. The player can look at the goods, but can only buy them after
/// choosing this way, and before moving on.
class PopupChoiceItemStore : public DialogWith<PopupChoiceItemStoreParam> {
public:
    Ref<SceneObject> itemContent;
    Ref<Label> txtDesc;
    Ref<Button> btnAdvance, btnAbandon;

    void OnClickedAdvance();
    void OnClickedAbandon();

    void Shown() override;

private:
    void Load();
    void LoadItems();
    void OnPurchased(int place);
};

}  // namespace talvenor
