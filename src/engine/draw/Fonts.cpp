#include "engine/draw/Fonts.h"

#include <SDL_ttf.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <unicode/uscript.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <sstream>
#include <unordered_map>
#include <vector>

#include "engine/core/Log.h"
#include "engine/draw/RecentCache.h"
#include "engine/text/Translate.h"

namespace talvenor {
namespace {

// Fonts in the order in which they are searched for a character. The last three have what the others lack:
// arrows, stars, emojis and other signs. A font with a script is only opened for that script.
struct FontFile {
    std::string regular, bold;
    UScriptCode script = USCRIPT_COMMON;
    float size = 1;             // makes its letters as high as the others'
    std::string_view language;  // if given, only its titles use the font
};
const FontFile kFiles[] = {
    {"NotoSans-Regular.ttf", "NotoSans-Bold.ttf"},
    {"NotoSansArabic-Regular.ttf", "NotoSansArabic-Bold.ttf", USCRIPT_ARABIC},
    {"NotoSansThai-Regular.ttf", "NotoSansThai-Bold.ttf", USCRIPT_THAI},
    {"NotoSansCJK-Regular.ttc", "NotoSansCJK-Bold.ttc"},
    {"LeagueSpartan-ExtraBold.otf", "LeagueSpartan-ExtraBold.otf", USCRIPT_LATIN, 1.1f},
    {"Lemonada-Bold.otf", "Lemonada-Bold.otf", USCRIPT_ARABIC, 0.85f, "ar"},
    {"BMJUA_ttf.ttf", "BMJUA_ttf.ttf", USCRIPT_HANGUL, 1.1f, "ko"},
    {"NotoSansSymbols2-Regular.ttf", "NotoSansSymbols2-Regular.ttf"},
    {"Symbola_hint.ttf", "Symbola_hint.ttf"},
    {"DejaVuSans.ttf", "DejaVuSans-Bold.ttf"},
};
constexpr int kChineseJapaneseKorean = 3, kTitles = 4, kSigns = 7;
constexpr int kMeasuringSize = 100;  // widths are taken from letters of this size

/// Maps a file into memory for good, because the library reads from it for every letter that it measures or
/// draws.
SDL_RWops* OpenMapped(const std::string& path) {
    static std::map<std::string, std::pair<void*, size_t>> files;
    auto [file, isNew] = files.try_emplace(path, MAP_FAILED, 0);
    auto& [bytes, size] = file->second;
    if (const int source = isNew ? open(path.c_str(), O_RDONLY | O_CLOEXEC) : -1; source >= 0) {
        std::error_code error;
        size = std::filesystem::file_size(path, error);
        bytes = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, source, 0);
        close(source);
    }
    return bytes == MAP_FAILED ? nullptr : SDL_RWFromConstMem(bytes, static_cast<int>(size));
}

struct Font {
    TTF_Font* measuring = nullptr;
    TTF_Font* drawing = nullptr;
    float drawnSize = 0;
};

struct Library {
    std::multimap<std::string, std::string, std::less<>> paths;  // by file name
    std::vector<FontFile> files{std::begin(kFiles), std::end(kFiles)};
    std::vector<Font> fonts;  // regular and bold of each file in turn; opened when needed
    std::vector<bool> tried;
    std::unordered_map<char32_t, int> found;
    int regionalFace = 0;

    Library() : fonts(files.size() * 2), tried(files.size() * 2) {
        if (TTF_Init() != 0) {
            LogError("No text can be drawn: {}", TTF_GetError());
            return;
        }
        // Always includes the system's folders, because some environments set XDG_DATA_DIRS to a folder of
        // their own alone.
        const char* set = std::getenv("XDG_DATA_DIRS");
        std::istringstream directories(std::string(set ? set : "") + ":/usr/local/share:/usr/share");
        for (std::string directory; std::getline(directories, directory, ':');) {
            std::error_code error;
            const auto skipping = std::filesystem::directory_options::skip_permission_denied;
            std::filesystem::recursive_directory_iterator files(directory + "/fonts", skipping, error), end;
            for (std::error_code ignored; !error && files != end; files.increment(error))
                if (files->is_regular_file(ignored))
                    paths.emplace(files->path().filename().string(), files->path().string());
        }
        if (!Open(0) && !Open(2 * (files.size() - 1)))
            LogError("No text can be drawn: install fonts-noto-core and fonts-noto-cjk.");
    }

    ~Library() {
        for (size_t number = 0; number < fonts.size(); ++number) Close(number);
        if (TTF_WasInit()) TTF_Quit();
    }
    Library(const Library&) = delete;

    void Close(size_t number) {
        if (fonts[number].measuring) TTF_CloseFont(fonts[number].measuring);
        if (fonts[number].drawing) TTF_CloseFont(fonts[number].drawing);
        fonts[number] = {};
        tried[number] = false;
    }

