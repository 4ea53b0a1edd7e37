#include "pvp/PopupLeaderboard.h"

#include <algorithm>
#include <optional>

#include "data/DataSignals.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "engine/values/FindBy.h"
#include "heroes/collection/HeroTierInfoComp.h"
#include "model/config/ConfigTower.h"
#include "model/items/ItemRarity.h"
#include "model/modes/TowerKind.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "model/pvp/HallOfFame.h"
#include "model/pvp/LeaderboardInfo.h"
#include "model/rules/GameFormula.h"
#include "net/api/RequestSender.h"
#include "platform/UICachedDataManager.h"
#include "pvp/PvpSignals.h"
#include "pvp/UIProgressionComp.h"
#include "social/UILeaderboardComp.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/EmptyNote.h"

namespace talvenor {

DESCRIBE(PopupLeaderboard, Extends<UIDialog>(), MEMBERS(txt_title, Tabs),
         Member<&Self::ToggleBoard, &Self::OnTabChanged>().In("Tabs").Caption("UI_LEADERBOARD"),
         Member<&Self::ToggleReward, &Self::OnTabChanged>().In("Tabs").Caption("UI_MILESTONES"),
         MEMBERS(notiObject, txtHeroPoints), Member<&Self::content_list>().Rows<UILeaderboardComp>(),
         MEMBERS(txtGemsForAll, me),
         Member<&Self::leaderboardProgress>().Rows<UIProgressionComp>(),
         MEMBERS(timeBeforeResetCaches, limitLeaderboardItem));

namespace {

using BoardType = LeaderboardType;

const LeaderboardInfo& BoardOf(BoardType type) {
    const LeaderboardInfo* info = LeaderboardInfo::Of(type);
    return info ? *info : *LeaderboardInfo::Of(BoardType::CAMPAIGN);
}

constexpr const char* kNone = "N/A";

std::string Progress(BoardType type, int value) {
    if (type == BoardType::CAMPAIGN) return GameUtils::GetStageName(value, 2);
    if (const TowerKind* tower = FindBy(TowerKind::All(), &TowerKind::board, type))
        value = ConfigTower::Of(tower->race).CapAtLastFloor(value);
    return std::to_string(value);
}

/// Fills a row. Only ranked boards show a player's power.
void Fill(UILeaderboardComp& row, BoardType type, const UILeaderboardComp::Entry& entry) {
    const bool isRanked =
        type == BoardType::ARENA || type == BoardType::TOURNAMENT || type == BoardType::CASTLE_LORD;
    isRanked ? row.LoadData(entry, type) : row.LoadDataHOF(entry, type);
}

void FillOwn(UILeaderboardComp& row, const LeaderboardInfo& board, std::string position) {
    const ClientDataPlayer& player = Me();
    const int value = player.Statistic.*board.own;
    PublicPlayer own = PublicPlayer::Of(player);
    own.server = 0;
    own.stage = own.status = std::nullopt;
    if (board.power) own.power = player.Statistic.*board.power;
    Fill(row, board.type,
         {.player = own, .position = std::move(position), .progress = Progress(board.type, value)});
}

/// Returns the player's place on a board. Also stores it, so that the menu doesn't show an older one.
template <class Board>
std::optional<int> CacheOwnPlace(const Board& board, BoardType type) {
    const auto own =
        std::ranges::find(board, Me().PlayerId, [](const auto& entry) -> Text { return entry->PlayFabId; });
    if (own == board.end()) return std::nullopt;
    const int place = static_cast<int>(own - board.begin());
    PFDataManager& known = PFDataManager::Instance();
    if (type == BoardType::ARENA) known.ArenaRank = place;
    if (type == BoardType::TOURNAMENT) known.TournamentRank = place;
    if (type == BoardType::CASTLE_LORD) known.CastleLordRank = place + 1;
    UICachedDataManager::onRankKnown();
    return place;
}

/// Returns how many points a hero of each rank brings, from its first step to its last.
std::string PointsOfRanks() {
    constexpr int kLastDivision = 4;
    std::string ranks;
    for (const ItemRarity rank : {ItemRarity::Rare, ItemRarity::Epic, ItemRarity::Legendary,
                                  ItemRarity::Immortal, ItemRarity::Ultimate}) {
        const int tier = static_cast<int>(rank);
        const std::string points = Format("{0} {1}-{2}", HeroTierInfoComp::GetTierName(rank),
                                          GameFormula::GetRacePointByTierDivision(tier, 0),
                                          GameFormula::GetRacePointByTierDivision(tier, kLastDivision));
        ranks = ranks.empty() ? points : Translate("UI_LISTED", ranks, points);
    }
    return ranks;
}

int PowerOf(const CacheLeaderboardEntry& entry, BoardType type) {
    return type == BoardType::TOWER        ? entry.PowerTower
           : type == BoardType::TOURNAMENT ? entry.PowerTournament
                                           : entry.PowerCampaign;
}

}  // namespace

void PopupLeaderboard::Shown() {
    txt_title->SetText(Translate(BoardOf(param_.type).title));
    // Boards of the hall of fame have a second page, with milestones.
    const HallOfFameBoard* fame = HallOfFameBoard::Of(param_.type);
    Tabs->Owner().SetActive(param_.source == Source::HOF && fame);
    const bool isOfRace = fame && param_.type != BoardType::CAMPAIGN && param_.type != BoardType::TOWER;
    txtHeroPoints->Owner().SetActive(isOfRace);
    if (isOfRace) txtHeroPoints->SetText(Translate("UI_HOF_HERO_POINTS", PointsOfRanks()));
    ToggleBoard->ShowOn(true);
    GetBoardsAndSetup();
    ShowTab();
    Messages::ListenWhileShown<&PopupLeaderboard::CheckShowNotice>(MessageType::OnClaimedHallOfFameReward,
                                                                   this);
    // The leader, and the first player to reach each milestone, may arrive after the board.
    Messages::ListenWhileShown<&PopupLeaderboard::ShowTab>(MessageType::OnHallOfFameUpdate, this);
    Messages::Send(MessageType::OnLeaderboardShowned, timeBeforeResetCaches);
}

void PopupLeaderboard::Hidden() { Messages::Send(MessageType::OnLeaderboardHidden, timeBeforeResetCaches); }

void PopupLeaderboard::CheckShowNotice() {
    const HallOfFameBoard* board = HallOfFameBoard::Of(param_.type);
    notiObject->SetActive(board && board->HasClaimable(Me(), PFDataManager::Instance().BestOf(*board).get()));
}

/// Opens a page at the top, and the milestones at the first one that can be claimed.
void PopupLeaderboard::OnTabChanged() {
    ShowTab();
    ScrollView::ShowTop(leaderboardProgress);
    for (const auto& row : leaderboardProgress->GetAllInChildren<UIProgressionComp>())
        if (row->btn_collect->IsInteractable()) return ScrollView::ShowItem(row->Owner());
}

void PopupLeaderboard::ShowTab() {
    CheckShowNotice();
    for (const auto& milestones : {txtGemsForAll, leaderboardProgress})
        milestones->SetActive(ToggleReward->IsOn());
    content_list->SetActive(ToggleBoard->IsOn());
    if (ToggleReward->IsOn()) ShowProgress();
}

// --- The board

/// Fetches the board, and clears the rows until it has arrived. Ignores answers for a board that is no longer
/// shown.
void PopupLeaderboard::GetBoardsAndSetup() {
    Rows(content_list, 0, [](int, UILeaderboardComp&) {});
    EmptyNote::SetKnown(content_list, false);
    PFDataManager& known = PFDataManager::Instance();
    const BoardType type = param_.type;
    const LeaderboardInfo& board = BoardOf(type);
    FillOwn(*me, board, kNone);
    if (useMockupData) return SetupBoardCache(kEmpty);
    const Ref<Object> visit = Visit();
    const auto isAwaited = [=, this] { return visit && param_.type == type; };
    if (board.statistic) {
        const auto show = [=, this] {
            if (isAwaited()) SetupBoardCache(PFDataManager::Instance().GetLeaderboardCache(type));
        };
        return AskOnce(
            visit, GetLeaderboardCacheRequest{.cacheDataType = static_cast<int>(board.cache)},
            [=](GetLeaderboardCacheResponse& answer) {
                if (const auto rows = answer.data.Get(board.statistic); !rows.empty()) {
                    PFDataManager::Instance().SetLeaderboardCache(board.cache, rows);
                    PFDataManager::Instance().HallOfFameData[board.statistic] = rows[0];
                    Messages::Send(MessageType::OnHallOfFameUpdate);
                }
                show();
            },
            [=] {
                if (!PFDataManager::Instance().GetLeaderboardCache(type).empty()) show();
            },
            {.takesLateAnswer = true});
    }
    if (const auto kept = known.GetLeaderboard(type); !kept.empty()) return SetupBoard(kept);
    const PFStatistic& own = Me().Statistic;
    UIManager::Instance().ShowLoading(visit);
    PlayerBoards::From(
        0, type == BoardType::ARENA ? own.KEY_LADDER_POINT() : PFStatistic::KEY_ACCUMULATED_FAME_POINT(),
        [=, this](const PlayerBoards::Page& page) {
            UIManager::Instance().HideLoading(visit);
            if (page.IsNull()) return ShowFloatingText("UI_NETWORK_ERROR");
            PFDataManager::Instance().SetLeaderboard(type, page);
            if (isAwaited()) SetupBoard(page);
        });
}

void PopupLeaderboard::ShowBoard() {
    const bool isCastles = param_.type == BoardType::CASTLE_LORD;  // if empty, no season is running
    EmptyNote::Say(content_list, isCastles ? "UI_SEASON_HAD_FINISHED" : "UI_NOBODY_ON_BOARD");
    EmptyNote::SetKnown(content_list, true);
    ShowTab();  // the milestones show who was first
}

void PopupLeaderboard::SetupBoard(const PlayerBoards::Page& board) {
    const BoardType type = param_.type;
    PFDataManager& known = PFDataManager::Instance();
    const ClientDataPlayer& player = Me();
    Rows(content_list, std::min<size_t>(board.size(), limitLeaderboardItem),
         [&](int i, UILeaderboardComp& row) {
             const PlayerLeaderboardEntry& entry = *board[i];
             const char* power = type == BoardType::ARENA ? "powerArena" : "powerCampaign";
             Fill(row, type,
                  {.player = PublicPlayer::Of(entry, entry.Statistics.Get(power)),
                   .position = std::to_string(i + 1),
                   .progress = std::to_string(entry.StatValue)});
         });
    CacheOwnPlace(board, type);
    const bool hasPlace = type == BoardType::ARENA ? player.Statistic.LadderPoint > 0
                                                   : player.Statistic.AccumulatedFamePoint > 0;
    const int place = type == BoardType::ARENA ? known.ArenaRank + 1 : known.CastleLordRank;
    FillOwn(*me, BoardOf(type), hasPlace && place > 0 ? std::to_string(place) : kNone);
    ShowBoard();
}

void PopupLeaderboard::SetupBoardCache(const PFDataManager::Board& board) {
    const BoardType type = param_.type;
    const ClientDataPlayer& player = Me();
    Rows(content_list, std::min<size_t>(board.size(), limitLeaderboardItem),
         [&](int i, UILeaderboardComp& row) {
             const CacheLeaderboardEntry& entry = *board[i];
             Fill(row, type,
                  {.player = PublicPlayer::Of(entry, PowerOf(entry, type)),
                   .position = std::to_string(i + 1),
                   .progress = Progress(type, entry.StatValue)});
         });

    // In the tournament, players have a place even if they are behind all players in the list.
    std::optional<int> place = CacheOwnPlace(board, type);
    const int ladderPlace = PFDataManager::Instance().TournamentRank;
    if (type == BoardType::TOURNAMENT && player.Statistic.TournamentPoint > 0 && ladderPlace >= 0)
        place = ladderPlace;
    FillOwn(*me, BoardOf(type), place ? std::to_string(*place + 1) : kNone);
    ShowBoard();
}

// --- Milestones

void PopupLeaderboard::ShowProgress() {
    const HallOfFameBoard* board = HallOfFameBoard::Of(param_.type);
    if (!board) return;
    PFDataManager& known = PFDataManager::Instance();
    known.UpdateLeaderboardAchivement(param_.type, known.GetLeaderboardCache(param_.type),
                                      Me().Statistic.Server);
    const List<int> claimed = board->ClaimedBy(Me());
    const auto leader = known.BestOf(*board);
    const auto& milestones = board->Steps();
    const auto firsts = known.hallOfFameEntries.Get(param_.type);
    Rows(leaderboardProgress, milestones.size(), [&](int i, UIProgressionComp& row) {
        const auto [threshold, gems] = milestones[i];
        const std::string value = param_.type == BoardType::CAMPAIGN ? std::to_string(threshold / 100) + "-" +
                                                                           std::to_string(threshold % 100)
                                                                     : std::to_string(threshold);
        const bool isReached = leader && board->IsReached(threshold, leader->StatValue);
        HallOfFameProgress progress{.idx = i,
                                    .rewardType = board->rewardType,
                                    .desc = Translate(board->term, value),
                                    .status = claimed.Contains(i) ? ProgressStatus::CLAIMED
                                              : isReached         ? ProgressStatus::CAN_CLAIM
                                                                  : ProgressStatus::CANT_CLAIM};
        progress.giftPack.IncGem(gems);
        const auto first = std::ranges::find(firsts, i, [](const auto& entry) { return entry.first; });
        if (progress.status != ProgressStatus::CANT_CLAIM && first != firsts.end() && first->second)
            progress.user = PublicPlayer::Of(*first->second);
        row.LoadData(progress);
    });
}

}  // namespace talvenor
