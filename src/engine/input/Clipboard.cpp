#include "engine/input/Clipboard.h"

#include <SDL_clipboard.h>
#include <SDL_error.h>
#include <SDL_stdinc.h>

#include "engine/core/Log.h"

namespace talvenor {

std::string Clipboard::Get() {
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

void Clipboard::Set(const std::string& text) {
    if (SDL_SetClipboardText(text.c_str()) != 0) LogWarning("Nothing can be copied: {}", SDL_GetError());
}

}  // namespace talvenor
