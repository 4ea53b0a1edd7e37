#include "spare/ScreenshotController.h"

#include "engine/describe/Describe.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/io/Files.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Format.h"

namespace talvenor {

DESCRIBE(ScreenshotController);

void ScreenshotController::OnFrame() {
    for (int digit = 0; digit <= 9; ++digit) {
        if (!Input::IsPressed(static_cast<Key>(static_cast<int>(Key::Digit0) + digit))) continue;
        int times = digit == 0 ? 10 : digit;
        float scale = Screen::PixelsPerUnit() * static_cast<float>(times);
        Vector2 pixels = Screen::Size() * scale;
        PictureRef picture =
            DrawPicture(static_cast<int>(pixels.x), static_cast<int>(pixels.y), [&](Painter& painter) {
                painter.Place(Matrix::Of({0, 0}, 0, {scale, scale}));
                Screen::Draw(painter);
            });
        std::vector<std::byte> png = Pictures::ToPng(*picture);
        Files::Write(Files::Data(Format("ScreenshotSize{0}-{1}.png", times, Scenes::TimeSinceLoad())),
                     {reinterpret_cast<const char*>(png.data()), png.size()});
    }
}

}  // namespace talvenor
