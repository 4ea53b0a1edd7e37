#include "engine/text/Translate.h"

#include <algorithm>
#include <cstdlib>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/io/Content.h"
#include "engine/io/Files.h"
#include "engine/io/Preferences.h"
#include "engine/text/Strings.h"

namespace talvenor {
namespace {

struct Known {
    std::string_view name, code;
    char decimalPoint = '.';
};
constexpr Known kLanguages[] = {
    {"English", "en"},
    {"Vietnamese", "vi", ','},
    {"German", "de", ','},
    {"Italian", "it", ','},
    {"French", "fr", ','},
    {"Chinese Simplified", "zh-CN"},
    {"Chinese Traditional", "zh-TW"},
    {"Portuguese (Portugal)", "pt-PT", ','},
    {"Portuguese (Brazil)", "pt-BR", ','},
    {"Spanish", "es", ','},
    {"Spanish (Mexico)", "es-MX"},
    {"Thai", "th"},
    {"Indonesian", "id", ','},
    {"Korean", "ko"},
    {"Arabic", "ar"},
    {"Japanese", "ja"},
    {"Russian", "ru", ','},
    {"Turkish", "tr", ','},
};
constexpr std::string_view kPreference = "Language";

/// Returns the device's language if the game has it, or else English. For "pt_BR.UTF-8" it prefers Brazilian
/// Portuguese to other Portuguese.
std::string_view LanguageOfTheSystem() {
    const char* told = nullptr;
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (told = std::getenv(name); told && *told) break;
    std::string code = told ? told : "";
    std::ranges::replace(code, '_', '-');
    if (code.starts_with("zh-HK")) code = "zh-TW";
    for (const size_t length : {size_t{5}, size_t{2}})
        for (const Known& known : kLanguages)
            if (code.size() >= length && known.code.substr(0, length) == code.substr(0, length))
                return known.name;
    return kLanguages[0].name;
}

/// A line of a file: the text key and its text. English lines end with the numbers that the text tells in all
/// languages, if any, and other lines with the English text that they were made from.
struct Line {
    std::string_view term, text, rest;
};

struct Entry {
    std::string_view text, numbers;
};

struct Texts {
    const Known* language = &kLanguages[0];
    std::string english, own;
    std::unordered_map<std::string_view, Entry> byTerm;

    Texts() {
        const std::string chosen = Preferences::GetText(kPreference);
        if (!Load(chosen.empty() ? LanguageOfTheSystem() : chosen)) Load(kLanguages[0].name);
    }

    static std::string FileOf(const Known& known) { return "Texts/" + std::string(known.name) + ".tsv"; }

    /// Joins the files of a language from all content folders. If a key has several texts, the last one
    /// counts.
    static std::string AllOf(const Known& known) {
        std::string all;
        std::vector<std::string> folders = Content::Folders();
        std::ranges::reverse(folders);
        for (const std::string& folder : folders)
            if (auto text = Files::Read(folder + FileOf(known))) all += *text + '\n';
        return all;
    }

    bool Load(std::string_view name) {
        for (const Known& known : kLanguages) {
            if (known.name != name) continue;
            std::string texts = AllOf(known);
            if (texts.empty()) return false;
            language = &known;
            own = std::move(texts);
            english = AllOf(kLanguages[0]);
            Language::OnChanged()(known.code);
            byTerm.clear();
            ReadLines(english, [this](const Line& line) { byTerm[line.term] = {line.text, line.rest}; });
            // A text stays English if it has no translation, or only one of an older English text.
            if (language != &kLanguages[0])
                ReadLines(own, [this](const Line& line) {
                    std::string_view& text = byTerm[line.term].text;
                    if (line.rest.empty() || line.rest == text) text = line.text;
                });
            return true;
        }
        return false;
    }

    template <class Take>
    static void ReadLines(std::string_view rest, Take take) {
        while (!rest.empty()) {
            std::string_view line = rest.substr(0, rest.find('\n'));
            rest.remove_prefix(std::min(line.size() + 1, rest.size()));
            if (line.ends_with('\r')) line.remove_suffix(1);
            const size_t tab = line.find('\t');
            if (tab == line.npos) continue;
            const std::string_view text = line.substr(tab + 1);
            const size_t end = std::min(text.find('\t'), text.size());
            take(Line{line.substr(0, tab), text.substr(0, end), text.substr(std::min(end + 1, text.size()))});
        }
    }
};

Texts& Current() {
    static Texts texts;
    return texts;
}
const bool isListening =
    (Content::OnChanged().Add([](const std::string&) { Current().Load(Current().language->name); }), true);

/// Translates numbers with their units: "{UI_TIME_S:1.5}, 2" becomes "1.5s, 2", or "1,5 s, 2" in German.
std::string WithUnits(std::string_view numbers) {
    if (const size_t comma = numbers.rfind(", "); comma != numbers.npos)
        return Translate("UI_LISTED", WithUnits(numbers.substr(0, comma)),
                         WithUnits(numbers.substr(comma + 2)));
    std::string number(numbers), all;
    std::ranges::replace(number, '.', Current().language->decimalPoint);
    for (const std::string_view piece : Split(number, '{')) {
        const size_t end = piece.find('}');
        const auto unit = Split(piece.substr(0, end), ':');
        all += end == piece.npos ? std::string(piece)
                                 : Translate(unit[0], unit.back()).append(piece.substr(end + 1));
    }
    return all;
}

}  // namespace

std::string Translate(std::string_view term) {
    const auto& texts = Current().byTerm;
    const auto at = texts.find(term);
    const Entry found = at == texts.end() ? Entry{term, {}} : at->second;
    std::string text(found.text);
    for (size_t i = 0; (i = text.find("\\n", i)) != text.npos;)
        text.replace(i, 2, "\n");  // files have one line for each text
    return found.numbers.empty() ? text : Translate("UI_WITH_NOTE", text, WithUnits(found.numbers));
}

bool Language::IsRightToLeft() { return talvenor::Current().language->code == "ar"; }

std::string_view Language::Current() { return talvenor::Current().language->name; }
std::string_view Language::CurrentCode() { return talvenor::Current().language->code; }

bool Language::Choose(std::string_view name) {
    if (!talvenor::Current().Load(name)) return false;
    Preferences::SetText(kPreference, name);
    Preferences::Save();
    return true;
}

Event<void(std::string_view)>& Language::OnChanged() {
    static auto& event = *new Event<void(std::string_view)>;
    return event;
}

std::vector<std::string_view> Language::All() {
    std::vector<std::string_view> all;
    for (const Known& known : kLanguages)
        if (!Content::FileOf(Texts::FileOf(known)).empty()) all.push_back(known.name);
    return all;
}

}  // namespace talvenor
