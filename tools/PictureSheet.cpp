#include "PictureSheet.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <span>

#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"

namespace talvenor {
namespace {

constexpr size_t kAcross = 6, kDown = 4;
constexpr float kScale = 0.25f, kTitle = 60, kGap = 40;  // on the sheet, in units of the screen

PictureRef Taken(float scale) {
    const Vector2 pixels = Screen::Size() * scale;
    return DrawPicture(
        static_cast<int>(pixels.x), static_cast<int>(pixels.y),
        [](Painter& painter) { Screen::Draw(painter); }, scale);
}

void Write(const std::string& file, std::span<const ScreenPicture> all) {
    const Vector2 cell = Screen::Size() + Vector2{kGap, kGap + kTitle};
    const auto across = static_cast<float>(std::min(kAcross, all.size()));
    const float down = std::ceil(static_cast<float>(all.size()) / kAcross);
    const PictureRef sheet = DrawPicture(
        static_cast<int>(across * cell.x * kScale), static_cast<int>(down * cell.y * kScale),
        [&](Painter& painter) {
            for (size_t i = 0; i < all.size(); ++i) {
                const float left = static_cast<float>(i % kAcross) * cell.x + kGap / 2;
                const float top = painter.Size().y - static_cast<float>(i / kAcross) * cell.y;
                TextStyle title{.size = kTitle * 0.8f, .smallest = 20};
                if (all[i].errors) title.color = {1, 0.4f, 0.3f};
                painter.Text(all[i].title, {left, top - kTitle, Screen::Size().x, kTitle}, title);
                painter.Image(all[i].picture,
                              {left, top - kTitle - Screen::Size().y, Screen::Size().x, Screen::Size().y});
            }
        },
        kScale);
    WritePicture(file, *sheet);
}

}  // namespace

ScreenPicture TakePicture(std::string title) { return {std::move(title), Taken(kScale)}; }

void WritePicture(const std::string& file) { WritePicture(file, *Taken(kScale * 2)); }
void WritePicture(const std::string& file, const Picture& picture) {
    const std::vector<std::byte> png = Pictures::ToPng(picture);
    std::ofstream(file, std::ios::binary)
        .write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
    std::printf("%s\n", file.c_str());
}

void WriteSheets(const std::string& folder, const std::vector<ScreenPicture>& all) {
    std::filesystem::create_directories(folder);
    for (size_t from = 0; from < all.size(); from += kAcross * kDown)
        Write(folder + "/sheet-" + std::to_string(from / (kAcross * kDown) + 1) + ".png",
              std::span(all).subspan(from, std::min(all.size() - from, kAcross * kDown)));
}

}  // namespace talvenor
