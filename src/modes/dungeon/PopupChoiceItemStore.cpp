#include "modes/dungeon/PopupChoiceItemStore.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/modes/DungeonMode.h"
#include "modes/ModeSignals.h"
#include "modes/dungeon/DungeonStep.h"
#include "shop/ShopSignals.h"
#include "shop/StoreSlot.h"

namespace talvenor {

DESCRIBE(PopupChoiceItemStore, Extends<UIDialog>(), MEMBERS(txtDesc),
         Member<&Self::itemContent>().Rows<StoreSlot>(), Member<&Self::btnAdvance, &Self::OnClickedAdvance>(),
         Member<&Self::btnAbandon, &Self::OnClickedAbandon>());

static PopupChoiceItemStore::Param SampleStore() {
    PopupChoiceItemStore::Param param{.maskBought = 2, .advanceAlready = true};
    for (const auto& item : {PFShopDungeonNode{"ELIXIR", 1, 60, 0.25f},
                             {"HERO_SCROLL_COMMON", 1, 50},
                             {"Gear_Legend_Armor_A_R_Stack", 1, 400},
                             {"RARE_SOULSTONE", 20, 60}})
        param.dungeonItems.push_back(std::make_shared<PFShopDungeonNode>(item));
    param.dungeonNode = std::make_shared<PFDungeonNode>(PFDungeonNode{.node = 2, .nodeChosen = 0});
    return param;
}

void PopupChoiceItemStore::Shown() {
    Messages::ListenWhileShown<&PopupChoiceItemStore::OnPurchased>(
        MessageType::OnPurchasedItemDungeonStoreSuccess, this);
    if (useMockupData) param_ = SampleStore();
    txtDesc->SetText(Translate("UI_DUNGEON_STORE_DESC"));
    Load();
}

void PopupChoiceItemStore::Load() {
    txtDesc->Owner().SetActive(!param_.advanceAlready);  // its text is about choosing the way
    btnAdvance->Owner().SetActive(!param_.advanceAlready);
    btnAbandon->Owner().SetActive(param_.advanceAlready);
    LoadItems();
}

void PopupChoiceItemStore::LoadItems() {
    const auto& items = param_.dungeonItems;
    Rows(itemContent, param_.gameMode == GameMode::DUNGEON ? items.size() : 0, [&](int i, StoreSlot& slot) {
        if (items[i])
            slot.LoadUI(StoreOffer(*items[i], i), param_.maskBought >> i & 1, param_.advanceAlready);
    });
}

void PopupChoiceItemStore::OnPurchased(int place) {
    param_.maskBought |= 1 << (place & 31);
    LoadItems();
}

void PopupChoiceItemStore::OnClickedAdvance() {
    if (param_.gameMode != GameMode::DUNGEON || !param_.dungeonNode) return;
    const int way = param_.dungeonNode->nodeRight == DungeonNodeType::STORE ? 1 : 0;
    DungeonStep::Ask(DungeonChooseNodeRequest{.node = way},
                     [this, visit = Visit(), node = param_.dungeonNode, way](DungeonChooseNodeResponse&) {
                         node->nodeChosen = way;
                         Messages::Send(MessageType::OnChooseNodeDungeonSuccess, node, way == 0);
                         if (!visit) return;
                         param_.advanceAlready = true;  // now its goods can be bought
                         Load();
                     });
}

void PopupChoiceItemStore::OnClickedAbandon() {
    if (param_.gameMode != GameMode::DUNGEON || !param_.dungeonNode) return;
    DungeonStep::Complete({.result = BattleResult::NONE, .pathChosen = param_.dungeonNode->nodeChosen},
                          [self = Ref(this)](DungeonCompletedNodeResponse&) {
                              if (self) self->CloseDialog();
                          });
}

}  // namespace talvenor
