#pragma once

#include "engine/scene/Component.h"
#include "engine/values/Text.h"

namespace talvenor {

class Button;
class Label;
enum class ClanRoleType : int;

/// What an officer of a clan can do with another member: give him a rank, take it away, or remove him from
/// the clan.
class ClanRolePanel : public Component {
public:
    Ref<Button> btnPromoteMaster, btnPromoteDeputy, btnPromoteElder, btnRemoveRole;
    Ref<Label> TextRemoveRole;
    Ref<Button> btnClanManager;  // opens this panel; hidden if the player can do nothing here

    void UpdateClanUI(const Text& playerId);

    void OnClickedChangeRoleMember(int role);
    void OnClickedKickMember();

private:
    bool ValidToPromote(ClanRoleType role) const;
    void ChangeRole(ClanRoleType role);
    void Kick();
    void Ask(const char* question, void (ClanRolePanel::*then)());
    void HandOver();
    void FetchMembers();

    Text playerId_;
};

}  // namespace talvenor
