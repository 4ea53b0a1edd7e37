#pragma once

#include <array>
#include <functional>

#include "engine/scene/Component.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "net/api/RequestSender.h"

namespace talvenor {

class CountTimerComp;
class HeroTierComp;
class Image;
class ItemDetailsComp;
class Label;
class Slider;
struct SummonGains;
enum class ERace : int16_t;
enum class SummonHeroType : int;

/// Where the player summons heroes. The game server decides which heroes come.
class UIPortal : public Component {
public:
    // Bonuses of summons, such as the gauge that most of them fill.
    Ref<Slider> sldFillSummonToken;
    Ref<Label> txtProgressSummonToken, txtSummonBonusQuantity, txtSummonBonusDesc, txtSummon10Guaranteed;
    Ref<Image> imgSummonBonus;

    // Special scrolls.
    Ref<Label> txtCurrentRace;
    Ref<Image> imgCurrentRace;
    Ref<SceneObject> listImageRaces;
    Ref<CountTimerComp> txtPanelRaceActive;

    Ref<SceneObject> grandSummonGO, notiGrandSummon, txtFirstTimeSummonGS;
    Ref<HeroTierComp> grandSummonEpicHeroComp, grandSummonLegendHeroComp;

    Ref<SceneObject> pnlHeroesOfTheDay;
    Ref<ItemDetailsComp> heroLegendaryHOTD, heroEpic1HOTD, heroEpic2HOTD, heroEpic3HOTD;
    Ref<CountTimerComp> txtRefreshHOTD;

    // Heroes whom the player wishes for.
    Ref<SceneObject> pnlDesireSummon, pnlDesireButtons;
    Ref<Label> txtChanceGetDesireSummon;
    Ref<CountTimerComp> txtRefreshDesireSummon;
    Ref<HeroTierComp> desireHeroSelected, desireHeroEpicSelected;
    std::array<Ref<SceneObject>, 2> listFxHeroUltimate;  // a glow around each of them

    void OnClickedSummon(SummonHeroType summonType);
    void OnClickedShowPopupDesireSummon();
    void OnClickedGrandSummon();
    void OnClickedSwitchRace();
    void OnClickedShowPopupWishlist();

    void ActiveOnEnable();

    void OnCreated() override;
    void OnEnabled() override;

private:
    void SubscribeToPlayer();
    void RefreshSoon();

    void ShowRace(ERace race);
    void ShowGauge(int totalToken);
    void ShowGrandSummon();
    void ShowDesireSummon();
    void ShowHeroesOfTheDay();

    void ChooseDesireHeroes(const List<Text>& catalogIds, const std::function<void()>& close);
    void OnBackAfterSummoned(const SummonGains& gains);
    void OnChangedGrandHero(int epic, int legendary);

    RequestSender ask_{this};
};

}  // namespace talvenor
