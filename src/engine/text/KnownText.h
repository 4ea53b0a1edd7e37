#pragma once

#include <algorithm>
#include <string_view>

namespace talvenor {

/// A text from a list. Code with any other text doesn't compile, so nobody can misspell one:
///
///     inline constexpr std::string_view kColours[] = {"red", "green"};
///     void Paint(KnownText<kColours> colour);
///     Paint("gren");  // an error
template <const auto& kAll>
struct KnownText {
    std::string_view text;

    consteval KnownText(const char* text) : text(text) {
        if (std::ranges::find(kAll, this->text) == std::end(kAll)) ThisTextIsNotInTheList();
    }
    /// Takes a text that is only known when the program runs, such as one from a table.
    static constexpr KnownText Of(std::string_view text) { return KnownText(text, 0); }

    constexpr operator std::string_view() const { return text; }
    friend constexpr bool operator==(KnownText a, KnownText b) { return a.text == b.text; }

private:
    constexpr KnownText(std::string_view text, int) : text(text) {}
    static void ThisTextIsNotInTheList() {}  // isn't constexpr, so the compiler names it in its error
};

}  // namespace talvenor
