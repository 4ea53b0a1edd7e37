#include "engine/input/InputMethod.h"

#include <SDL_events.h>

#include <optional>
#include <utility>

#include "engine/input/Input.h"

namespace talvenor {
namespace {

std::string composed;  // the word so far
std::string wordAtLeave;  // the word when the player left; some methods send it again

/// Returns true for keys that control a field, such as Return or the arrows. Other keys write text, or do
/// nothing there.
bool IsControlKey(const SDL_Keysym& key) {
    return key.mod & KMOD_CTRL || key.sym < SDLK_SPACE || key.sym == SDLK_DELETE ||
           key.sym == SDLK_KP_ENTER ||
           (key.scancode >= SDL_SCANCODE_INSERT && key.scancode <= SDL_SCANCODE_UP);
}

void Compose(const char* word) {
    composed = word;
    if (!composed.empty()) wordAtLeave.clear();
    Input::FeedText(composed, false);
}

}  // namespace

std::vector<SDL_Event> InputMethod::InOrder(const std::vector<SDL_Event>& events) {
    std::vector<SDL_Event> ordered;
    bool isComposing = !composed.empty();
    std::optional<ptrdiff_t> key;  // where the first key of the frame is
    bool writes = false;           // the last key writes text, which is still to come
    for (const SDL_Event& event : events) {
        if (event.type == SDL_KEYDOWN) {
            key = key.value_or(std::ssize(ordered));
            wordAtLeave.clear();  // text after a key is new, even if it reads the same
            writes = !IsControlKey(event.key.keysym);
        }
        isComposing |=
            event.type == SDL_TEXTEDITING_EXT || (event.type == SDL_TEXTEDITING && *event.edit.text);
        // Some input methods don't compose words, but delete letters by sending Backspace. This key has to
        // stay before the new text.
        const bool isWord = event.type == SDL_TEXTINPUT && !std::exchange(writes, false);
        if (isWord && isComposing && key)
            ordered.insert(ordered.begin() + (*key)++, event);
        else
            ordered.push_back(event);
    }
    return ordered;
}

void InputMethod::Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_TEXTINPUT:
            composed.clear();
            if (std::exchange(wordAtLeave, "") != event.text.text) Input::FeedText(event.text.text);
            break;
        case SDL_TEXTEDITING:
            Compose(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:  // a long word
            Compose(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
        default:
            break;
    }
}

std::string InputMethod::Leave() { return wordAtLeave = std::exchange(composed, ""); }

}  // namespace talvenor
