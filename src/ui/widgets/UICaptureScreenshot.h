#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Camera;
class Image;

/// The view that holds the dialogs. Its image, if it has one, gets an empty picture of the screen's shape,
/// into which the view can be drawn.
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
