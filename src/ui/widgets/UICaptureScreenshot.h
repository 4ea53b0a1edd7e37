#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Camera;
class Image;

/// Gives its image, if it has one, an empty picture of the screen's shape. Nothing draws into it yet.
class UICaptureScreenshot : public Component {
public:
    Ref<Camera> cameraUI;  // set when the scene changes: the main camera
    Ref<Image> img;
    int width = 540, height = 960;

    void Init();

    void OnCreated() override;

private:
    void OnSceneLoaded() { cameraUI = FindCamera(); }
    static Ref<Camera> FindCamera();
};

}  // namespace talvenor
