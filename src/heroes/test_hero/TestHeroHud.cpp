/*
 * Shows the controls over a test battle and turns taps into skill requests, pauses and restarts.
 * Show fills the screen for one hero; from then on OnFrame greys the skill icons and moves the
 * description panel, until Hide switches the content off. The tested unit is looked up anew at
 * each use, because it is replaced when the hero comes back. Leaving and restarting go through
 * TestHeroManager, which calls Hide and, for a restart, Show again.
 */
#include "heroes/test_hero/TestHeroHud.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "battle/GameManager.h"
#include "battle/hud/MainGameUI.h"
#include "battle/presentation/GameCameraPosition.h"
#include "battle/presentation/UISkillInfoComp.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "engine/Window.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Toggle.h"
#include "foundation/GameSpeed.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/UIHeroSkillComp.h"
#include "heroes/test_hero/TestHeroManager.h"
#include "heroes/test_hero/TestHeroUnits.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(TestHeroHud, MEMBERS(content, skill1, skill2, signatureIcon),
         Member<&Self::signatureToggle, &Self::OnSignatureToggleChanged>(),
         MEMBERS(skillInfoPanel, skillInfoComp, hideSkillInfo, btnX2_fx, pausePanel),
         Operation<&Self::OnUltimateSkillClicked>(), Operation<&Self::OnPassiveSkillClicked>(),
         Operation<&Self::OnSignatureIconClicked>(), Operation<&Self::OnClickedSpeedX2>(),
         Operation<&Self::OnTestHeroPause>(), Operation<&Self::OnTestHeroResume>(),
         Operation<&Self::OnClickedExit>());

void TestHeroHud::OnCreated() {
    Messages::Listen<&TestHeroHud::OnRespawn>(MessageType::OnTestHeroRespawn, this);
    Window::OnFocusChanged().Add<&TestHeroHud::OnFocusChanged>(this);
    if (const auto camera = GameCameraPosition::Current())
        camera->panels.emplace_back(skillInfoPanel->Get<Box>());
}

void TestHeroHud::Show(int heroId) {
    heroId_ = heroId;
    lockedUntil_ = 0;
    const bool hasSignature = TestHeroManager::HasSignature(heroId);
    if (hasSignature)
        signatureIcon->SetPicture(SpriteResource::GetSignatureItemSprite(
            GameConfigManager::ConfigSignatureItem->GetConfigByid(heroId)));
    else
        signatureIcon->SetPicture("Icons/lock");
    signatureToggle->Owner().SetActive(hasSignature);
    // Shows the stored choice. Should the toggle report this as a change, TestSignature finds the
    // same value and returns, so no restart follows.
    signatureToggle->ShowOn(TestHeroManager::IsTestingSignature());
    btnX2_fx->SetActive(GameManager::instance->usingSpeedX2);
    const ConfigHeroRecord& hero = *GameConfigManager::configHero->GetConfigRecordById(heroId);
    skill1->LoadUI(hero, 0);
    skill2->LoadUI(hero, 1);
    // Has to follow LoadUI, because ShowSkill reads the picture, rarity and level from the skill's
    // tile.
    ShowSkill(0);
    hideSkillInfo->ShowOn(false);
    content->SetActive(true);
    // Being inactive tells SlidePanel to start the panel from below once the fight begins.
    skillInfoPanel->SetActive(false);
}

void TestHeroHud::Hide() {
    // Ends the pause first, so that the game doesn't stay paused behind a hidden screen.
    SetPaused(false);
    content->SetActive(false);
}

// --- Skills

SkillController* TestHeroHud::Skills() {
    const Ref<BaseCharacter> hero = TestHeroUnits::TestedHero();
    return hero && hero->IsAlive() ? hero->SkillController_().Get() : nullptr;
}

bool TestHeroHud::IsUsingSkill() {
    const SkillController* skills = Skills();
    // Another skill that is being executed doesn't count by itself; the ultimate does. Without a
    // living hero the result is false, and the tap ends later for want of an ultimate.
    return skills && (skills->IsNotEmpty() ||
                      (skills->IsExecute() && skills->CurrentSkill == skills->FindUltimateSkill()));
}
bool TestHeroHud::IsLockingSkill() const { return Clock::UnscaledTime() < lockedUntil_; }

