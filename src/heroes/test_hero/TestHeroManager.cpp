/*
 * Starts, restarts and ends the battle in which a hero is tried. The two Init methods record the
 * hero, the skin and the way back; Start builds the battle from these fields and the stored
 * signature choice. OnClickedExit either clears the board and calls Start again, or returns to the
 * menu and lets GoBack open the page the player came from. The recorded fields therefore have to
 * stay intact during the whole test.
 */
#include "heroes/test_hero/TestHeroManager.h"

#include <algorithm>

#include "assets/audio/AudioCassette.h"
#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "engine/Loop.h"
#include "engine/core/Messages.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Templates.h"
#include "events/comeback/PopupEventComeback.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "heroes/test_hero/THSetupState.h"
#include "heroes/test_hero/TestHeroHud.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/config/UIDirection.h"
#include "platform/PlatformUtils.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

using Source = HeroTierComp::Source;

static const BattleMode kTestHero{
    {.mode = GameMode::TEST_HERO, .isSandbox = true, .menuMusic = "Music_Campaign_Menu"}};

// One key serves all heroes, so the choice made with one hero holds for the next.
static constexpr const char* kSignature = "TH_IsTestingSignature";

bool TestHeroManager::MayTestSkins(const HeroTierComp& hero) {
    // GoBack has a case for each of these sources. Another one added here needs its own case
    // there, or leaving the test would open nothing.
    constexpr Source kKnowTheWayBack[] = {Source::HeroesTab, Source::PopularHeroes, Source::Merchant_skin};
    return instance && hero.config && std::ranges::count(kKnowTheWayBack, hero.source);
}
bool TestHeroManager::MayTest(const HeroTierComp& hero) {
    constexpr int kFirstStages = 200;
    // MayTestSkins comes first because it makes sure that config isn't null. Stage 200 is still
    // too early; 201 is enough.
    return MayTestSkins(hero) && hero.source != Source::Merchant_skin &&
           hero.config->GetHeroRarity() != ItemRarity::Common &&
           GameManager::GetCurrentStageId() > kFirstStages;
}

bool TestHeroManager::HasSignature(int heroId) {
    const auto* item = GameConfigManager::ConfigSignatureItem->GetConfigByid(heroId);
    return item && item->enable;
}
bool TestHeroManager::IsTestingSignature() { return Preferences::GetInt(kSignature) == 1; }

void TestHeroManager::TestSignature(bool isOn) {
    // Equal values return early, so that merely showing the toggle's state can't restart the
    // battle.
    if (isOn == IsTestingSignature()) return;
    Preferences::SetInt(kSignature, isOn);
    // The choice is stored before this call, because Start reads it again. Outside a test the call
    // does nothing, and the choice waits for the next one.
    OnClickedExit(true);
}

HeroTierComp& TestHeroManager::OwnTile() {
    // A tile made by an earlier call is used again. It sits on an inactive object, as it only
    // carries data.
    if (const Ref<HeroTierComp> tile = Owner().GetInChildren<HeroTierComp>(true)) return *tile;
    const Ref<SceneObject> object = SceneObject::Create("Tried", &Owner());
    object->SetActive(false);
    return object->Add<HeroTierComp>();
}

void TestHeroManager::KeepTile(const HeroTierComp& tile) {
    HeroTierComp& kept = OwnTile();
    kept.SetTrialHero(tile.IsTrialHero());
    kept.LoadUI(*tile.config, tile.level, tile.tier, tile.division, tile.levelStrengthen, false,
                tile.levelSignature, tile.skinId);
    // LoadUI isn't given these three. GoBack depends on the source to choose where to return.
    kept.Hero = tile.Hero;
    kept.isOwned = tile.isOwned;
    kept.source = tile.source;
    popupHeroInfoParam_.comp = &kept;
}

void TestHeroManager::InitTestHeroTestingMode(const ConfigHeroRecord& hero, const Names& allies,
                                              const Names& enemies) {
    HeroTierComp& tile = OwnTile();
    tile.LoadUI(hero, 1, 0, 0);
    tile.source = Source::Others;
    popupHeroInfoParam_ = {.comp = &tile};
    testingModeAllies_ = allies;
    testingModeEnemies_ = enemies;
    isInTestingMode_ = true;
    skinId_ = 0;
    isTestingSkin_ = false;
    GameManager::instance->heroesManager->ClearAll();
    Start();
}

