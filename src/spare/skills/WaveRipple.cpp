#include "spare/skills/WaveRipple.h"

#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacter.h"
#include "foundation/Timer.h"

namespace talvenor {

void WaveRipple::OnCreated() {
    test.Owner = owner;
    test.LaunchWave(AllTargets);
}

void WaveRipple::OnEnabled() { Timer::Follow<&WaveRipple::DoUpdate>(this); }

void WaveRipple::OnDisabled() { Timer::Leave<&WaveRipple::DoUpdate>(this); }

void WaveRipple::DoUpdate(float deltaTime) { test.DoUpdate(deltaTime); }

DESCRIBE(WaveRipple, MEMBERS(test));

}  // namespace talvenor
