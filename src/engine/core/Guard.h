#pragma once

#include <memory>
#include <string_view>

namespace talvenor {

class Object;

/// Logs the exception that is being handled. If it repeats, only some of the repetitions are logged, with
/// their count.
void ReportFailure(std::string_view where) noexcept;

/// Takes over an object that has to be destroyed, and frees its memory at the end of the frame. Until then
/// its code may still be running: a hit can end the battle, and so destroy the skill that dealt it.
void DeleteLater(std::unique_ptr<Object> object);
/// Frees the objects that were passed to DeleteLater. Call it only while no code of the game is running.
void DeletePending() noexcept;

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
