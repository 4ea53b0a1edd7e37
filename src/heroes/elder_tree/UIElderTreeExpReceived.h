#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "net/api/RequestSender.h"

namespace talvenor {

class Label;
struct ElderTreeInfo;

/// Experience that the heroes have brought the elder tree since the last time. Closing the panel collects it.
class UIElderTreeExpReceived : public Component {
public:
    Ref<SceneObject> content;
    Ref<Label> txtTotal;

    std::function<void()> onClosed;

    void Show(const ElderTreeInfo& tree);
    void OnClickedClose();

private:
    RequestSender ask_{this};
};

}  // namespace talvenor
