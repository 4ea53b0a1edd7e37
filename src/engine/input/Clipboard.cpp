#include "engine/input/Clipboard.h"

#include <SDL_clipboard.h>
#include <SDL_error.h>

#include "engine/core/Log.h"

namespace talvenor {

void Clipboard::Set(const std::string& text) {
    if (SDL_SetClipboardText(text.c_str()) != 0) LogWarning("Nothing can be copied: {}", SDL_GetError());
}

}  // namespace talvenor
