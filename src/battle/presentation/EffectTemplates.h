#pragma once

namespace talvenor {

/// Lets the pool "QEV" make a plain template for every projectile and effect that it is asked for.
void FillEffectPool();

}  // namespace talvenor
