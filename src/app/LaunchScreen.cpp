#include "app/LaunchScreen.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/Version.h"

namespace talvenor {

LaunchScreen::LaunchScreen() : canvas(SceneObject::Create("Canvas")) {
    canvas->Add<Canvas>();
    Image& background = SceneObject::Create("Background", canvas)->Add<Image>();
    background.SetPicture("startup");
    // Covers the whole screen, whatever its shape. The rest of the picture lies outside.
    Vector2 screen = Screen::Size();
    float scale = std::max(screen.x / 1080, screen.y / 2400);
    background.GetBox().Attach({0.5f, 0.5f}, {0, 0}, Vector2{1080, 2400} * scale);

    logo = &SceneObject::Create("Logo", canvas)->Add<Image>();
    logo->GetBox().Attach({0.5f, 0.5f}, {0, 330}, {900, 430});
    version = &AddLine("Version", 40, 30);
}

Label& LaunchScreen::AddLine(std::string_view name, float height, float size) const {
    Label& line = SceneObject::Create(name, canvas)->Add<Label>();
    line.GetBox().Attach({0.5f, 0}, {0, height}, {1000, 2 * size});
    line.SetFontSize(size);
    line.SetColor({0.75f, 0.72f, 0.85f});
    return line;
}

std::string LaunchScreen::VersionText() {
    return Translate("UI_VERSION") + " " + std::string(kVersion) + GetBundleVersionCode();
}

void LaunchScreen::ShowLogo(Image& image, std::string_view picture, std::string_view chinese) {
    image.SetPicture(Language::Current().starts_with("Chinese") ? chinese : picture);
}

}  // namespace talvenor
