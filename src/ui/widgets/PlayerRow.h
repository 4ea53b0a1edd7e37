#pragma once

#include "engine/scene/Component.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

class AvatarSlotComp;
class Label;

/// A player in a list. Lists derive from it for buttons of their own. Most of their designs have the look
/// PlayerRow.
class PlayerRow : public Component {
public:
    Ref<AvatarSlotComp> Avatar;
    // Widgets that a look lacks are skipped.
    Ref<Label> TextDisplayName, TextServer, TextPower, TextCampaignChapter, TextStatus;

    void Show(const PublicPlayer& player);
    const PublicPlayer& Shown() const { return player_; }

private:
    PublicPlayer player_;
};

}  // namespace talvenor
