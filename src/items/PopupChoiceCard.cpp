#include "items/PopupChoiceCard.h"

#include "app/ServerErrorHandler.h"
#include "assets/SpriteResource.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/MessageType.h"
#include "items/ItemConsumableType.h"
#include "items/PopupReward.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/ItemMessages.h"
#include "rules/GameFormula.h"
#include "ui/UIManager.h"

namespace talvenor {

struct UIChoiceCardComp : Component {
    Ref<Image> imgRace;
    Ref<Label> txtRaceName;
    Ref<SceneObject> Mark;
};
DESCRIBE(UIChoiceCardComp, Member<&Self::imgRace>(), Member<&Self::txtRaceName>(), Member<&Self::Mark>());
DESCRIBE(PopupChoiceCard, Extends<UIDialog>(), Member<&Self::cardContent>().Rows<UIChoiceCardComp>(),
         Member<&Self::btnConfirm, &Self::OnClickedConfirm>());

void PopupChoiceCard::Shown() {
    param_ = useMockupData ? Param() : std::any_cast<const Param&>(Parameter);
    raceSelected_ = ERace::None;
    lockSendReq_.Unlock();
    LoadCards();
}

void PopupChoiceCard::LoadCards() {
    constexpr int kRaces = 5;
    btnConfirm->SetInteractable(raceSelected_ != ERace::None);
    Rows(cardContent, kRaces, [this](int i, UIChoiceCardComp& card) {
        const ERace race = GameFormula::GetRaceAvailableByIndex(i);
        card.imgRace->SetPicture(SpriteResource::GetRaceSprite(race));
        card.txtRaceName->SetText(Translate("ChessName/UI_RACE_" + ToUpper(ToString(race))));
        card.Mark->SetActive(race == raceSelected_);
        auto& tap = card.Owner().GetOrAdd<Button>().onClick;
        tap.Clear();
        tap.Add([this, race] {
            raceSelected_ = race;
            LoadCards();
        });
    });
}

void PopupChoiceCard::OnClickedConfirm() {
    if (raceSelected_ == ERace::None || lockSendReq_.IsLocked()) return;
    lockSendReq_.Lock();
    const bool isLegendary = param_.rarity == ItemRarity::Legendary;
    ServerAPINetwork::Instance().SendRequest(
        UseItemConsumableRequest{.itemType = isLegendary ? ItemConsumableType::HERO_CHOICE_LEGENDARY_CARD
                                                         : ItemConsumableType::HERO_CHOICE_EPIC_CARD,
                                 .quantity = 1,
                                 .idxRace = GameFormula::GetIndexRace(raceSelected_)},
        {.success =
             [self = Ref(this)](UseItemConsumableResponse& answer, ClientDataPlayer&) {
                 if (self) self->CloseDialog();
                 // New heroes present themselves when the reward is taken.
                 UIManager::Instance().ShowDialog(UIDialogName::PopupReward,
                                                  PopupReward::Param{.rewards = answer.giftPack});
                 Messages::Send(MessageType::OnUsedItemConsumable);
             },
         .error =
             [self = Ref(this)](UseItemConsumableResponse&, int code) {
                 if (self) self->lockSendReq_.Unlock();
                 ServerErrorHandler::HandleError(code);
             }});
}

}  // namespace talvenor
