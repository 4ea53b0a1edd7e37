#include "engine/draw/TextLayout.h"

#include <unicode/ubidi.h>
#include <unicode/uchar.h>
#include <unicode/ustring.h>
#include <unicode/utf16.h>

#include <algorithm>

#include "engine/draw/Painter.h"
#include "engine/draw/RecentCache.h"
#include "engine/text/Breaks.h"
#include "engine/text/Parse.h"
#include "engine/text/Translate.h"

namespace talvenor {
namespace {

struct Look {
    bool bold = false;
    std::optional<Color> color;
    bool operator==(const Look&) const = default;
};

// The text without its mark-up, and the look of each of its units.
struct MarkedText {
    std::u16string text;
    std::vector<uint16_t> lookOf;
    std::vector<Look> looks;

    MarkedText(std::string_view marked, bool bold) : looks{{bold, {}}} {
        std::vector<std::optional<Color>> colors;
        int bolds = 0;
        size_t plainFrom = 0;
        auto take = [&](size_t tag, size_t length) {
            Append(marked.substr(plainFrom, tag - plainFrom));
            plainFrom = tag + length;
        };
        for (size_t at = marked.find('<'); at != marked.npos; at = marked.find('<', at + 1)) {
            size_t end = marked.find('>', at);
            if (end == marked.npos) break;
            std::string_view tag = marked.substr(at + 1, end - at - 1);
            if (tag == "b") {
                take(at, 3), ++bolds;
            } else if (tag == "/b") {
                take(at, 4), bolds = std::max(0, bolds - 1);
            } else if (tag == "/color") {
                take(at, 8);
                if (!colors.empty()) colors.pop_back();
            } else if (auto color = tag.starts_with("color=") ? ParseColor(tag.substr(6)) : std::nullopt) {
                take(at, tag.size() + 2);
                colors.push_back(color);
            } else {
                continue;
            }
            Look look{bold || bolds > 0, colors.empty() ? std::nullopt : colors.back()};
            if (look != looks.back() && looks.size() < 0xFFFF) looks.push_back(look);
        }
        take(marked.size(), 0);
    }

    void Append(std::string_view utf8) {
        auto length = static_cast<int32_t>(std::min<size_t>(utf8.size(), 1 << 20)), at = 0;
        int marks = 0;  // accents on the last letter
        while (at < length) {
            UChar32 character;
            U8_NEXT_OR_FFFD(utf8.data(), at, length, character);
            if (character == '\r' || character == 0) continue;
            // Leaves out the skin colours of emojis and the frames of numbers, which would appear as boxes
            // beside them.
            if (u_hasBinaryProperty(character, UCHAR_EMOJI_MODIFIER) ||
                u_charType(character) == U_ENCLOSING_MARK)
                continue;
            // No language stacks more accents; higher stacks would reach into the lines above.
            constexpr int kMaxMarks = 4;
            marks = u_charType(character) == U_NON_SPACING_MARK ? marks + 1 : 0;
            if (marks > kMaxMarks) continue;
            char16_t units[2];
            int32_t count = 0;
            U16_APPEND_UNSAFE(units, count, character);
            text.append(units, count);
        }
        lookOf.resize(text.size(), static_cast<uint16_t>(looks.size() - 1));
    }
};

std::string ToUtf8(std::u16string_view text) {
    std::string utf8(text.size() * 3, '\0');
    int32_t length = 0;
    UErrorCode error = U_ZERO_ERROR;
    u_strToUTF8(utf8.data(), static_cast<int32_t>(utf8.size()), &length, text.data(),
                static_cast<int32_t>(text.size()), &error);
    utf8.resize(U_SUCCESS(error) ? length : 0);
    return utf8;
}

class Builder {
public:
    Builder(std::string_view text, bool bold, float width, bool isTitle)
        : marked_(text, bold), limit_(width), titleFont_(isTitle ? Fonts::FindForTitle(marked_.text) : -1) {
        int32_t start = 0, length = static_cast<int32_t>(marked_.text.size());
        while (true) {
            auto end = static_cast<int32_t>(std::min<size_t>(marked_.text.find(u'\n', start), length));
            AddParagraph(start, end);
            if (end == length) break;
            start = end + 1;
        }
    }
    TextLayout Take() { return std::move(layout_); }

private:
    // A run that has no place yet: a piece of a word, or the space between two.
    struct Part {
        Fonts::Run run;
        UBiDiLevel level;
        float width;
        uint16_t look;
    };

