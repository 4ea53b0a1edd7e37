#include "events/hub/PopupDailyChallenge.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/math/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "heroes/collection/DialogLoadModelComponent.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

struct UIDailyChallengeComp : Component {
    Ref<Label> txtName, txtCondition, txtPower;
    Ref<ItemGrid> itemGrid;
    Ref<DialogLoadModelComponent> boss_holder;
    Ref<SceneObject> pnlPower, imgClear, imgCheck;
    Ref<Button> btnChallenge;

    void Show(bool isOpen) {
        for (const Ref<SceneObject>& part :
             {Ref(&itemGrid->Owner()), Ref(&boss_holder->Owner()), Ref(&btnChallenge->Owner()), pnlPower})
            part->SetActive(isOpen);
        imgClear->SetActive(!isOpen);
        imgCheck->SetActive(!isOpen);
    }
    void OnClickedChallenge() { Show(false); }

    void LoadRandom() {
        static Random dice(11);
        const auto draw = [] { return std::to_string(dice.Int(1, 20)); };
        Show(true);
        txtName->SetText("boss " + draw());
        txtCondition->SetText("Condition " + draw());
        txtPower->SetText("999k");
        GiftPack reward;
        reward.IncGem(100);
        reward.IncGold(100);
        itemGrid->SetGiftPack(reward);
        const auto& heroes = GameConfigManager::configHero->Records();
        const int count = std::min(static_cast<int>(heroes.size()), 10);
        if (count == 0) return;
        boss_holder->speaks = false;
        boss_holder->LoadModel(heroes[dice.Int(0, count)]->id);
    }
};
DESCRIBE(UIDailyChallengeComp, MEMBERS(txtName, txtCondition, pnlPower),
         Member<&Self::txtPower>().In("pnlPower"), MEMBERS(itemGrid, boss_holder, imgClear, imgCheck),
         Member<&Self::btnChallenge, &Self::OnClickedChallenge>());
DESCRIBE(PopupDailyChallenge, Extends<UIDialog>(), MEMBERS(timerRefresh),
         Member<&Self::pnlContent>().Rows<UIDailyChallengeComp>());

void PopupDailyChallenge::Shown() {
    timerRefresh->InitRenewal(
        UtcTime::Tomorrow(), [this] { Shown(); }, "UI_CHALLENGE_REFRESH_IN");
    Rows(pnlContent, 3, [](int, UIDailyChallengeComp& card) { card.LoadRandom(); }, {.showFirst = true});
}

}  // namespace talvenor
