#include "heroes/collection/PopupTrialHero.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/SynergyGains.h"
#include "heroes/collection/UIHeroSkillComp.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/TrialHeroes.h"
#include "model/net/messages/HeroMessages.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupTrialHero, Extends<UIDialog>(),
         MEMBERS(img_hero, Txt_Hero_Name, Txt_Title_Hero, img_race, img_class, skillUltimate, skill1,
                 Txt_Expire_Time), Member<&Self::Btn_Claim, &Self::OnClickedClaimHero>(),
         Operation<&Self::OnRaceClicked>(), Operation<&Self::OnClassClicked>(),
         Member<&Self::Txt_Btn_Claim>().In("Btn_Claim"));

namespace {

/// Returns the player's strongest hero, whose strength the lent hero gets. Empty if all of the player's
/// heroes are common.
Text StrongestHero() {
    Text best;
    int most = -1;
    for (const ItemRef& hero : Me().Inventory.FindFromItemClass("Hero")) {
        if (!HeroHelper::RowOf(*hero) || HeroHelper::TierOf(*hero) == 0) continue;
        const int power = HeroHelper::FindHeroStats(Me(), *hero, Me().GetLevelHero(*hero)).power;
        if (power > most) most = power, best = hero->ItemInstanceId;
    }
    return best;
}

}  // namespace

void PopupTrialHero::Shown() {
    if (useMockupData)
        param_ = {.trialHero = std::make_shared<TrialHeroInfo>(
                      TrialHeroInfo{.heroId = "hero_Ares_Trial", .endAt = UtcTime::Tomorrow()})};
    const ConfigHeroRecord* hero = Hero();
    if (!hero) return CloseDialog();
    SetUpDataTrialHero(*hero);
}

const ConfigHeroRecord* PopupTrialHero::Hero() const {
    return GameConfigManager::configHero->GetConfigRecordByCatalogId(param_.trialHero->heroId);
}
void PopupTrialHero::OnRaceClicked() { ShowRaceGains(*Hero(), img_race->Owner()); }
void PopupTrialHero::OnClassClicked() { ShowClassGains(*Hero(), img_class->Owner()); }

bool PopupTrialHero::IsClaimed() const {
    const auto& owned = Me().Data.KeyActivity.trialHeroesOwned;
    return owned && owned->HasTrialHero(param_.trialHero->heroId);
}

void PopupTrialHero::SetUpDataTrialHero(const ConfigHeroRecord& hero) {
    const std::string name = ToUpper(hero.name);
    Txt_Expire_Time->Init(
        UtcTime::Now(), param_.trialHero->endAt, [this] { CloseDialog(); }, "UI_END_IN");
    Txt_Title_Hero->SetText(Translate("Story/UI_" + name + "_TITLE"));
    Txt_Hero_Name->SetText(GameUtils::GetNameHero(hero));
    Txt_Hero_Name->SetColor(GameUtils::GetItemColorByRarity(hero.GetHeroRarity()));
    img_hero->SetPicture("banner_" + hero.name);
    img_class->SetPicture(SpriteResource::GetClassSprite(hero.Classes_()));
    img_race->SetPicture(SpriteResource::GetRaceSprite(hero.Race_()));
    skillUltimate->LoadUI(hero, 0);
    skill1->LoadUI(hero, 1);
    Txt_Btn_Claim->SetText(Translate(IsClaimed() ? "UI_CLAIMED" : "UI_TRIAL_HERO_THREE_DAYS"));
    ButtonExtension::SetImageMaterial(*Btn_Claim, !IsClaimed());
}

void PopupTrialHero::OnClickedClaimHero() {
    if (IsClaimed()) return ShowFloatingText("UI_HERO_HAS_CLAIMED");
    claim_.Send(
        GetTrialHeroRequest{.heroTrialId = param_.trialHero->heroId, .highestPowerHeroId = StrongestHero()},
        [this, callbacks = param_.callbacks] {
            CloseDialog();
            if (callbacks) callbacks();
            Messages::Send(MessageType::OnReceivedHeroItem);
        });
}

}  // namespace talvenor