    TTF_Font* Open(size_t number) {
        if (tried[number]) return fonts[number].measuring;
        tried[number] = true;
        const FontFile& file = files[number / 2];
        int face = number / 2 == kChineseJapaneseKorean ? regionalFace : 0;
        auto open = [&](const std::string& path) {
            TTF_Font* font = TTF_OpenFontIndexRW(OpenMapped(path), 1, kMeasuringSize, face);
            if (!font) return font;
            TTF_SetFontHinting(font, TTF_HINTING_LIGHT_SUBPIXEL);
            if (file.script != USCRIPT_COMMON) TTF_SetFontScriptName(font, uscript_getShortName(file.script));
            return font;
        };
        // A damaged or unreadable file must not hide a good one of the same name.
        auto [path, end] = paths.equal_range(number % 2 ? file.bold : file.regular);
        for (; path != end && !fonts[number].drawing; ++path) {
            fonts[number] = {open(path->second), open(path->second), kMeasuringSize};
            if (!fonts[number].drawing) LogError("{} cannot be read: {}", path->second, TTF_GetError());
        }
        return fonts[number].measuring;
    }

    bool Add(const std::string& path) {
        if (paths.contains(path)) return true;
        paths.emplace(path, path);
        files.push_back({path, path});
        fonts.resize(files.size() * 2);
        tried.resize(files.size() * 2);
        found.clear();  // the new font may have characters that were missing
        return Open(fonts.size() - 2) != nullptr;
    }

    bool Has(int number, char32_t character) {
        TTF_Font* font = Open(number);
        return font && TTF_GlyphIsProvided32(font, character);
    }

    float SizeOf(int number) const { return files[number / 2].size; }
};

Library& TheLibrary() {
    static Library library;
    return library;
}

struct DrawnRun {
    Fonts::Run run;
    int quarters;  // the size in quarters of a pixel
    int outline;
    bool operator==(const DrawnRun&) const = default;
};
struct DrawnRunHash {
    size_t operator()(const DrawnRun& drawn) const {
        size_t look =
            drawn.run.font * 2 + drawn.run.rightToLeft + drawn.quarters * 64 + drawn.outline * (1 << 20);
        return std::hash<std::string>()(drawn.run.text) ^ look * 0x9E3779B97F4A7C15;
    }
};

RecentCache<DrawnRun, Fonts::Letters, DrawnRunHash>& DrawnRuns() {
    static RecentCache<DrawnRun, Fonts::Letters, DrawnRunHash> runs(3000);
    return runs;
}

// Returns the distance from the baseline to the top of the picture that the library draws. The picture gets
// higher for accents that would not fit in.
int AscentOf(TTF_Font* font, const std::string& text) {
    int top = TTF_FontAscent(font);
    const auto length = static_cast<int32_t>(text.size());
    for (int32_t at = 0; at < length;) {
        UChar32 character;
        U8_NEXT_OR_FFFD(text.data(), at, length, character);
        int high = 0;
        if (TTF_GlyphMetrics32(font, character, nullptr, nullptr, nullptr, &high, nullptr) == 0)
            top = std::max(top, high);
    }
    return top;
}

// Returns how far the first letter reaches back over the pen, as "j" does. The library makes room for that.
int ReachBack(TTF_Font* font, const Fonts::Run& run) {
    if (run.rightToLeft || run.text.empty()) return 0;
    int32_t at = 0;
    UChar32 first;
    U8_NEXT_OR_FFFD(run.text.data(), at, static_cast<int32_t>(run.text.size()), first);
    int left = 0;
    TTF_GlyphMetrics32(font, first, &left, nullptr, nullptr, nullptr, nullptr);
    return std::max(0, -left);
}

// Converts a rendered text into white letters, without the empty area around them. Their place is counted
// from the upper left corner of the surface.
Fonts::Letters ToLetters(SDL_Surface* surface) {
    auto row = [&](int y) {
        return reinterpret_cast<const uint32_t*>(static_cast<const char*>(surface->pixels) +
                                                 y * surface->pitch);
    };
    int left = surface->w, right = 0, top = surface->h, bottom = 0;
    for (int y = 0; y < surface->h; ++y) {
        for (int x = 0; x < surface->w; ++x) {
            if (row(y)[x] >> 24 == 0) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = y + 1;
        }
    }
    if (left >= right) return {};
    std::vector<Picture::Pixel> pixels;
    pixels.reserve(static_cast<size_t>(right - left) * (bottom - top));
    for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x) pixels.push_back((row(y)[x] >> 24) * 0x01010101);
    return {std::make_shared<Picture>("letters", right - left, bottom - top, std::move(pixels)), left, -top};
}

}  // namespace

