#pragma once

#include <string>
#include <vector>

union SDL_Event;

namespace talvenor {

/// What lets people write Vietnamese, Korean or Chinese: it composes a word of several keys. The word stands
/// in the field from its first key on, and each further one corrects it.
class InputMethod {
public:
    /// The events of a frame in the order in which the player typed: SDL tells what an input method says only
    /// after all keys, also the word that one of them has ended, such as Return.
    static std::vector<SDL_Event> InOrder(const std::vector<SDL_Event>& events);

    /// Feeds the text of an event; others are not for here.
    static void Take(const SDL_Event& event);

    /// Whoever leaves a field, or the window, keeps the word that he was composing: this one.
    static std::string Leave();
};

}  // namespace talvenor
