// Draws dialogs side by side: tools/dialog-sheet explains how to use it.

#include <cctype>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "PictureSheet.h"
#include "app/DialogPreview.h"
#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/draw/Screen.h"
#include "engine/io/Content.h"
#include "engine/io/Files.h"
#include "engine/text/Translate.h"
#include "items/artifacts/ArtifactComp.h"
#include "model/data/ItemInstance.h"
#include "model/shop/CurrencyType.h"
#include "ui/UIManager.h"
#include "ui/widgets/UITooltipPopup.h"

using namespace talvenor;

namespace {

/// Screens that open above the dialogs, such as message boxes.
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
         UIManager::Instance().tooltipPopup->ShowCard()->Get<ArtifactItemToolTip>()->SetUpData(aegis,
                                                                                               nullptr);
     }},
    {"notices",
     [] {
         UIManager& screens = UIManager::Instance();
         screens.AddNotifyMessage(Translate("UI_SERVER_MAINTENANCE"), NotificationType::Alerts);
         screens.AddNotifyMessage(Translate("UI_SERVER_MAINTENANCE"), NotificationType::System);
         screens.AddFloatingText(Translate("UI_SERVER_MAINTENANCE"));
     }},
};

/// Returns the names of dialogs with a component of their own, and of those that only have a designer's file.
std::vector<std::string> AllDialogs() {
    std::set<std::string> names;
    const Description& dialog = *Description::Of("UIDialog");
    for (const Description* type : Description::All())
        if (type->IsA(dialog) && !type->IsAbstract() && ParseEnum<UIDialogName>(type->Name()))
            names.emplace(type->Name());
    for (const auto& file : std::filesystem::directory_iterator(Files::Content("handmade/Dialogs")))
        if (const std::string name = file.path().stem(); ParseEnum<UIDialogName>(name)) names.insert(name);
    for (const auto& [name, show] : kOverlays) names.insert(name);
    return {names.begin(), names.end()};
}

/// Returns a word as long as it might be in German.
std::string Longer(std::string_view word) {
    return std::string(word) + std::string("ungenheiten").substr(0, (word.size() + 2) / 3);
}

/// Replaces the English texts by longer ones; placeholders and colours stay.
void LengthenAll() {
    std::string lines, texts = Files::Read(Files::Content("generated/Texts/English.tsv")).value_or("");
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
                lines += Longer(std::string_view(line).substr(place, next - place));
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

ScreenPicture Show(const std::string& name) {
    int errors = 0;
    LogWatcher watcher([&](LogLevel level, std::string_view line) {
        if (level < LogLevel::Error) return;
        ++errors;
        std::printf("  %.*s\n", static_cast<int>(line.size()), line.data());
    });
    Loop::Reset();
    const auto overlay = kOverlays.find(name);
    if (!DialogPreview::Open(overlay == kOverlays.end() ? name : "") && overlay == kOverlays.end())
        LogError("There is no dialog {}.", name);
    if (overlay != kOverlays.end()) overlay->second();
    Loop::Run(0.6);
    std::printf("%s%s\n", name.c_str(), errors ? ": see the errors above" : "");
    ScreenPicture shown = TakePicture(name);
    shown.errors = errors;
    return shown;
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
        const std::string_view wanted = argv[first + 1];
        if (wanted == "longer") {
            LengthenAll();
        } else if (!Language::Choose(wanted)) {
            std::fprintf(stderr, "There are no texts in %s.\n", argv[first + 1]);
            return 1;
        }
        first += 2;
    }
    Screen::SetWatched(true);
    std::vector<std::string> names(argv + first, argv + argc);
    if (names.empty()) names = AllDialogs();
    std::vector<ScreenPicture> all;
    for (const std::string& name : names) all.push_back(Show(name));
    WriteSheets("build/dialogs", all);
    Loop::Quit();
}
