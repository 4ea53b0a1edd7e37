#pragma once

namespace talvenor {

/// Lets the pools of battles and replays make a plain template for each projectile and effect that has none.
void FillEffectPool();

}  // namespace talvenor
