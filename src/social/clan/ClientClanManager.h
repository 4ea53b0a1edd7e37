#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

enum class ClanApplicationAct : int;
enum class ClanBossType : int;
enum class ClanRoleType : int;
enum class ClanVerificationType : int;
struct BattleHeroInfo;
struct ClanChatHistory;
struct ClanCommonMessage;
struct ClanLeaderboard;
struct ClanMember;
struct ClanOpponent;
struct ClanWarLog;
struct MasterClan;
struct SharedClanInfo;

// Answers, in ClanMessages.h and ClanWarMessages.h.
struct ClanApplicationResponse;
struct ClanBossFightBeginResponse;
struct ClanChangeRoleResponse;
struct ClanChangeSettingResponse;
struct ClanChatResponse;
struct ClanCheckInResponse;
struct ClanCreateResponse;
struct ClanGetBattleLogResponse;
struct ClanGetChatHistoryResponse;
struct ClanGetInfoResponse;
struct ClanGetMembersResponse;
struct ClanKickMemberResponse;
struct ClanSearchResponse;
struct ClanStartHuntingResponse;
struct ClanWarAssignDefenseBaseResponse;
struct ClanWarGetDataResponse;
struct ClanWarGetHallOfFameResponse;
struct ClanWarGetLeaderboardResponse;
struct ClanWarGetLogMemberStatusResponse;
struct ClanWarGetWarLogResponse;
struct ClanWarGetWarResultResponse;
struct ClanWarSendChatResponse;
struct ClanWarSwitchAssignBaseResponse;
struct ClanWarWithdrawResponse;
struct JoinClanResponse;
struct LeaveClanResponse;

/// The callback of a clan request. For a screen it is a step that runs after a success if the screen still
/// exists, and may take the answer:
///
///     RequestCheckIn({this, [this] { ShowCheckIn(); }});
///
/// With Visit() in place of `this`, the step doesn't run for a screen that is hidden either, so use that for
/// steps that open something.
///
/// Or it is a function that takes the answer: null if none came in time, or after an error. It may also take
/// the error code, 0 for none.
template <class Answer>
class ClanRequestDone {
public:
    ClanRequestDone() = default;
    template <class F>
    requires(!std::is_same_v<F, ClanRequestDone>) ClanRequestDone(F done) {
        if constexpr (std::is_invocable_v<F, Answer*, int>)
            call_ = std::move(done);
        else
            call_ = [done = std::move(done)](Answer* answer, int) { done(answer); };
    }
    template <class Step>
    ClanRequestDone(const Ref<Object>& screen, Step step)
        : screen(screen.GetIdentity()), call_([screen, step = std::move(step)](Answer* answer, int) {
              if (!answer || !screen) return;
              if constexpr (std::is_invocable_v<Step, Answer&>)
                  step(*answer);
              else
                  step();
          }) {}
    void operator()(Answer* answer, int error) const {
        if (call_) call_(answer, error);
    }

    Identity screen = kNobody;  // for which the loading wheel may turn

private:
    std::function<void(Answer*, int)> call_;
};

/// The player's clan and its war: their data, the player's requests to the server, and the news that the
/// server pushes (ClanPushes.cpp). Screens follow the messages OnClan...
class ClientClanManager {
public:
    /// Null for a player without a clan, and until it is loaded. Other members may be missing until
    /// RequestFetchMembers. Every load makes a new object.
    static inline std::shared_ptr<MasterClan> myClan;
    /// Returns the chat and the news.
    static ClanChatHistory& MessageHistory();
    /// Returns only the news. The result may be null.
    static List<std::shared_ptr<ClanCommonMessage>> GetListActivityLogs();

    /// Returns the player as a member of `myClan`, or null.
    static ClanMember* MemberMeInfo();
    static ClanRoleType MyRole();
    static bool CanManageClanSetting();
    /// Returns true if the button for the clan's gifts needs a red dot.
    static bool HasClanGiftNoticeAvailable();

    /// Returns true if a clan is open to the player; otherwise tells him why not.
    static bool MayJoin(const SharedClanInfo& clan);

    static bool IsRequesting(int command);
    static void ClearAll();
    enum class Reason { LEFT, KICKED };
    /// Call this when the player is no longer in a clan. If he was sent away, it tells him so.
    static void EndMembership(Reason why);
    static void AddMemberToMyClan(const std::shared_ptr<ClanMember>& member);
    static void RemoveMember(const Text& playerId);

    // --- Requests
    //
    // Buttons can only send a request if no other one with the same command is under way. Otherwise it is
    // dropped, and its callback never runs. If an answer comes too late, the callback runs a second time.
    template <class Answer>
    using Done = ClanRequestDone<Answer>;