    void AddParagraph(int32_t start, int32_t end) {
        std::u16string_view text = std::u16string_view(marked_.text).substr(start, end - start);
        FindDirections(text);
        start_ = start;
        // Measures the paragraph as a whole first: the sum of its words is a little wider, and a text has to
        // fit into its own measured width.
        if (AddParts(0, end - start, line_) <= limit_ || limit_ <= 0) return EndLine();
        line_.clear();
        // Japanese and Korean may break at any letter, but lines are easier to read if they end with a
        // phrase. The rules for Japanese phrases also serve Korean.
        static const Breaks anywhere = OpenBreaks(UBRK_LINE), phrases = OpenBreaks(UBRK_LINE, "ja@lw=phrase");
        const std::string_view language = Language::CurrentCode();
        const Breaks& lines = language == "ja" || language == "ko" ? phrases : anywhere;
        if (!lines) return EndLine();
        UErrorCode error = U_ZERO_ERROR;
        ubrk_setText(lines.get(), text.data(), static_cast<int32_t>(text.size()), &error);
        for (int32_t from = 0, to; (to = ubrk_next(lines.get())) != UBRK_DONE;) {
            // ICU breaks Thai words that it doesn't know, such as that for a clan. But no word begins with
            // silent letters, which have this mark.
            constexpr char16_t kSilent = u'\u0E4C';
            if (text.substr(to, 3).find(kSilent) != text.npos) continue;
            AddWord(from, to);
            from = to;
        }
        EndLine();
    }

    /// Treats Arabic letters like other right-to-left ones, or else they would turn a stage "22-8" behind
    /// them into "8-22". Treats signs like "%", or else "+3%" would become "3%+".
    static UCharDirection DirectionOf(const void*, UChar32 character) {
        const UCharDirection direction = u_charDirection(character);
        return direction == U_RIGHT_TO_LEFT_ARABIC        ? U_RIGHT_TO_LEFT
               : direction == U_EUROPEAN_NUMBER_SEPARATOR ? U_EUROPEAN_NUMBER_TERMINATOR
                                                          : U_BIDI_CLASS_DEFAULT;
    }

    void FindDirections(std::u16string_view text) {
        levels_.assign(text.size(), 0);
        if (std::all_of(text.begin(), text.end(), [](char16_t unit) { return unit < 0x590; })) return;
        static UBiDi* const directions = ubidi_open();
        UErrorCode error = U_ZERO_ERROR;
        ubidi_setClassCallback(directions, &DirectionOf, nullptr, nullptr, nullptr, &error);
        const UBiDiLevel main = Language::IsRightToLeft() ? 1 : UBIDI_DEFAULT_LTR;
        ubidi_setPara(directions, text.data(), static_cast<int32_t>(text.size()), main, nullptr, &error);
        const UBiDiLevel* levels = ubidi_getLevels(directions, &error);
        layout_.fromRight |= ubidi_getParaLevel(directions) % 2 == 1;
        if (U_SUCCESS(error)) std::copy_n(levels, text.size(), levels_.begin());
    }

    char16_t At(int32_t unit) const { return marked_.text[start_ + unit]; }

    // Adds text that may not be broken, and the blanks after it. These may hang over the end of the line.
    void AddWord(int32_t from, int32_t to) {
        int32_t end = to;
        while (end > from && u_isUWhiteSpace(At(end - 1))) --end;
        std::vector<Part> word;
        float width = AddParts(from, end, word);
        if (lineWidth_ + width > limit_ && lineWidth_ > 0) EndLine();
        if (width > limit_) {
            layout_.cutsWords = true;
            AddCharacters(from, end);
        } else {
            std::move(word.begin(), word.end(), std::back_inserter(line_));
            lineWidth_ += width;
        }
        lineWidth_ += AddParts(end, to, line_);
    }

