#pragma once

#include <memory>
#include <vector>

#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "model/heroes/SummonTypes.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;
class UICardSummonComponent;
struct ConfigHeroRecord;
struct GiftPack;

/// What a summon has brought: the heroes in the order of their cards.
struct SummonHeroParam {
    List<int> listSummon = kEmpty;
    SummonHeroType summonType{};
    std::shared_ptr<GiftPack> giftPackBonus;
};

/// What all summons have brought while the dialog was open, except new heroes. Each pack may be null.
struct SummonGains {
    std::shared_ptr<GiftPack> bonus, convertedCommons, convertedDuplicated;
};

/// Deals the heroes of a summon as cards. The player turns them one by one or all at once, or lets them turn
/// automatically. Then the player can repeat the same summon, unless a choice card has brought the hero. In
/// the end, OnBackAfterSummoned reports everything except new heroes.
class PopupSummonHero : public DialogWith<SummonHeroParam> {
public:
    Ref<SceneObject> pnlCards, pnlSummoned;  // pnlSummoned has the buttons shown when all cards are turned
    Ref<Button> btnOpenAll, btnSummon, btnBack, btnShare;
    Ref<Label> txt_flip_card, txtSummon;
    Ref<SceneObject> txtTapCards;  // tells the player to tap the cards

    void OnClickOpenAll();
    void OnClickedSummon();
    void OnShareClicked();

    void Init() override;
    void Shown() override;
    void Hidden() override;
    /// Does nothing until all cards are turned.
    void OnEscapePress() override;

private:
    using Cards = std::vector<Ref<UICardSummonComponent>>;
    Cards CardsInUse() const;
    bool IsEachTurned() const;

    void AddUpGains();
    void SetupCard();
    Routine PlayGiveCardAnim();
    Routine RapidTurn();
    void OnClickedOpenAllCard();
    void OnReceiveHero(const ConfigHeroRecord* hero);
    void OnCardFlipped();
    void ShowPrice();

    SummonGains gains_;
    DateTime day_;  // on which the player has opened the dialog
    bool isRapidTurning_ = false;
    bool openNextCard_ = false;
    bool isOpen_ = false;
};

}  // namespace talvenor
