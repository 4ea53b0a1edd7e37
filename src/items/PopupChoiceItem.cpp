#include "items/PopupChoiceItem.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/values/OrEmpty.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemSignals.h"
#include "items/UITooltipComponent.h"
#include "model/config/ConfigItemUnlock.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/ItemMessages.h"
#include "shop/StorePurchase.h"
#include "ui/UIManager.h"
#include "ui/UnlockText.h"
#include "ui/widgets/OnTap.h"
#include "ui/widgets/StepButton.h"

namespace talvenor {

/// An item to choose, or a race with the amount that it gets.
struct UIChoiceItemComp : Component {
    Ref<ItemDetailsComp> item;
    Ref<Button> btnSelect;
    Ref<StepButton> btnLess, btnMore;
    Ref<Label> txt_amount;
    Ref<SceneObject> pnlChoiceAmount;
    Ref<SceneObject> imgCover;  // over a race that gets nothing
};
DESCRIBE(UIChoiceItemComp, MEMBERS(item, btnSelect, btnLess, btnMore, txt_amount, pnlChoiceAmount, imgCover));
DESCRIBE(PopupChoiceItem, Extends<UIDialog>(), MEMBERS(txtTitle, imgChest, txtUnlockAt),
         Member<&Self::itemContent>().Rows<UIChoiceItemComp>(), MEMBERS(txtAmountChoice),
         Member<&Self::btnUse, &Self::OnClickedUse>(), Member<&Self::btnPurchase, &Self::OnClickedPurchase>(),
         Member<&Self::txtPrice>().In("btnPurchase"));

using Purpose = PopupChoiceItemParam::Type;

static PopupChoiceItemParam SampleChoice() {
    return {.type = Purpose::ChoiceAmount, .itemId = "ITEM_SIGIL", .quantity = 3};
}

/// Returns the item id of the chest. The key in the bag may also have a number, because there may be several
/// chests of a kind.
Text PopupChoiceItem::ChestId() const { return Text(std::string(Trim(Split(param_.itemId, '-')[0]))); }

void PopupChoiceItem::Shown() {
    if (useMockupData) param_ = SampleChoice();
    itemChoices_.clear();
    isUnlocked_ = CheckItemUnlockChapter();
    Load();
}

bool PopupChoiceItem::CheckItemUnlockChapter() {
    const int stage = GameConfigManager::ConfigItemUnlock->StageOf(ChestId());
    const bool isLocked = Me().Statistic.Stage < stage;
    txtUnlockAt->Owner().SetActive(isLocked);
    if (isLocked) txtUnlockAt->SetText(UnlockText(stage));
    return !isLocked;
}

void PopupChoiceItem::Load() {
    txtTitle->SetText(Translate(ChestId().starts_with("ITEM_")       ? "UI_" + ChestId()
                                : param_.type == Purpose::Consumable ? "UI_CHOOSE_ONE"
                                                                     : "UI_ITEM_CHOICE_CHEST"));
    const bool isAmount = param_.type == Purpose::ChoiceAmount, isPurchase = param_.type == Purpose::Purchase;
    imgChest->SetPicture(SpriteResource::GetSpriteByItemId(ChestId()));
    int total = 0;
    for (const auto& [race, count] : itemChoices_) total += count;
    txtAmountChoice->Owner().SetActive(isAmount);
    txtAmountChoice->SetText(std::to_string(total) + "/" + std::to_string(param_.quantity));
    btnUse->Owner().SetActive(isAmount);
    btnUse->SetInteractable(isUnlocked_ && total > 0);
    btnPurchase->Owner().SetActive(isPurchase);
    if (isPurchase) StorePurchase::ShowPrice(*txtPrice, param_.offer);
    IsDividedByRace() ? LoadRaces() : LoadItemContainer();
}

void PopupChoiceItem::LoadRaces() {
    constexpr int kRaces = 8;
    const bool isSigil = ChestId() == "ITEM_SIGIL";
    Rows(itemContent, kRaces, [&](int i, UIChoiceItemComp& row) {
        const Text race(std::string(ToString(GameShareUtils::GetRaceByIndex(i))));
        row.item->SetupItem(MakeItemDetail(isSigil ? "sigil_" + race : "EMBLEM_" + ToUpper(race), 1));
        row.btnSelect->Owner().SetActive(false);
        const bool isChoice = param_.type == Purpose::ChoiceAmount;
        row.pnlChoiceAmount->SetActive(isChoice);
        row.imgCover->SetActive(isChoice && itemChoices_.Get(race) == 0);
        row.txt_amount->SetText(std::to_string(itemChoices_.Get(race)));
        for (const auto& [button, step] : {std::pair{row.btnLess, -1}, {row.btnMore, 1}}) {
            button->onStep.Clear();
            button->onStep.Add([this, race, step = step] { ChangeAmount(race, step); });
        }
    });
}

void PopupChoiceItem::ChangeAmount(const Text& race, int step) {
    int total = step;
    for (const auto& [other, count] : itemChoices_) total += count;
    const int amount = itemChoices_.Get(race) + step;
    if (total > param_.quantity || amount < 0) return;
    if (amount > 0)
        itemChoices_[race] = amount;
    else
        itemChoices_.Remove(race);
    Load();
}

/// Returns a gear as it comes out of a chest with gears for one race.
static ItemRef GearFor(ERace race, const Text& catalogId) {
    const auto gear = std::make_shared<ItemInstance>();
    gear->ItemId = catalogId;
    PFGear::SetRaceBonus(*gear, race);
    return gear;
}

void PopupChoiceItem::LoadItemContainer() {
    if (!param_.giftPack || param_.giftPack->Items.empty()) LogError("Param.giftPack Null or Empty");
    const GiftPack pack = OrEmpty(param_.giftPack);
    const ERace race = GameShareUtils::GearRaceChoiceChest(ChestId());
    std::vector<std::pair<Text, ItemDetailRef>> choices;
    for (size_t i = 0; i < pack.Items.size(); ++i)
        if (ItemDetailRef detail = MakeItemDetail(pack.Items[i], pack.ItemQuantities[i])) {
            if (race != ERace::None) detail->gearInstance = GearFor(race, pack.Items[i]);
            choices.emplace_back(pack.Items[i], std::move(detail));
        }
    Rows(itemContent, choices.size(), [&](int i, UIChoiceItemComp& row) {
        row.item->SetupItem(choices[i].second);
        row.item->Owner().GetOrAdd<UITooltipComponent>().isOffered = true;
        row.pnlChoiceAmount->SetActive(false);
        row.imgCover->SetActive(false);
        row.btnSelect->Owner().SetActive(param_.type == Purpose::Consumable && isUnlocked_);
        OnTap(*row.btnSelect, [this, choice = choices[i].first] { Open(choice, {}); });
    });
}

void PopupChoiceItem::OnClickedUse() {
    if (!itemChoices_.empty()) Open("", itemChoices_);
}

void PopupChoiceItem::Open(const Text& choice, const Map<Text, int>& choices) {
    claim_.Send(
        UseItemChoiceChestRequest{.itemId = ChestId(), .itemChoiceId = choice, .itemChoices = choices},
        [this, visit = Visit(), key = param_.itemId] {
            if (visit) CloseDialog();
            Messages::Send(MessageType::OnUseItemChoiceChestSuccess, key);
        });
}

void PopupChoiceItem::OnClickedPurchase() { StorePurchase::Buy(param_.offer, *this, ask_); }

}  // namespace talvenor
