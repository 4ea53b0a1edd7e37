#include "engine/text/Translate.h"

#include <algorithm>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/io/Content.h"
#include "engine/io/Files.h"
#include "engine/io/Preferences.h"

namespace talvenor {
namespace {

struct Known {
    std::string_view name, code;
};
constexpr Known kLanguages[] = {
    {"English", "en"},
    {"Vietnamese", "vi"},
    {"German", "de"},
    {"Italian", "it"},
    {"French", "fr"},
    {"Chinese Simplified", "zh-CN"},
    {"Chinese Traditional", "zh-TW"},
    {"Portuguese (Portugal)", "pt-PT"},
    {"Portuguese (Brazil)", "pt-BR"},
    {"Spanish", "es"},
    {"Spanish (Mexico)", "es-MX"},
    {"Thai", "th"},
    {"Indonesian", "id"},
    {"Korean", "ko"},
    {"Arabic", "ar"},
    {"Japanese", "ja"},
    {"Russian", "ru"},
    {"Turkish", "tr"},
};
constexpr std::string_view kPreference = "Language";

struct Texts {
    const Known* language = &kLanguages[0];
    std::string source;
    std::unordered_map<std::string_view, std::string_view> byTerm;

    Texts() {
        std::string chosen = Preferences::GetText(kPreference);
        if (chosen.empty() || !Load(chosen)) Load(kLanguages[0].name);
    }

    static std::string FileOf(const Known& known) { return "Texts/" + std::string(known.name) + ".tsv"; }

    /// Of two texts for a term the later one counts.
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
            const std::string own = AllOf(known);
            if (own.empty()) return false;
            language = &known;
            // What nobody has translated yet is better in English than not at all.
            source = language == &kLanguages[0] ? own : AllOf(kLanguages[0]) + own;
            ReadLines();
            return true;
        }
        return false;
    }

    void ReadLines() {
        byTerm.clear();
        std::string_view rest = source;
        while (!rest.empty()) {
            std::string_view line = rest.substr(0, rest.find('\n'));
            rest.remove_prefix(std::min(line.size() + 1, rest.size()));
            size_t tab = line.find('\t');
            if (tab == line.npos) continue;
            std::string_view text = line.substr(tab + 1);
            if (text.ends_with('\r')) text.remove_suffix(1);
            byTerm[line.substr(0, tab)] = text;
        }
    }
};

Texts& Current() {
    static Texts texts;
    return texts;
}
const bool isListening =
    (Content::OnChanged().Add([](const std::string&) { Current().Load(Current().language->name); }), true);

}  // namespace

std::string Translate(std::string_view term) {
    const auto& texts = Current().byTerm;
    auto at = texts.find(term);
    std::string text(at == texts.end() ? term : at->second);
    for (size_t i = 0; (i = text.find("\\n", i)) != text.npos;)
        text.replace(i, 2, "\n");  // a line holds one text
    return text;
}

std::string_view Language::Current() { return talvenor::Current().language->name; }
std::string_view Language::CurrentCode() { return talvenor::Current().language->code; }

bool Language::Choose(std::string_view name) {
    if (!talvenor::Current().Load(name)) return false;
    Preferences::SetText(kPreference, name);
    Preferences::Save();
    return true;
}

std::vector<std::string_view> Language::All() {
    std::vector<std::string_view> all;
    for (const Known& known : kLanguages)
        if (!Content::FileOf(Texts::FileOf(known)).empty()) all.push_back(known.name);
    return all;
}

}  // namespace talvenor
