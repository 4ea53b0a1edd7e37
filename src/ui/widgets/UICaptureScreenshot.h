#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Camera;
class Image;

/// The view that holds the dialogs. Where it has an image, that gets a picture of the screen's shape to draw
/// the view into.
class UICaptureScreenshot : public Component {
public:
    Ref<Camera> cameraUI;  // the scene's main camera
    Ref<Image> img;
    int width = 540, height = 960;

    void Init();

    void OnCreated() override;

private:
    void OnSceneLoaded() { cameraUI = FindCamera(); }
    static Ref<Camera> FindCamera();
};

}  // namespace talvenor
