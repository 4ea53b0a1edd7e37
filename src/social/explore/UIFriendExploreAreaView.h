#pragma once

#include "engine/scene/Component.h"
#include "net/api/RequestSender.h"
#include "social/explore/ExploreQuests.h"

namespace talvenor {

class Label;

/// Shows who would go on which quest before all of them leave at once.
class UIFriendExploreAreaView : public Component {
public:
    Ref<SceneObject> ViewContent;
    Ref<Label> Txt_Area_Assigned;

    void Show(ExploreQuests::Plan plan);
    void OnClickedDepart();
    void Hide();

private:
    ExploreQuests::Plan plan_;
    RequestSender ask_{this};
};

}  // namespace talvenor
