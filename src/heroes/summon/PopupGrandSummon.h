#pragma once

#include <functional>
#include <memory>

#include "engine/time/Routine.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/heroes/SummonTypes.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class DialogLoadModelComponent;
class HeroTierComp;
class Image;
struct GiftPack;

/// The most expensive summon. It brings a treasure, or one of two heroes, which the player can choose.
class PopupGrandSummon : public UIDialog {
public:
    Ref<HeroTierComp> heroEpic, heroLegendary;
    Ref<SceneObject> detailComp;  // some other things to win
    Ref<SceneObject> pnlFirstTimeSummon, pnlDropRate;
    Ref<SceneObject> pnlBlockRayCast;  // takes all touches while the portal turns
    Ref<Image> imgPortal;
    Ref<DialogLoadModelComponent> modelHolder;  // the legendary hero, before the portal
    Ref<Button> btnSummon, btnSummon10;

    void OnClickedSummon() { Summon(1); }
    void OnClickedSummon10() { Summon(10); }
    void OnClickedChooseHeroes();
    void OnClickedDropRate();

    void Init() override;
    void Shown() override;
    void Hidden() override;
    void OnEscapePress() override;

private:
    static GrandSummonType KindOf(int count);

    void Setup();
    void ShowHeroes(int epic, int legendary);
    void RefreshSoon();
    void Summon(int count);
    void ChangeHeroes(const List<Text>& catalogIds, const std::function<void()>& close);
    /// Plays the portal's animation, then shows the rewards.
    Routine HandleResponseGiftPack(std::shared_ptr<GiftPack> giftPack, std::function<void()> end);

    RequestSender ask_{this};
};

}  // namespace talvenor
