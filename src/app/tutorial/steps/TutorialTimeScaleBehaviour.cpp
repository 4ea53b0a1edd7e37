#include "app/tutorial/TutorialBaseBehaviour.h"
#include "app/tutorial/TutorialManager.h"
#include "engine/describe/Describe.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"

namespace talvenor {

/// Slows the game down, stops it or lets it go on.
class TutorialTimeScaleBehaviour : public TutorialBaseBehaviour {
public:
    float time = 1;
    float fadeDuration = 0;

    void OnInit() override {
        const auto set = [](float scale) { TutorialManager::Instance()->SetTimeScale(scale); };
        if (fadeDuration <= 0) {
            set(time);
            return Complete();
        }
        // In real time: scaled time would never get away from 0.
        Tween::To<float>(
            this, [] { return Clock::TimeScale(); }, set, time, fadeDuration)
            .Unscaled()
            .OnComplete([this] { Complete(); });
    }
};

DESCRIBE(TutorialTimeScaleBehaviour, Extends<TutorialBaseBehaviour>(), MEMBERS(time, fadeDuration));

}  // namespace talvenor
