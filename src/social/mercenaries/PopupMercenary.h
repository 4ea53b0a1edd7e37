#pragma once

#include <memory>

#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ClientDataPlayer;
class CountTimerComp;
class HeroTierComp;
class Toggle;
class ToggleGroup;
struct RentMercenaries;
struct RentMercenarySlot;

/// The heroes that the player has borrowed, and those that friends offer. Another tab has the friends'
/// exploration.
class PopupMercenary : public UIDialog {
public:
    Ref<ToggleGroup> TabsButton;
    Ref<Toggle> toggleExplore, toggleMercenary;
    Ref<SceneObject> TabMercenary, FriendExploreTabTrans;

    Ref<CountTimerComp> TimerComp;       // until the heroes go home
    Ref<SceneObject> rentHeroes;         // three places
    Ref<SceneObject> AllRace, pnlClazz;  // filters
    Ref<SceneObject> heroesTrans;
    Ref<HeroTierComp> HideHeroTierComp;                               // for the page of a borrowed hero
    Ref<SceneObject> NotifyApplicant, NotifyMercenaryTab, NoticeTab;  // red dots

    void OnTabChanged();
    void OnButtonSettingClick();

    void Init() override;
    void Shown() override;
    void Hidden() override;
    void CloseDialog() override;

private:
    void Refresh();
    void ShowNotices();
    void OnMercenaryChanged();
    void RenderRented(const RentMercenaries& rented);
    void RenderHighestSharedHeroes();
    void OnClickShareableHero(const HeroTierComp& tile);
    void OnViewRentMercenaryInfoClick(const RentMercenarySlot& slot);
    void ShowRentalChanges(RentMercenaries& rented);

    ERace race_ = ERace::None;
    EClass clazz_ = EClass::None;
    std::shared_ptr<ClientDataPlayer> owner_;  // of the hero on HideHeroTierComp
};

}  // namespace talvenor
