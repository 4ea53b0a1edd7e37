#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/text/Format.h"

namespace talvenor {

/// Returns the text of a text key in the player's language, or in English if the translation is missing or
/// outdated. Returns the key itself if it has no text.
std::string Translate(std::string_view term);
/// Does the same, and replaces "{0}" and so on by the arguments.
template <class Arg, class... Args>
std::string Translate(std::string_view term, const Arg& first, const Args&... rest) {
    return Format(Translate(term), first, rest...);
}

/// Writes a number with its unit as the player's language does: "2.5" and "%" become "2.5%", or "2,5 %" in
/// German.
std::string WithUnit(std::string_view number, std::string_view unit);

/// The language of the game's texts. Each language has a file Texts/<Name>.tsv.
class Language {
public:
    static std::string_view Current();      // such as "Chinese Simplified"
    static std::string_view CurrentCode();  // such as "zh-CN"
    /// Changes the language, also for later starts. Returns false, and changes nothing, if it has no texts.
    static bool Choose(std::string_view name);
    static std::vector<std::string_view> All();
    /// Returns true for languages such as Arabic, for which screens are mirrored.
    static bool IsRightToLeft();
    /// Raised when the texts of a language are loaded, with its code. Handlers can't use Translate, because
    /// the texts are still being read.
    static Event<void(std::string_view code)>& OnChanged();
};

}  // namespace talvenor
