#pragma once

#include <functional>

namespace talvenor {

/// Calls `work` on this thread and on others at the same time, and returns when all calls have ended. Each
/// call has to go on until nothing is left to draw, because the other threads may come too late to help. Only
/// for the main thread.
void ShareDrawing(const std::function<void()>& work) noexcept;

}  // namespace talvenor
