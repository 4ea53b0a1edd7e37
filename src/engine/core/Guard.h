#pragma once

#include <memory>
#include <string_view>

namespace talvenor {

class Object;

/// Logs the exception that is being handled: once for each place and text, with a count when it repeats.
void ReportFailure(std::string_view where) noexcept;

/// Takes over an object whose life has ended. Its memory goes when the outermost call from the engine has
/// returned: a hit may end the battle and destroy the very skill that is running.
void Bury(std::unique_ptr<Object> object);

/// One call from the engine into the game. The outermost one buries the dead when it ends.
class EngineCall {
public:
    EngineCall() { ++depth; }
    ~EngineCall() {
        if (--depth == 0) FreeTheDead();
    }
    EngineCall(const EngineCall&) = delete;
    EngineCall& operator=(const EngineCall&) = delete;

private:
    static void FreeTheDead() noexcept;
    static inline int depth = 0;
};

/// Calls the game: a failure is logged with the name of the place and does not stop the caller.
/// Answers whether the call came to its end.
template <class F>
bool Guarded(std::string_view where, F&& call) noexcept {
    EngineCall inside;
    try {
        call();
        return true;
    } catch (...) {
        ReportFailure(where);
        return false;
    }
}

}  // namespace talvenor
