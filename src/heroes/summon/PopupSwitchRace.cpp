#include "heroes/summon/PopupSwitchRace.h"

#include <algorithm>
#include <utility>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/RaceBackground.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/SummonRules.h"
#include "model/net/messages/SummonMessages.h"
#include "model/rules/GameFormula.h"
#include "model/shop/ShopSummon.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/GameAnalytic.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

/// A race to switch to.
struct UISwitchRaceComp : Component {
    Ref<Image> imgHero, imgRace;
    Ref<Label> txtRaceName;
    Ref<Button> btnPrice;
    Ref<SceneObject> pnlBought, imgSelected;
};
DESCRIBE(UISwitchRaceComp, MEMBERS(imgHero, imgRace, txtRaceName, btnPrice, pnlBought, imgSelected));
DESCRIBE(PopupSwitchRace, Extends<UIDialog>(), MEMBERS(txtTimeRemaining),
         Member<&Self::raceContent>().Rows<UISwitchRaceComp>());

static const ShopSwitchRace* Choice() { return Me().Data.KeyShop.switchRace.get(); }

/// Returns one of the rarest heroes that the race's scrolls can bring.
static const ConfigHeroRecord& ChampionOf(ERace race) {
    const auto worth = [race](const ConfigHeroRecord* hero) {
        return hero->Race_() == race && !hero->unableSummon ? static_cast<int>(hero->GetHeroRarity()) : -1;
    };
    return **std::ranges::max_element(GameConfigManager::configHero->Records(), {}, worth);
}

void PopupSwitchRace::Shown() {
    isOpen_ = true;
    Setup();
}

void PopupSwitchRace::Setup() {
    curRaceSelected_ = FeaturedRace(Choice());
    LoadRaces();
    // The choice is reset at midnight.
    const auto renew = [this] {
        txtTimeRemaining->Say(Translate("UI_REFRESHING"));
        AfterUnscaled(2, Visit(), [this] { Setup(); });
    };
    txtTimeRemaining->Init({}, UtcTime::Tomorrow(), renew, "UI_REFRESH_IN");
}

void PopupSwitchRace::LoadRaces() {
    const ShopSwitchRace* choice = Choice();
    Rows(raceContent, QEVGameConst::MAX_RACE_CAN_SWITCH, [&](int i, UISwitchRaceComp& tile) {
        const ERace race = GameFormula::GetRaceAvailableByIndex(i);
        const bool isUnlocked = IsRaceUnlocked(choice, race);
        ShowRaceBackground(tile.Owner().Get<Image>(), race);
        tile.imgHero->SetPicture("face_" + ChampionOf(race).name);
        tile.imgRace->SetPicture(SpriteResource::GetRaceSprite(race));
        for (const Ref<Image>& picture : {tile.imgHero, tile.imgRace})
            picture->SetMaterial(isUnlocked ? nullptr : SpriteResource::UIGrayScale);
        tile.txtRaceName->SetText(Translate("ChessName/UI_RACE_" + ToUpper(ToString(race))));
        tile.pnlBought->SetActive(isUnlocked);
        tile.btnPrice->Owner().SetActive(!isUnlocked);
        PriceTag::Show(*tile.btnPrice, "GE", GameFormula::GemCostSwitchRace);
        tile.imgSelected->SetActive(race == curRaceSelected_);
        for (auto* tap : {&tile.btnPrice->onClick, &tile.Owner().GetOrAdd<Button>().onClick}) {
            tap->Clear();
            tap->Add([this, race] { OnClickedSwitchRace(race); });
        }
    });
}

void PopupSwitchRace::OnClickedSwitchRace(ERace race) {
    if (race == curRaceSelected_) return;
    if (IsRaceUnlocked(Choice(), race)) return Choose(race);
    constexpr int kPrice = GameFormula::GemCostSwitchRace;
    if (Me().Currency.Gem < kPrice) return ShowFloatingText("UI_NOT_ENOUGH_GEM");
    ConfirmPrice("UI_SPEND_GEMS_SWITCH_RACE", "GE", kPrice, this, [this, race] { Buy(race); });
}

void PopupSwitchRace::Buy(ERace race) {
    ask_.Send(SwitchRaceRequest{.race = GameFormula::GetIndexRace(race)}, [this, race] {
        GameAnalytic::SpendVirtualCurrency("race_" + ToLower(ToString(race)), GameFormula::GemCostSwitchRace,
                                           "switch_race");
        Choose(race);
    });
}

void PopupSwitchRace::Choose(ERace race) {
    curRaceSelected_ = race;
    LoadRaces();
    Messages::Send(MessageType::OnSwitchRaceSuccess, race);
}

/// Sends only the last choice to the server, and only if that race is still unlocked.
void PopupSwitchRace::Hidden() {
    const ShopSwitchRace* choice = Choice();
    if (!std::exchange(isOpen_, false) || useMockupData) return;
    if (curRaceSelected_ == FeaturedRace(choice) || !IsRaceUnlocked(choice, curRaceSelected_)) return;
    ServerAPINetwork::Instance().SendRequest(
        SwitchRaceRequest{.race = GameFormula::GetIndexRace(curRaceSelected_)},
        {.success = [](SwitchRaceResponse&, ClientDataPlayer&) { LogInfo("Switch Race success"); },
         .failed =
             [](int) {
                 // Undoes the choice.
                 Messages::Send(MessageType::OnSwitchRaceSuccess, FeaturedRace(Choice()));
             }});
}

}  // namespace talvenor
