#pragma once

namespace talvenor {

/// Lets the pools of battles and replays make a plain template for every projectile and effect that they are
/// asked for.
void FillEffectPool();

}  // namespace talvenor
