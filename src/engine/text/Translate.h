#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/text/Format.h"

namespace talvenor {

/// The text of a term in the player's language; a term that nobody has translated comes back as it is.
std::string Translate(std::string_view term);
/// The same, with its "{0}" filled.
template <class Arg, class... Args>
std::string Translate(std::string_view term, const Arg& first, const Args&... rest) {
    return Format(Translate(term), first, rest...);
}

/// A language of which there are texts: content/Texts/<Name>.tsv has a line for each term.
class Language {
public:
    static std::string_view Current();      // "Chinese Simplified"
    static std::string_view CurrentCode();  // "zh-CN"
    /// Stays chosen at the next start. Answers false, and changes nothing, when there are no texts for it.
    static bool Choose(std::string_view name);
    static std::vector<std::string_view> All();
    /// As Arabic does: screens are mirrored then.
    static bool RunsFromRight();
    /// Another one is spoken from now on. Carries its code: the texts are still being read.
    static Event<void(std::string_view code)>& OnChanged();
};

}  // namespace talvenor