void Fonts::SetLanguage(std::string_view code) {
    int face = code.starts_with("ko")                 ? 1
               : code == "zh-TW" || code == "zh-Hant" ? 3
               : code.starts_with("zh")               ? 2
                                                      : 0;
    Library& library = TheLibrary();
    if (face == library.regionalFace) return;
    library.regionalFace = face;
    library.Close(2 * kChineseJapaneseKorean);
    library.Close(2 * kChineseJapaneseKorean + 1);
    DrawnRuns().Clear();
}

static const bool follows = (Language::OnChanged().Add<&Fonts::SetLanguage>(), true);

bool Fonts::Add(const std::string& file) { return TheLibrary().Add(file); }

int Fonts::Find(char32_t character, bool bold, int preferred) {
    Library& library = TheLibrary();
    // Doesn't stay with a font of signs. Such fonts have letters, too, but these look unlike all others.
    const bool isOfLetters = preferred >= 0 && preferred < 2 * kSigns;
    if (isOfLetters && preferred % 2 == bold && library.Has(preferred, character)) return preferred;
    auto [found, isNew] = library.found.try_emplace(character * 2 + bold, -1);
    if (!isNew) return found->second;
    for (size_t file = 0; file < library.files.size(); ++file) {
        const UScriptCode script = library.files[file].script;
        if (script != USCRIPT_COMMON && !uscript_hasScript(static_cast<UChar32>(character), script)) continue;
        for (size_t number : {file * 2 + bold, file * 2 + !bold})  // the other weight is better than a box
            if (library.Has(static_cast<int>(number), character))
                return found->second = static_cast<int>(number);
    }
    for (size_t number = 0; number < library.fonts.size(); ++number)
        if (library.Open(number)) return found->second = static_cast<int>(number);
    return -1;
}

int Fonts::FindForTitle(std::u16string_view text) {
    const auto hasAll = [&](int number) {
        for (size_t at = 0; at < text.size();) {
            char32_t character;
            U16_NEXT(text, at, text.size(), character);
            if (character != '\n' && !TheLibrary().Has(number, character)) return false;
        }
        return true;
    };
    for (int file = kTitles; file < kSigns; ++file) {
        const std::string_view language = kFiles[file].language;
        if ((language.empty() || language == Language::CurrentCode()) && hasAll(2 * file + 1))
            return 2 * file + 1;
    }
    return -1;
}

bool Fonts::HasCharacter(char32_t character) {
    const int font = Find(character, false);
    return font < 0 || TheLibrary().Has(font, character);
}

float Fonts::WidthOf(const Run& run) {
    Font& font = TheLibrary().fonts[run.font];
    if (!font.measuring) return 0;
    TTF_SetFontDirection(font.measuring, run.rightToLeft ? TTF_DIRECTION_RTL : TTF_DIRECTION_LTR);
    int width = 0;
    TTF_SizeUTF8(font.measuring, run.text.c_str(), &width, nullptr);
    return static_cast<float>(width - ReachBack(font.measuring, run)) / kMeasuringSize *
           TheLibrary().SizeOf(run.font);
}

Fonts::Letters Fonts::Draw(const Run& run, float size, int outline) {
    int quarters = std::clamp(static_cast<int>(std::lround(size * 4)), 4, 4 * 600);
    Letters plain;
    if (outline > 0) plain = Draw(run, size, 0);
    return DrawnRuns().Get({run, quarters, outline}, [&]() -> Letters {
        Font& font = TheLibrary().fonts[run.font];
        if (!font.drawing || run.text.empty()) return {};
        float exact = static_cast<float>(quarters) / 4 * TheLibrary().SizeOf(run.font);
        if (font.drawnSize != exact) {
            // The library only takes whole sizes, but a size of 1 with the right DPI gives any size.
            auto dots = static_cast<unsigned>(exact * 72);
            TTF_SetFontSizeDPI(font.drawing, 1, dots, dots);
            font.drawnSize = exact;
        }
        TTF_SetFontDirection(font.drawing, run.rightToLeft ? TTF_DIRECTION_RTL : TTF_DIRECTION_LTR);
        TTF_SetFontOutline(font.drawing, outline);
        SDL_Surface* surface = TTF_RenderUTF8_Blended(font.drawing, run.text.c_str(), {255, 255, 255, 255});
        if (!surface) return {};
        Letters letters = ToLetters(surface);
        SDL_FreeSurface(surface);
        if (!letters.picture) return {};
        if (plain.picture) {  // an outline adds the same on all sides
            letters.left = plain.left - (letters.picture->Width() - plain.picture->Width()) / 2;
            letters.above = plain.above + (letters.picture->Height() - plain.picture->Height()) / 2;
        } else {
            letters.left -= ReachBack(font.drawing, run);
            letters.above += AscentOf(font.drawing, run.text);
        }
        return letters;
    });
}

}  // namespace talvenor
