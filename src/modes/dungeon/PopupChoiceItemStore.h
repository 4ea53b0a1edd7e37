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
    bool advanceAlready = false;  // the player has come to him
};

/// A merchant on the way through the dungeon. Anybody may look at his goods, but only who has come to him can
/// buy some, and there is no way back to him.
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
