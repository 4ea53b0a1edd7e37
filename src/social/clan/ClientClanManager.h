#pragma once

#include <functional>
#include <memory>

#include "engine/values/Text.h"

namespace talvenor {

enum class ClanRoleType : int;
struct ClanChangeRoleResponse;
struct ClanKickMemberResponse;
struct ClanMember;
struct MasterClan;

/// The player's clan, and what it asks of the game server: one request of a kind at a time. The answer is
/// null after an error, of which the player has heard, and when none came.
struct ClientClanManager {
    /// Null for a player without one, and for everybody until clans write it with what the server answers.
    static inline std::shared_ptr<MasterClan> myClan;

    /// Null without a clan.
    static ClanMember* MemberMeInfo();
    static ClanRoleType MyRole();
    static bool CanManageClanSetting();

    static void RequestKickMember(const Text& playFabId,
                                  std::function<void(const ClanKickMemberResponse*)> done);
    static void RequestChangeRoleMember(const Text& playFabId, ClanRoleType role,
                                        std::function<void(const ClanChangeRoleResponse*)> done);

    /// Another member has bought a gift for all since the player last looked.
    static bool HasClanGiftNoticeAvailable();
    /// The clan's war has gone on since then.
    static bool HasChangedClanWarPhaseNoti();
};

}  // namespace talvenor
