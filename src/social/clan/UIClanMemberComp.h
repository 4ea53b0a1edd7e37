#pragma once

#include <memory>

#include "ui/widgets/PlayerRow.h"

namespace talvenor {

class Button;
class Image;
class UITooltipComponent;
struct ClanMember;

/// A member of a clan: role and activity, and a fight for fun. A tap opens the profile.
class UIClanMemberComp : public PlayerRow {
public:
    Ref<Label> txtAP;
    Ref<Image> pnlRole;
    Ref<UITooltipComponent> tooltipRole;
    Ref<Button> btnFriendlyBattle;

    void LoadUI(std::shared_ptr<ClanMember> member);
    /// May be null, because PopupClanMember clears it when the member leaves the clan.
    std::shared_ptr<ClanMember> memberInfo;

    void OnClickedGetPlayerInfo();
    void OnClickedFriendlyClanBattle();
};

}  // namespace talvenor
