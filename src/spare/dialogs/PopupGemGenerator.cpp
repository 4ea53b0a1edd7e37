/*
 * Shows a gem count that grows by the second and hands it out on a tap. Shown has Setup choose how
 * long the generator has been running, and then a timer calls UpdateTime. Both end in Render,
 * which derives the two texts and accumulatedGem from timeSinceLastClaim, so a tap gives what
 * Render last worked out.
 */
#include "spare/dialogs/PopupGemGenerator.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/math/Random.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Label.h"
#include "items/Claim.h"
#include "model/items/GiftPack.h"
#include "platform/RewardedAds.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(PopupGemGenerator, Extends<UIDialog>(), MEMBERS(txtTimeUntilFull, txtGem, timeLenghtToFull),
         Operation<&Self::OnClickedWatchAd>().Button().Caption("UI_WATCH_VIDEO"));

void PopupGemGenerator::Shown() {
    Setup();
    if (useMockupData) Every(1, Visit(), [this] { UpdateTime(); });
}

void PopupGemGenerator::Setup() {
    static Random looks(5);
    // Without sample data Render doesn't run, so accumulatedGem stays 0 and a tap gives nothing.
    if (!useMockupData) return;
    timeSinceLastClaim = looks.Int(1, timeLenghtToFull);
    Render();
}

void PopupGemGenerator::UpdateTime() {
    ++timeSinceLastClaim;
    Render();
}

void PopupGemGenerator::Render() {
    constexpr float kMax = 20;
    const int left = timeLenghtToFull - timeSinceLastClaim;
    // The casts prevent an integer division, which would give 0 until the end. After 5400 of 21600
    // seconds this is 0.25 * 20 = 5 gems. The seconds go on counting past the end, so std::min
    // holds the result at 20.
    accumulatedGem =
        std::min(kMax, static_cast<float>(timeSinceLastClaim) / static_cast<float>(timeLenghtToFull) * kMax);
    txtGem->SetText(std::to_string(static_cast<int>(accumulatedGem)));
    txtTimeUntilFull->SetText(left < 1
                                  ? ""
                                  : Translate("UI_NAMED", Translate("UI_TIME_UNTIL_GENERATOR_FULL"),
                                              GameUtils::GetStringTimeByTotalSeconds_Chinese(left, true)));
}

void PopupGemGenerator::OnClickedWatchAd() {
    if (accumulatedGem < 1) return;
    RewardedAds::Instance()->Show();
    const auto gems = std::make_shared<GiftPack>();
    gems->IncGem(static_cast<int>(accumulatedGem));
    Claim::ShowReward({.rewards = gems, .callbacks = [self = Ref(this)] {
                           if (!self) return;
                           self->timeSinceLastClaim = 0;
                           self->Setup();
                       }});
}

}  // namespace talvenor
