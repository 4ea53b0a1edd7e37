#pragma once

#include "engine/scene/Component.h"
#include "model/social/PFFriend.h"

namespace talvenor {

class Label;
struct ConfigFriendExploreQuestRecord;

/// The friends who would go on one of the quests.
class UIFriendExploreAreaComp : public Component {
public:
    Ref<Label> Txt_Title, Txt_Power_Required;
    Ref<SceneObject> ViewContent;

    void LoadUI(const PFFriend::List& friends, const ConfigFriendExploreQuestRecord& quest);
};

}  // namespace talvenor