void TestHeroHud::OnUltimateSkillClicked() {
    constexpr float lockSkillDuration = 1;
    // Comes before the checks, so that a refused tap still shows the description.
    ShowSkill(0);
    if (IsLockingSkill()) return ShowFloatingText("UI_TH_WAIT_BEFORE_CAST_SKILL");
    if (IsUsingSkill()) return ShowFloatingText("UI_TH_WAIT_SKILL_FINISH");
    const SkillController* skills = GameManager::instance->IsBattlePhase() ? Skills() : nullptr;
    const auto ultimate = skills ? skills->FindUltimateSkill() : nullptr;
    if (!ultimate) return;
    // Set only if there is an ultimate to request, so a tap before the fight locks nothing. A tap
    // at 10.0 s locks until 11.0: one at 10.4 is refused, one at 11.0 passes.
    lockedUntil_ = Clock::UnscaledTime() + lockSkillDuration;
    ultimate->RequestUseSkill();
}
/// Lets the tested hero's new unit use its ultimate at once.
void TestHeroHud::OnRespawn(Ref<BaseCharacter> unit) {
    // The new unit is stored in its place before this message is sent, so TestedHero already
    // returns it. Allies and enemies that come back leave the lock alone.
    if (unit == TestHeroUnits::TestedHero()) lockedUntil_ = 0;
}
void TestHeroHud::OnPassiveSkillClicked() { ShowSkill(1); }

void TestHeroHud::ShowSkill(int index) {
    const UIHeroSkillComp& skill = index == 0 ? *skill1 : *skill2;
    const auto& picture = skill.img_skill->GetPicture();
    // Without a picture there is no name to look up, and the panel keeps what it showed before.
    if (picture) skillInfoComp->LoadSkillData(picture->Name(), index, skill.rarity, skill.CurrentLevel);
}

void TestHeroHud::OnSignatureIconClicked() {
    skillInfoComp->LoadSignatureData(heroId_, !TestHeroManager::HasSignature(heroId_));
}
void TestHeroHud::OnSignatureToggleChanged() {
    // Restarts the battle if the choice has changed, which runs Hide and Show on this object
    // before the call returns.
    TestHeroManager::instance->TestSignature(signatureToggle->IsOn());
}

// --- Animations and updates

void TestHeroHud::OnFrame() {
    if (!content->IsActive()) return;
    const bool isGrey = IsLockingSkill() || IsUsingSkill();
    // Touches the materials only when the state changes, not at each frame. Both icons turn grey,
    // although only the ultimate is locked.
    if (std::exchange(isGrey_, isGrey) != isGrey)
        for (const Ref<UIHeroSkillComp>& skill : {skill1, skill2})
            skill->img_skill->SetMaterial(isGrey ? SpriteResource::UIGrayScale : nullptr);
    SlidePanel();
}

/// Slides the panel in when the fight begins, as far as the text of the skill needs.
void TestHeroHud::SlidePanel() {
    constexpr float panelAnimationDuration = 0.25f, skillNameHeight = 108, kAbove = 24;
    if (!GameManager::instance->IsBattlePhase()) return;
    Box& panel = *skillInfoPanel->Get<Box>();
    const float text = skillInfoComp->Owner().Get<Box>()->Height() - skillNameHeight;
    // Lowering the panel by the height of the text leaves the skill's name in view. With a
    // component 300 high, the goal is -(300 - 108) = -192, against 24 when the text is shown.
    const float goal = hideSkillInfo->IsOn() ? -text : kAbove;
    Vector2 place = panel.AnchoredPosition();
    if (!skillInfoPanel->IsActive()) {
        skillInfoPanel->SetActive(true);
        // The height is needed on the next line, so the layout can't wait.
        Layout::Now(panel);
        place.y = -panel.Height();
    }
    // A panel 300 high moves 1200 units a second, or 20 in a frame of 1/60 s. The clamp below
    // shortens the last step, so it stops exactly at the goal. Unscaled time keeps the pace the
    // same at double speed.
    const float step = panel.Height() / panelAnimationDuration * Clock::UnscaledFrameTime();
    place.y += std::clamp(goal - place.y, -step, step);
    panel.SetAnchoredPosition(place);
}

// --- The course of the battle

void TestHeroHud::OnClickedSpeedX2() {
    MainGameUI::instance->OnClickedSpeedX2();
    // Reads the flag back instead of flipping the light, so the two can't drift apart.
    btnX2_fx->SetActive(GameManager::instance->usingSpeedX2);
}

void TestHeroHud::SetPaused(bool isPaused) {
    GameSpeed::Instance().SetPaused(isPaused);
    pausePanel->SetActive(isPaused);
}
void TestHeroHud::OnTestHeroPause() { SetPaused(true); }
void TestHeroHud::OnTestHeroResume() { SetPaused(false); }
void TestHeroHud::OnFocusChanged(bool hasFocus) {
    // Regaining the focus doesn't resume: the player has to do that. The check of content keeps
    // other screens from being paused here.
    if (!hasFocus && content->IsActive()) SetPaused(true);
}
void TestHeroHud::OnClickedExit() { TestHeroManager::instance->OnClickedExit(false); }

}  // namespace talvenor
