#pragma once

#include "net/api/RequestSender.h"
#include "social/explore/ExploreQuests.h"
#include "ui/widgets/OverPanel.h"

namespace talvenor {

class Label;

/// Shows who would go on which quest before all of them leave at once.
class UIFriendExploreAreaView : public OverPanel {
public:
    Ref<SceneObject> ViewContent;
    Ref<Label> Txt_Area_Assigned;

    void Show(ExploreQuests::Plan plan);
    void OnClickedDepart();

private:
    ExploreQuests::Plan plan_;
    RequestSender ask_{this};
};

}  // namespace talvenor
