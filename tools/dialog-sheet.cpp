// Draws all dialogs with their sample data onto a few sheets: tools/dialog-sheet tells how.

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "app/DialogPreview.h"
#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/io/Content.h"
#include "engine/io/Files.h"
#include "engine/text/Translate.h"
#include "shop/CurrencyType.h"
#include "ui/UIManager.h"
#include "ui/widgets/UITooltipPopup.h"

using namespace talvenor;

namespace {

constexpr int kAcross = 6, kDown = 4;
constexpr float kScale = 0.25f, kTitle = 60, kGap = 40;  // on the sheet, in units of the screen

struct Shown {
    std::string name;
    PictureRef picture;
    int errors = 0;
};

/// What lies over the dialogs, and is no dialog itself.
const std::map<std::string, void (*)()> kOverlays = {
    {"message",
     [] {
         UIManager::Instance().ShowMessage(Translate("UI_NETWORK_NOT_AVAILABLE"), Translate("UI_WARNING"),
                                           MessageBox::YesNo, {}, true);
     }},
    {"price",
     [] {
         UIManager::Instance().ShowNoticeCurrency(Translate("UI_SPEND_GEMS_REFRESH"), CurrencyType::GEM, 300,
                                                  120, {});
     }},
    {"tooltip",
     [] {
         UIManager::Instance().tooltipPopup->ShowTooltip("UI_NOTICE", "UI_TOOLTIP_GOLD", {0.9f, 0.6f},
                                                         UITooltipPopup::ShowDirection::Upper);
     }},
    {"artifact",
     [] {
         auto aegis = std::make_shared<ItemInstance>();
         aegis->ItemId = "ZEUS_AEGIS";
         aegis->SetInt("star", 3);
         UIManager::Instance().tooltipPopup->ShowArtifactToolTip(aegis, nullptr);
     }},
    {"notices",
     [] {
         UIManager& screens = UIManager::Instance();
         screens.AddNotifyMessage(Translate("UI_SERVER_MAINTENANCE"), NotificationType::Alerts);
         screens.AddNotifyMessage(Translate("UI_SERVER_MAINTENANCE"), NotificationType::System);
         screens.AddFloatingText(Translate("UI_SERVER_MAINTENANCE"));
     }},
};

/// Those with a component of their own, and those that only have a designer's file.
std::vector<std::string> AllDialogs() {
    std::set<std::string> names;
    const Description& dialog = *Description::Of("UIDialog");
    for (const Description* type : Description::All())
        if (type->IsA(dialog) && type != &dialog && !type->IsAbstract()) names.emplace(type->Name());
    for (const auto& file : std::filesystem::directory_iterator(Files::Content("Dialogs")))
        if (const std::string name = file.path().stem(); name.starts_with("Popup")) names.insert(name);
    for (const auto& [name, show] : kOverlays) names.insert(name);
    return {names.begin(), names.end()};
}

/// A word as another language might have it.
std::string Foreign(std::string_view word, bool isArabic) {
    if (!isArabic) return std::string(word) + std::string("ungenheiten").substr(0, (word.size() + 2) / 3);
    constexpr const char* kLetters[] = {"ا", "ب", "ت", "ث", "ج", "ح", "خ", "د", "ذ", "ر", "ز", "س", "ش",
                                        "ص", "ض", "ط", "ظ", "ع", "غ", "ف", "ق", "ك", "ل", "م", "ن", "ه"};
    std::string letters;
    for (const char letter : word) letters += kLetters[(letter | 32) - 'a'];
    return letters;
}

/// Puts such texts in the place of the English ones; their gaps and colours stay.
void TranslateAll(bool isArabic) {
    std::string lines, texts = Files::Read(Files::Content("Texts/English.tsv")).value_or("");
    for (size_t at = 0, end; (end = texts.find('\n', at)) != texts.npos; at = end + 1) {
        const std::string line = texts.substr(at, end - at);
        size_t place = line.find('\t') + 1;
        lines += line.substr(0, place);
        while (place < line.size()) {
            size_t next = place;
            if (const size_t closes = line.find(line[place] == '{' ? '}' : '>', place);
                (line[place] == '{' || line[place] == '<') && closes != line.npos) {
                next = closes + 1;
                lines += line.substr(place, next - place);
            } else if (line[place] == '\\') {
                next = place + 2;
                lines += line.substr(place, 2);
            } else if (std::isalpha(static_cast<unsigned char>(line[place]))) {
                while (next < line.size() && std::isalpha(static_cast<unsigned char>(line[next]))) ++next;
                lines += Foreign(std::string_view(line).substr(place, next - place), isArabic);
            } else {
                lines += line[next++];
            }
            place = next;
        }
        lines += '\n';
    }
    const std::string folder = "build/dialogs/content/";
    Files::Write(folder + "Texts/English.tsv", lines);
    Content::Add(folder);
}

Shown Show(const std::string& name) {
    Shown shown{name};
    LogWatcher watcher([&](LogLevel level, std::string_view line) {
        if (level < LogLevel::Error) return;
        ++shown.errors;
        std::printf("  %.*s\n", static_cast<int>(line.size()), line.data());
    });
    Loop::Reset();
    const auto overlay = kOverlays.find(name);
    if (!DialogPreview::Open(overlay == kOverlays.end() ? name : "") && overlay == kOverlays.end())
        ++shown.errors;
    if (overlay != kOverlays.end()) overlay->second();
    Loop::Run(0.6);
    const Vector2 pixels = Screen::Size() * kScale;
    shown.picture = DrawPicture(
        static_cast<int>(pixels.x), static_cast<int>(pixels.y),
        [](Painter& painter) { Screen::Draw(painter); }, kScale);
    std::printf("%s%s\n", name.c_str(), shown.errors ? ": see the errors above" : "");
    return shown;
}

void Write(const std::string& file, const std::vector<Shown>& all) {
    const Vector2 cell = Screen::Size() + Vector2{kGap, kGap + kTitle};
    const auto across = std::min<float>(kAcross, static_cast<float>(all.size()));
    const float down = std::ceil(static_cast<float>(all.size()) / kAcross);
    const PictureRef sheet = DrawPicture(
        static_cast<int>(across * cell.x * kScale), static_cast<int>(down * cell.y * kScale),
        [&](Painter& painter) {
            for (size_t i = 0; i < all.size(); ++i) {
                const float left = static_cast<float>(i % kAcross) * cell.x + kGap / 2;
                const float top = painter.Size().y - static_cast<float>(i / kAcross) * cell.y;
                TextStyle title{.size = kTitle * 0.8f, .smallest = 20};
                if (all[i].errors) title.color = {1, 0.4f, 0.3f};
                painter.Text(all[i].name, {left, top - kTitle, Screen::Size().x, kTitle}, title);
                painter.Image(all[i].picture,
                              {left, top - kTitle - Screen::Size().y, Screen::Size().x, Screen::Size().y});
            }
        },
        kScale);
    const std::vector<std::byte> png = Pictures::ToPng(*sheet);
    std::ofstream(file, std::ios::binary)
        .write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
    std::printf("%s\n", file.c_str());
}

}  // namespace

int main(int argc, char** argv) {
    int first = 1;
    const auto isNext = [&](std::string_view option) { return first < argc && argv[first] == option; };
    if (isNext("--size") && first + 2 < argc) {
        Screen::SetPixels(std::atoi(argv[first + 1]), std::atoi(argv[first + 2]));
        first += 3;
    }
    if (isNext("--texts") && first + 1 < argc) {
        TranslateAll(std::string_view(argv[first + 1]) == "arabic");
        first += 2;
    }
    Screen::SetWatched(true);
    std::vector<std::string> names(argv + first, argv + argc);
    if (names.empty()) names = AllDialogs();
    std::vector<Shown> all;
    for (const std::string& name : names) all.push_back(Show(name));
    std::filesystem::create_directories("build/dialogs");
    for (size_t from = 0; from < all.size(); from += kAcross * kDown) {
        const size_t to = std::min(all.size(), from + kAcross * kDown);
        Write("build/dialogs/sheet-" + std::to_string(from / (kAcross * kDown) + 1) + ".png",
              {all.begin() + static_cast<ptrdiff_t>(from), all.begin() + static_cast<ptrdiff_t>(to)});
    }
    Loop::Quit();
}
