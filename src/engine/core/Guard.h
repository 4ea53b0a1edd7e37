#pragma once

#include <memory>
#include <string_view>

namespace talvenor {

class Object;

/// Logs the exception that is being handled: once for each place and text, with a count when it repeats.
void ReportFailure(std::string_view where) noexcept;

/// Takes over an object whose life has ended. Its memory goes at the end of the frame, when nothing of the
/// game is running any more: a hit may end the battle and destroy the very skill that is running.
void Bury(std::unique_ptr<Object> object);
/// Called by the loop, with no code of the game on the stack.
void FreeTheDead() noexcept;

/// Calls code of the game. An exception is logged with the name of the place and does not reach the caller.
/// Returns true if there was none.
template <class Where, class F>
bool Guarded(const Where& where, F&& call) noexcept {
    try {
        call();
        return true;
    } catch (...) {
        ReportFailure(where);
        return false;
    }
}

}  // namespace talvenor
