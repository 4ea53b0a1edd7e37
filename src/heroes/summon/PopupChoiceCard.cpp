#include "heroes/summon/PopupChoiceCard.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/collection/RaceBackground.h"
#include "heroes/summon/PopupSummonHero.h"
#include "items/ItemSignals.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemConsumableType.h"
#include "model/net/messages/ItemMessages.h"
#include "model/rules/GameFormula.h"
#include "platform/GameAnalytic.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

struct UIChoiceCardComp : Component {
    Ref<Image> imgFrame, imgRace, Mark;
    Ref<Label> txtRaceName;
};
DESCRIBE(UIChoiceCardComp, MEMBERS(imgFrame, imgRace, txtRaceName, Mark));
DESCRIBE(PopupChoiceCard, Extends<UIDialog>(), Member<&Self::cardContent>().Rows<UIChoiceCardComp>(),
         Member<&Self::btnConfirm, &Self::OnClickedConfirm>());

void PopupChoiceCard::Shown() {
    raceSelected_ = ERace::None;
    LoadCards();
}

void PopupChoiceCard::LoadCards() {
    constexpr int kRaces = 5;
    btnConfirm->SetInteractable(raceSelected_ != ERace::None);
    Rows(cardContent, kRaces, [this](int i, UIChoiceCardComp& card) {
        const ERace race = GameFormula::GetRaceAvailableByIndex(i);
        ShowRaceBackground(card.imgFrame, race);
        card.imgRace->SetPicture(SpriteResource::GetRaceSprite(race));
        card.txtRaceName->SetText(Translate("ChessName/UI_RACE_" + ToUpper(ToString(race))));
        card.Mark->Owner().SetActive(race == raceSelected_);
        card.Mark->SetColor(GameUtils::GetItemColorByRarity(param_.rarity));
        OnTap(card.Owner().GetOrAdd<Button>(), [this, race] {
            raceSelected_ = race;
            LoadCards();
        });
    });
}

/// Shows the hero on a card, as after a summon. If the player already had the hero, the reward contains its
/// shards.
static void ShowHero(const GiftPack* reward) {
    const ConfigHero& heroes = *GameConfigManager::configHero;
    const Text id = reward && !reward->Items.empty() ? reward->Items.front() : Text();
    const ConfigHeroRecord* hero = heroes.FindByShardId(id);
    if (!hero) hero = heroes.GetConfigRecordByCatalogId(id);
    if (!hero) return LogError("The reward of a hero's card has no hero");
    OpenDialog<PopupSummonHero>({.listSummon = {hero->id}, .summonType = SummonHeroType::HERO_CHOICE_CARD});
}

void PopupChoiceCard::OnClickedConfirm() {
    if (raceSelected_ == ERace::None || ask_.IsAwaited()) return;
    PFDataManager::Instance().GetHeroesList();  // to know afterwards which heroes are new
    const auto type = param_.rarity == ItemRarity::Legendary ? ItemConsumableType::HERO_CHOICE_LEGENDARY_CARD
                                                             : ItemConsumableType::HERO_CHOICE_EPIC_CARD;
    ask_.Send(
        UseItemConsumableRequest{
            .itemType = type, .quantity = 1, .idxRace = GameFormula::GetIndexRace(raceSelected_)},
        [this, visit = Visit(), card = ToLower(ToString(type)),
         owned = Me().Inventory.CountOf(ToString(type))](UseItemConsumableResponse& answer) {
            GameAnalytic::ResourceChange(card, owned - 1, owned);
            GameAnalytic::EarnVirtualCurrency(answer.giftPack, "use_item_consumable");
            if (visit) CloseDialog();
            ShowHero(answer.giftPack.get());
            Messages::Send(MessageType::OnUsedItemConsumable);
        });
}

}  // namespace talvenor