void TestHeroManager::InitTestHero(const PopupHeroInfoParam& page, int skinId, bool isTestingSkin) {
    GameManager& battle = *GameManager::instance;
    // A test can't start during another battle, and without a tile and its config there is no hero
    // to load.
    if (battle.gamePhase() != GamePhase::NONE || !page.comp || !page.comp->config) return;
    popupHeroInfoParam_ = page;
    // Follows the assignment, which would otherwise put the page's own tile back into comp. It
    // also precedes the closing of the dialogs, while the original tile still shows this hero.
    KeepTile(*page.comp);
    skinId_ = skinId;
    isTestingSkin_ = isTestingSkin;
    isInTestingMode_ = false;
    UIDialogManager::Instance().HideAllActiveDialogs();
    battle.heroesManager->ClearAll();
    Start();
}

void TestHeroManager::Start() {
    const int heroId = popupHeroInfoParam_.comp->config->id;
    const bool hasSignature = HasSignature(heroId) && IsTestingSignature();
    const auto* item = hasSignature ? GameConfigManager::ConfigSignatureItem->GetConfigByid(heroId) : nullptr;
    // -1 stands for a battle without the signature item: the hero has none, it is disabled, or the
    // player has switched it off.
    const int signature = item ? static_cast<int>(item->maxLevel) : -1;
    GameManager& battle = *GameManager::instance;
    battle.setup.gameMode = GameMode::TEST_HERO;
    TestHeroParam param = TestHeroParam::Of(heroId, skinId_, signature);
    param.isEnableRaceClass = isInTestingMode_;
    // Given enemies replace both teams, so an empty list of allies then means that the hero fights
    // alone. Given only allies, the enemies come from the setup. Given neither, both teams of the
    // setup stay.
    if (isInTestingMode_ && !testingModeEnemies_.empty())
        param.SetTeams(testingModeAllies_, testingModeEnemies_);
    else if (isInTestingMode_ && !testingModeAllies_.empty() && param.setupState)
        param.SetTeams(testingModeAllies_, param.setupState->enemyHeroes);
    battle.StartTestHeroPhase(param);
    // Without a display the battle runs, but no screen is created for it.
    if (PlatformUtils::IsHeadless()) return;
    // The screen is created once and then kept for later tests and restarts.
    if (!hud_) {
        const auto design = Resources::Load<SceneObject>("Dialogs/TestHeroHud");
        hud_ = SceneObject::Copy(design, &Owner())->Get<TestHeroHud>();
    }
    hud_->Show(heroId);
}

void TestHeroManager::OnClickedExit(bool isReloadTestHero) {
    GameManager& battle = *GameManager::instance;
    // Escape leads here too, so calls outside a running test have to be ignored.
    if (battle.setup.gameMode != GameMode::TEST_HERO || battle.gamePhase() == GamePhase::NONE) return;
    if (hud_) hud_->Hide();
    if (isReloadTestHero) {
        battle.ResetToNextTeamBattle(0);  // clears the board without leaving the battle
        return Start();
    }
    battle.ForceGotoMainMenu();
    AudioCassette::Change(kTestHero.menuMusic, 0.5f);
    GoBack();
}

void TestHeroManager::GoBack() {
    if (isInTestingMode_) return Loop::Quit();
    // A copy, so that the skin to show is set for this return only and not in the stored page.
    PopupHeroInfoParam page = popupHeroInfoParam_;
    if (isTestingSkin_) page.skinToShow = skinId_;
    switch (page.comp->source) {
        case Source::HeroesTab:
            return Messages::Send(MessageType::OnFinishTestHero, page);  // the list finds the hero's tile
        case Source::PopularHeroes:
            return UIManager::Instance().ShowDialog(UIDialogName::PopupEventComeback,
                                                    UIDirection::EVENT_COMEBACK_HERO);
        case Source::Merchant_skin:
            return OpenDialog<PopupHeroInfo>(page);
        default:
            return;
    }
}

}  // namespace talvenor