    static void RequestCreateClan(const Text& clanName, const Text& clanNotice, int clanBadge,
                                  int levelRequired, ClanVerificationType verificationType, const Text& lang,
                                  Done<ClanCreateResponse> done);
    static void RequestJoinClan(const Text& clanId, Done<JoinClanResponse> done, bool ignorePenalty = false);
    static void RequestKickMember(const Text& memberPlayFabId, Done<ClanKickMemberResponse> done);
    static void RequestLeaveClan(Done<LeaveClanResponse> done);
    /// Searches for clans by name. Without a name, it suggests some; the loading wheel doesn't turn
    /// meanwhile.
    static void RequestSearchClan(const Text& keySearch, const Text& lang, Done<ClanSearchResponse> done);
    static void RequestHandleApplicant(const Text& playFabId, ClanApplicationAct act,
                                       Done<ClanApplicationResponse> done);
    static void RequestChangeRoleMember(const Text& targetPlayerId, ClanRoleType targetRole,
                                        Done<ClanChangeRoleResponse> done);
    static void RequestChangeClanName(const Text& newName, Done<ClanChangeSettingResponse> done);
    static void RequestChangeClanOtherSetting(const Text& notice, int badgeId, int levelRequired,
                                              ClanVerificationType verificationType, const Text& lang,
                                              Done<ClanChangeSettingResponse> done);
    static void RequestGetClanInfo(const Text& clanId, Done<ClanGetInfoResponse> done = {});
    /// `isTapped` is true for a button that shows the members as soon as the answer comes.
    static void RequestFetchMembers(const Text& clanId, Done<ClanGetMembersResponse> done,
                                    bool isTapped = false);
    static void RequestGetChatHistory(Done<ClanGetChatHistoryResponse> done);
    static void RequestSendChat(const Text& message, int emote, Done<ClanChatResponse> done);
    static void RequestStartHuntingQoD(ClanBossType bossType, Done<ClanStartHuntingResponse> done);
    static void RequestBossFightBegin(ClanBossType bossType, bool useQuickBattle,
                                      Done<ClanBossFightBeginResponse> done);
    static void RequestCheckIn(Done<ClanCheckInResponse> done);
    static void RequestGetBattleLog(int logType, Done<ClanGetBattleLogResponse> done);

    // --- The war (ClientClanManagerWar.cpp)

    /// Null until the war's data were fetched, and without an enemy. Its `clanWar` is the enemy's side; the
    /// own one is in myClan.
    static inline std::shared_ptr<ClanOpponent> clanOpponentData;
    static inline List<std::shared_ptr<ClanCommonMessage>> listWarChat = kEmpty;

    static int SeasonClanWar();
    static bool IsPlayerJoinedClanWar();
    /// Returns true if the button for the war needs a red dot.
    static bool HasChangedClanWarPhaseNoti();
    static void ClearClanWar();

    using Heroes = List<std::shared_ptr<BattleHeroInfo>>;
    static void RequestAssign(int tower, int defBase, const Heroes& listHeroes,
                              Done<ClanWarAssignDefenseBaseResponse> done);
    /// Moves a team to another base. The next update of the war contains the change.
    static void RequestSwitchBase(int towerSrc, int defBaseSrc, int towerDest, int defBaseDest,
                                  Done<ClanWarSwitchAssignBaseResponse> done);
    static void RequestWithdraw(int tower, int defBase, Done<ClanWarWithdrawResponse> done);
    /// Notes what an attack has left of the enemy's base.
    static void OnBaseFought(int tower, int defBase, int conquestPoint);
    // These requests may answer from a cache.
    static void RequestGetLeaderboard(Done<ClanWarGetLeaderboardResponse> done);
    static void RequestGetHallOfFame(Done<ClanWarGetHallOfFameResponse> done);
    static void RequestGetWarLog(int towerId, Done<ClanWarGetWarLogResponse> done);

    static void RequestGetLogMemberStatus(Done<ClanWarGetLogMemberStatusResponse> done);
    static void RequestGetWarResult(Done<ClanWarGetWarResultResponse> done);
    static void RequestGetClanWarData(Done<ClanWarGetDataResponse> done);
    static void TellWarResultIsSeen();
    static void RequestSendChatClanWar(const Text& text, int emote, Done<ClanWarSendChatResponse> done);

private:
    static inline List<std::shared_ptr<ClanLeaderboard>> clanWarleaderboard = kEmpty;
    static inline Map<int, List<std::shared_ptr<ClanLeaderboard>>> clanWarHOF = kEmpty;  // by season
    static inline Map<int, List<std::shared_ptr<ClanWarLog>>> clanWarLog = kEmpty;       // by tower; 0: all
    // When the leaderboard and the logs expire; all logs do so together.
    static inline DateTime dtTimeUpdateLeaderboard, dtTimeUpdateWarLog;
};

}  // namespace talvenor
