#pragma once

#include <string>
#include <vector>

union SDL_Event;

namespace talvenor {

/// Handles input methods, with which people write Vietnamese, Korean or Chinese: several keys compose a word.
/// The field shows it from the first key on, and each further key corrects it.
class InputMethod {
public:
    /// Returns the events of a frame in the order in which the player typed. SDL reports text of an input
    /// method only after all keys, even a word that was ended by one of them, such as Return.
    static std::vector<SDL_Event> InOrder(const std::vector<SDL_Event>& events);

    /// Handles the events that bring text, and ignores all others.
    static void Take(const SDL_Event& event);

    /// Ends composing, because the player leaves the field or the window. Returns the word so far, which
    /// stays in the field.
    static std::string Leave();
};

}  // namespace talvenor
