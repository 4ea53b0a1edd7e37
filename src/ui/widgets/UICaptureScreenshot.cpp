#include "ui/widgets/UICaptureScreenshot.h"

#include <memory>
#include <vector>

#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"

namespace talvenor {

DESCRIBE(UICaptureScreenshot, Member<&Self::img>().Outside());

void UICaptureScreenshot::OnCreated() {
    Scenes::OnChanged().Add<&UICaptureScreenshot::OnSceneLoaded>(this);
    Init();
}

void UICaptureScreenshot::Init() {
    constexpr float kSmaller = 1.5f;
    const Vector2 size = Screen::Size() * Screen::PixelsPerUnit() / kSmaller;
    width = static_cast<int>(size.x);
    height = static_cast<int>(size.y);
    if (!img) return;
    std::vector<Picture::Pixel> clear(static_cast<size_t>(width) * height);
    img->SetPicture(std::make_shared<Picture>("screenshot", width, height, std::move(clear)));
}

Ref<Camera> UICaptureScreenshot::FindCamera() { return Camera::Main(); }

}  // namespace talvenor
