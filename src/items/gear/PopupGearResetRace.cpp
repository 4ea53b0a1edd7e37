#include "items/gear/PopupGearResetRace.h"

#include <algorithm>
#include <array>
#include <utility>

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/ItemSignals.h"
#include "items/gear/GearComp.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GearRules.h"
#include "model/net/messages/GearMessages.h"
#include "model/rules/GameUtils.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

/// One of the races that the dialog shows in a circle.
struct RaceOnRing : Component {
    Ref<Image> imgRace;
    Ref<SceneObject> imgLight;

    void Show(ERace race, bool isLit) {
        imgRace->SetPicture(SpriteResource::GetRaceSprite(race));
        imgRace->SetMaterial(isLit ? nullptr : SpriteResource::UIGrayScale_half);
        imgLight->SetActive(isLit);
    }
};
DESCRIBE(RaceOnRing, MEMBERS(imgRace, imgLight));

DESCRIBE(PopupGearResetRace, Extends<UIDialog>(), MEMBERS(pnlRace),
         Member<&Self::curGearView>().In("pnlRace"), MEMBERS(txtHeroesNeedDesc),
         Member<&Self::pnlHeroes>().Rows<HeroTierComp>(),
         Member<&Self::btnAbandon, &Self::OnAbandonClicked>().Caption("UI_GEAR_RACE_BACK"),
         Member<&Self::btnSave, &Self::OnSaveClicked>().Caption("UI_GEAR_RACE_KEEP"),
         Member<&Self::btnChangeRace, &Self::OnClickedReset>());

static constexpr std::array kRing{ERace::Beast, ERace::Human, ERace::Undead, ERace::Goblin,
                                  ERace::Elf,   ERace::Naga,  ERace::God,    ERace::Demon};

void PopupGearResetRace::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    if (useMockupData) {
        param_.gearInstance = std::make_shared<ItemInstance>();
        param_.gearInstance->ItemId = "Gear_Rare_Weapon_K_W";
        PFGear::SetRaceBonus(*param_.gearInstance, ERace::Human);
    }
    hasChanged_ = false;
    currentRace_ = PFGear::GetRaceBonus(*param_.gearInstance);
    curGearView->Show(param_.gearInstance);
    for (ERace race : kRing) FindRaceOnRing(race).Owner().SetActive(race != currentRace_);
    PriceTag::Show(*btnChangeRace, "RESET_SCROLL", 1);
    MoveTo(Step::StartUp);
}

/// Sends the message here, because a lost connection closes the dialog as well. In this case, the gear keeps
/// the new race.
void PopupGearResetRace::Hidden() {
    if (std::exchange(hasChanged_, false)) Messages::Send(MessageType::OnRaceGearChanged);
}

void PopupGearResetRace::CloseDialog() {
    if (step_ != Step::Rolling) UIDialog::CloseDialog();
}

void PopupGearResetRace::MoveTo(Step step) {
    step_ = step;
    btnChangeRace->Owner().SetActive(step == Step::StartUp);
    btnAbandon->Owner().SetActive(step == Step::Result);
    btnSave->Owner().SetActive(step == Step::Result);
    if (step == Step::Rolling) return;
    if (step == Step::StartUp) SetCurrentIdxRace(-1);
    RenderHeroesInNeed();
}

RaceOnRing& PopupGearResetRace::FindRaceOnRing(ERace race) const {
    return pnlRace->FindChild(ToLower(ToString(race)))->GetOrAdd<RaceOnRing>();
}

void PopupGearResetRace::SetCurrentIdxRace(int index) {
    for (int i = 0; i < static_cast<int>(kRing.size()); ++i)
        FindRaceOnRing(kRing[i]).Show(kRing[i], i == index);
}

void PopupGearResetRace::OnClickedReset() {
    if (step_ != Step::StartUp) return;
    if (Me().Inventory.NumResetScroll() < 1) return ShowFloatingText("UI_NOT_ENOUGH_RESET_SCROLL");
    ask_.Send(ResetRaceGearRequest{.gearInstanceId = param_.gearInstance->ItemInstanceId},
              [this, visit = Visit()](ResetRaceGearResponse& answer) {
                  if (!visit) return Messages::Send(MessageType::OnRaceGearChanged);
                  hasChanged_ = true;
                  Run(Roll(answer.race));
              });
}

/// Moves the light around the ring four times and then to the result, slower and slower. The light skips the
/// old race.
Routine PopupGearResetRace::Roll(ERace result) {
    constexpr int kRaces = kRing.size();
    const auto place = [](ERace race) {
        return static_cast<int>(std::ranges::find(kRing, race) - kRing.begin());
    };
    const int steps = place(result) + 4 * kRaces, old = place(currentRace_);
    MoveTo(Step::Rolling);
    for (int i = 0; i < steps; ++i) {
        if ((i + 1) % kRaces == old) continue;
        SetCurrentIdxRace((i + 1) % kRaces);
        SfxManager::Play2D("SFX_Menu_SubTab_Tap_1");
        co_await UnscaledSeconds(i < steps - 2 * kRaces ? 0.05f : i < steps - kRaces ? 0.1f : 0.25f);
    }
    currentRace_ = result;
    curGearView->Show(param_.gearInstance, result);
    MoveTo(Step::Result);
}

void PopupGearResetRace::OnAbandonClicked() {
    if (step_ != Step::Result) return;
    ask_.Send(RevertRaceGearRequest{}, [this, visit = Visit()] {
        if (!visit) return Messages::Send(MessageType::OnRaceGearChanged);
        hasChanged_ = false;
        CloseDialog();
    });
}

/// Shows the heroes of the gear's race that can wear it, whatever they wear now.
void PopupGearResetRace::RenderHeroesInNeed() {
    const ConfigGearRecord* gear = GearRules::RowOf(*param_.gearInstance);
    Items heroes = gear ? GameUtils::GetHeroesByRace(Me(), currentRace_) : Items();
    std::erase_if(heroes, [&](const ItemRef& hero) {
        const auto* record = HeroHelper::RowOf(*hero);
        return !record || gear->GearType == GearType::Artifact ||
               std::ranges::count(gear->HeroClazzes, record->Classes_()) == 0;
    });
    txtHeroesNeedDesc->SetText(Translate("UI_HEROES_IN_NEED_RACE_GEAR_DESC"));
    txtHeroesNeedDesc->SetIcon(SpriteResource::GetRaceSprite(currentRace_));
    Rows(pnlHeroes, heroes.size(), [&](int i, HeroTierComp& tile) {
        tile.source = HeroTierComp::Source::Others;
        tile.LoadUI(heroes[i]);
    });
}

}  // namespace talvenor
