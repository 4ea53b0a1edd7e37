#pragma once

#include <optional>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/data/ItemInstance.h"
#include "model/shop/StoreOffer.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class GearComp;
class Image;
class Label;
struct BaseAttribute;
struct ConfigGearRecord;
struct GearClassRaceComp;
enum class GearType : int;

struct PopupGearInfoParam {
    enum class Type { Enhance, Info, Purchase, TrialInfo };

    Type type{};
    ItemRef gear;  // null if `offer` or `config` names the gear
    ItemRef heroOwner;
    const ConfigGearRecord* config = nullptr;  // of a hero that is lent
    StoreOffer offer;                          // to purchase
    bool fromShop = false;                     // can suggest heroes for the gear
};

/// Shows what a gear does, which heroes can wear it, and the actions that are possible where the dialog was
/// opened.
class PopupGearInfo : public DialogWith<PopupGearInfoParam> {
public:
    using Type = Param::Type;

    Ref<GearComp> gearView;
    Ref<SceneObject> HeroClazzes, Attributes;
    Ref<SceneObject> pnlRace;  // the race whose heroes gain more from the gear
    Ref<GearClassRaceComp> HeroRaces;
    Ref<Image> img_bonus;  // shown if the wearer is of that race
    Ref<Label> txt_bonus;
    Ref<Button> btn_i;
    Ref<SceneObject> imgNotifySuggestionHeroes, suggestedHero, list_heroes;
    Ref<Button> btn_remove, btn_change, btn_reset, btn_strengthen, btn_enhance, btn_purchase;
    Ref<SceneObject> notiStrengthen;

    void OnButtonRemoveClick();
    void OnButtonChangeClick();
    void OnButtonEnhanceClick();
    void OpenGearStengthen();
    void OnResetGearClicked();
    void OnClickedPurchaseItem();
    /// Shows the heroes who wear a less rare gear in this place, or hides them again.
    void OnSuggestHeroClick();

    void Shown() override;

private:
    void Show();
    void OnChanged();
    void OnEquipped(std::optional<GearType> replaced);
    void ShowButtons();
    void ShowClasses();
    void ShowRace();
    void ShowStats(const BaseAttribute& stats, const BaseAttribute& raceBonus);

    const ConfigGearRecord* row_ = nullptr;
    RequestSender ask_{this};
};

}  // namespace talvenor
