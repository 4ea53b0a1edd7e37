#include "heroes/collection/PopupNewHero.h"

#include "assets/SpriteResource.h"
#include "assets/audio/SfxManager.h"
#include "battle/GameManager.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "heroes/collection/DialogLoadModelComponent.h"
#include "heroes/collection/HeroTierInfoComp.h"
#include "heroes/collection/PopupRateHero.h"
#include "heroes/collection/RaceBackground.h"
#include "heroes/collection/SwipeHero.h"
#include "heroes/collection/SynergyGains.h"
#include "heroes/collection/UIHeroSkillComp.h"
#include "heroes/share/PopupShareFB.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/CollectParticleController.h"

namespace talvenor {

DESCRIBE(PopupNewHero, Extends<UIDialog>(),
         MEMBERS(txtGreeting, txt_name, txtTitle, tierInfo, imgBackGround, img_race, img_class,
                 skillUltimate, skill1, modelHolder, swipeHero), Operation<&Self::OnExitClick>(),
         Operation<&Self::OnRaceClicked>(), Operation<&Self::OnClassClicked>(),
         Operation<&Self::OnRateHeroClicked>(), Operation<&Self::OnShareClicked>());

void PopupNewHero::Init() {
    modelHolder->OnModelLoaded.Add(Ref(this),
                                   [this](const Ref<SceneObject>& model, const ConfigHeroRecord& hero) {
                                       swipeHero->SetCurrentTarget(model, hero);
                                       WalkIn(model);
                                   });
}

void PopupNewHero::Shown() {
    timeSinceShowPopup_ = Clock::UnscaledTime();
    SfxManager::Play2D("SFX_Menu_IAP_Tap");
    if (useMockupData)
        param_ = PopupNewHeroParam{{GameConfigManager::configHero->GetConfigRecordById(kFirstHero)}};
    if (param_.configs.empty()) return LogError("There is no new hero to show"), CloseDialog();
    isShowingNewHero = true;
    // This page hides the places that rewards are flying to.
    for (const Ref<SceneObject>& root : Scenes::Roots())
        if (root->Get<CollectParticleController>()) Destroy(root);
    Setup();
}
void PopupNewHero::Hidden() {
    isShowingNewHero = false;
    PFDataManager::Instance().cachedGiftHeroes.clear();
    walk_.Stop();
}

void PopupNewHero::RunAfterAllShown(std::function<void()> goOn) {
    GameManager::instance->Run([goOn = std::move(goOn)]() -> Routine {
        do co_await NextFrame();
        while (isShowingNewHero);
        goOn();
    });
}

void PopupNewHero::Setup() {
    const ConfigHeroRecord& hero = *param_.configs[0];
    ShowRaceBackground(imgBackGround, hero.Race_());
    txtGreeting->Owner().SetActive(param_.areNew);
    txt_name->SetText(GameUtils::GetNameHero(hero));
    txtTitle->SetText(Translate("Story/UI_" + ToUpper(hero.name) + "_TITLE"));
    tierInfo->LoadTier(hero);
    img_race->SetPicture(SpriteResource::GetRaceSprite(hero.Race_()));
    img_class->SetPicture(SpriteResource::GetClassSprite(hero.Classes_()));
    skillUltimate->LoadUI(hero, 0);
    skill1->LoadUI(hero, 1);
    modelHolder->LoadModel(hero.id);
}

/// Lets the hero walk in and cheer. Only then can the player turn him or tap on him. Until then, the area
/// around him takes taps without any effect, or else they would reach the ground, which goes on.
void PopupNewHero::WalkIn(const Ref<SceneObject>& model) {
    constexpr float kFrom = -900, kWaits = 0.3f, kWalks = 0.8f;
    walk_.Stop();
    swipeHero->SetEnabled(false);
    const float middle = model->transform.LocalPosition().x;
    model->transform.SetLocalPosition(model->transform.LocalPosition() + Vector3(kFrom, 0, 0));
    const Ref<CharacterAnimatorController> animator = model->Get<CharacterAnimatorController>();
    walk_ = Tween::MoveLocallyTo(model, Axis::X, middle, kWalks)
                .Delayed(kWaits)
                .Eased(Ease::Linear)
                .Unscaled()
                .OnStart([animator] { animator->OnStartMove(1); })
                .OnComplete([this, animator] {
                    animator->OnEndMove();
                    animator->OnVictory();
                    swipeHero->SetEnabled(true);
                    swipeHero->StopCurrentAnimation();
                });
}

void PopupNewHero::OnRaceClicked() { ShowRaceGains(*param_.configs[0], img_race->Owner()); }
void PopupNewHero::OnClassClicked() { ShowClassGains(*param_.configs[0], img_class->Owner()); }
void PopupNewHero::OnRateHeroClicked() { OpenDialog<PopupRateHero>({param_.configs[0]}); }

void PopupNewHero::OnShareClicked() {
    if (!param_.configs.empty()) PopupShareFB::Share(*param_.configs[0]);
}

/// Lets the back key work only in the first stages.
void PopupNewHero::OnEscapePress() {
    constexpr int kLastStage = 104;
    if (Me().Statistic.Stage <= kLastStage) OnExitClick();
}

void PopupNewHero::OnExitClick() {
    constexpr float kAtLeastSeen = 1;  // seconds: the tap that took the reward may have been a double tap
    if (Clock::UnscaledTime() < timeSinceShowPopup_ + kAtLeastSeen) return;
    if (!param_.configs.empty()) param_.configs.RemoveAt(0);
    if (!param_.configs.empty()) return Setup();
    CloseDialog();
}

}  // namespace talvenor