    // Breaks a word that is longer than a line. The word can break after any character.
    void AddCharacters(int32_t from, int32_t to) {
        static const Breaks characters = OpenBreaks(UBRK_CHARACTER);
        if (!characters) return;
        UErrorCode error = U_ZERO_ERROR;
        ubrk_setText(characters.get(), &marked_.text[start_ + from], to - from, &error);
        int32_t begin = 0, end = 0;  // what fits on this line so far
        for (int32_t next; (next = ubrk_next(characters.get())) != UBRK_DONE; end = next) {
            std::vector<Part> parts;
            if (end > begin && AddParts(from + begin, from + next, parts) > limit_) {
                AddParts(from + begin, from + end, line_);
                EndLine();
                begin = end;
            }
        }
        lineWidth_ += AddParts(from + begin, to, line_);
    }

    // Cuts text into parts where font, direction or look change. Returns their total width.
    float AddParts(int32_t from, int32_t to, std::vector<Part>& parts) {
        float width = 0;
        for (int32_t begin = from, at = from; begin < to; begin = at) {
            uint16_t look = marked_.lookOf[start_ + begin];
            UBiDiLevel level = levels_[begin];
            int font = -1;
            while (at < to && levels_[at] == level && marked_.lookOf[start_ + at] == look) {
                int32_t next = at;
                UChar32 character;
                U16_NEXT(marked_.text, (next += start_), start_ + to, character);
                next -= start_;
                bool joins =
                    font >= 0 && (u_getCombiningClass(character) || u_isUWhiteSpace(character) ||
                                  u_hasBinaryProperty(character, UCHAR_DEFAULT_IGNORABLE_CODE_POINT));
                int wanted = titleFont_ >= 0 ? titleFont_
                             : joins         ? font
                                             : Fonts::Find(character, marked_.looks[look].bold, font);
                if (font >= 0 && wanted != font) break;
                font = wanted;
                at = next;
            }
            if (font < 0) continue;
            Part part{{font, (level & 1) != 0, ToUtf8({&marked_.text[start_ + begin], size_t(at - begin)})},
                      level,
                      0,
                      look};
            part.width = Fonts::WidthOf(part.run);
            width += part.width;
            parts.push_back(std::move(part));
        }
        return width;
    }

    void EndLine() {
        // Blanks at the end of a line take no room.
        while (!line_.empty() && line_.back().run.text.find_first_not_of(" \t") == std::string::npos)
            line_.pop_back();
        std::vector<UBiDiLevel> levels;
        for (const Part& part : line_) levels.push_back(part.level);
        std::vector<int32_t> order(line_.size());
        ubidi_reorderVisual(levels.data(), static_cast<int32_t>(levels.size()), order.data());
        float x = 0;
        for (int32_t index : order) {
            Part& part = line_[index];
            layout_.pieces.push_back({std::move(part.run), static_cast<int>(layout_.lineWidths.size()), x,
                                      marked_.looks[part.look].color});
            x += part.width;
        }
        layout_.lineWidths.push_back(x);
        layout_.width = std::max(layout_.width, x);
        line_.clear();
        lineWidth_ = 0;
    }

    MarkedText marked_;
    float limit_;
    int titleFont_;  // -1: the font is chosen for each character
    TextLayout layout_;
    int32_t start_ = 0;               // of the paragraph
    std::vector<UBiDiLevel> levels_;  // of its units
    std::vector<Part> line_;
    float lineWidth_ = 0;
};

struct Key {
    std::string text;
    bool bold, isTitle;
    float width;
    bool operator==(const Key&) const = default;
};
struct KeyHash {
    size_t operator()(const Key& key) const {
        return std::hash<std::string>()(key.text) ^ std::hash<float>()(key.width) * 3 ^
               (key.bold + 2 * key.isTitle);
    }
};

}  // namespace

const TextLayout& TextLayout::Of(std::string_view text, bool bold, float width, bool isTitle) {
    static RecentCache<Key, TextLayout, KeyHash> layouts(2000);
    return layouts.Get({std::string(text), bold, isTitle, width}, [&] {
        TextLayout layout = Builder(text, bold, width, isTitle).Take();
        // A word that stands alone on the last line gets company from the lines above.
        constexpr float kShort = 0.4f;
        while (width > 0 && layout.lineWidths.back() < kShort * layout.width) {
            TextLayout narrower = Builder(text, bold, layout.width * 0.99f, isTitle).Take();
            if (narrower.lineWidths.size() > layout.lineWidths.size() || narrower.cutsWords) break;
            layout = std::move(narrower);
        }
        return layout;
    });
}

}  // namespace talvenor
