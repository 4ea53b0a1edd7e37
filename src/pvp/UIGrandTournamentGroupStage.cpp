#include "pvp/UIGrandTournamentGroupStage.h"

#include <algorithm>

#include "data/GrandTournamentNews.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "model/pvp/GrandTournament.h"
#include "pvp/PopupGTBattleLog.h"
#include "pvp/UIGrandTournamentMatchComp.h"
#include "pvp/UIGrandTournamentPlayerComp.h"
#include "social/UILeaderboardComp.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

DESCRIBE(UIGrandTournamentGroupStage, MEMBERS(txtGroup, txtDay),
         Member<&Self::contentResults>().Rows<UILeaderboardComp>(),
         Member<&Self::content>().Rows<UIGrandTournamentMatchComp>(),
         Operation<&Self::OnClickedPreviousGroup>(), Operation<&Self::OnClickedNextGroup>(),
         Operation<&Self::OnClickedPreviousDay>(), Operation<&Self::OnClickedNextDay>());
DESCRIBE(UIGrandTournamentFinalRound, Member<&Self::champion>().Rows<UIGrandTournamentPlayerComp>(),
         Member<&Self::listPlayerFinalRound>().Rows<UIGrandTournamentPlayerComp>(),
         Member<&Self::listPlayerSemiRound>().Rows<UIGrandTournamentPlayerComp>(),
         Member<&Self::listPlayerQuarterRound>().Rows<UIGrandTournamentPlayerComp>(),
         MEMBERS(logsFinal, logsSemi, logsQuarter));

using Match = std::shared_ptr<PFGrandTournamentPlayerMatchmake>;

// --- Groups

std::shared_ptr<PFGrandTournamentGroup> UIGrandTournamentGroupStage::Group() const {
    const auto state = GrandTournamentNews::OfRegion(currRegion_);
    return state ? state->listMatchGroupStage.Get(currGroupStageSelected_, nullptr) : nullptr;
}

static constexpr int kLastDay = 6;  // the first one is 0
static int DayOf(const PFGrandTournamentPlayerMatchmake& match) {
    constexpr int kMatchesOfADay = 32;
    return (match.match - 1) / kMatchesOfADay;
}

void UIGrandTournamentGroupStage::ShowGroup(int number, const PFGrandTournamentGroup& group) {
    currGroupStageSelected_ = number;
    currDaySelected_ = kLastDay;
    for (const Match& match : group.matchGroupStage)
        if (match && !match->IsFinished()) currDaySelected_ = std::min(currDaySelected_, DayOf(*match));
}

void UIGrandTournamentGroupStage::LoadUI(int region) {
    currRegion_ = region;
    shownPlayer_ = Text();
    ShowMembers();
    ShowMatches();
}

void UIGrandTournamentGroupStage::OnClickedChangeGroup(int step) {
    constexpr int kLast = 7;
    currGroupStageSelected_ = std::clamp(currGroupStageSelected_ + step, 0, kLast);
    LoadUI(currRegion_);
}
void UIGrandTournamentGroupStage::OnClickedChangeDay(int step) {
    currDaySelected_ = std::clamp(currDaySelected_ + step, 0, kLastDay);
    shownPlayer_ = Text();
    ShowMatches();
}
void UIGrandTournamentGroupStage::OnClickedShowPlayerMatchs(const Text& playerId) {
    shownPlayer_ = shownPlayer_ == playerId ? Text() : playerId;
    ShowMatches();
    auto* page = Owner().GetInParents<ScrollView>();
    if (shownPlayer_.empty() || !page) return;
    Layout::Now(*page->Owner().Get<Box>());
    page->CenterOnItem(*txtDay->Owner().Parent()->Get<Box>());  // the matches lie below the group
}

void UIGrandTournamentGroupStage::ShowMembers() {
    txtGroup->SetText(Translate("UI_GROUP", currGroupStageSelected_ + 1));
    const auto group = Group();
    struct Member {
        std::shared_ptr<PFGrandTournamentTopPlayerInfo> card;
        int won, lost;
    };
    std::vector<Member> members;
    if (group)
        for (const auto& [id, points] : group->listPlayers) {
            const auto fought =
                std::ranges::count_if(group->matchGroupStage, [&, player = id](const Match& match) {
                    return match && match->IsFinished() &&
                           (match->player1 == player || match->player2 == player);
                });
            if (const auto card = GrandTournamentNews::CardOf(currRegion_, id))
                members.push_back({card, points, static_cast<int>(fought) - points});
        }
    std::ranges::stable_sort(members, std::greater(), &Member::won);
    Rows(contentResults, members.size(), [&](int i, UILeaderboardComp& row) {
        const Member& member = members[i];
        row.LoadData({.player = UIGrandTournamentPlayerComp::Of(*member.card),
                      .position = std::to_string(i + 1),
                      .progress = std::to_string(member.won) + " : " + std::to_string(member.lost)},
                     LeaderboardType::ARENA);
        row.Avatar->OnClick = [this, card = member.card] {
            UIGrandTournamentPlayerComp::ShowProfile(*card, Visit());
        };
        OnTap(row.Owner().GetOrAdd<Button>(),
              [this, id = member.card->playfabId] { OnClickedShowPlayerMatchs(id); });
    });
}

void UIGrandTournamentGroupStage::ShowMatches() {
    const auto group = Group();
    std::vector<Match> matches;
    if (group)
        for (const Match& match : group->matchGroupStage)
            if (match &&
                (shownPlayer_.empty() ? DayOf(*match) == currDaySelected_
                                      : match->player1 == shownPlayer_ || match->player2 == shownPlayer_))
                matches.push_back(match);
    const auto card = GrandTournamentNews::CardOf(currRegion_, shownPlayer_);
    txtDay->SetText(card ? EscapeMarkup(UIGrandTournamentPlayerComp::Of(*card).ShownName())
                         : Translate("UI_DAY_NUMBER", currDaySelected_ + 1));
    Rows(content, matches.size(),
         [&](int i, UIGrandTournamentMatchComp& row) { row.LoadUI(currRegion_, 0, matches[i]); });
}

// --- The tree

void UIGrandTournamentFinalRound::LoadUI(int region) {
    const auto state = GrandTournamentNews::OfRegion(region);
    const bool hasEnded = state && state->IsEndSeason();
    Rows(champion, 1, [&](int, UIGrandTournamentPlayerComp& place) {
        place.LoadUI(hasEnded ? GrandTournamentNews::CardOf(region, state->champion) : nullptr,
                     hasEnded ? BattleResult::WIN : BattleResult::NONE);
    });
    const TitleGrandTournament none;
    const TitleGrandTournament& all = state ? *state : none;
    const struct {
        int phase;
        const TitleGrandTournament::Matches& matches;
        const Ref<SceneObject>&players, &logs;
    } rounds[] = {{1, all.matchQuarterFinals, listPlayerQuarterRound, logsQuarter},
                  {2, all.matchSemiFinalRound, listPlayerSemiRound, logsSemi},
                  {3, all.matchFinalRound, listPlayerFinalRound, logsFinal}};
    for (const auto& [phase, matches, players, logs] : rounds) {
        const size_t places = 16 >> phase;                  // 8, 4 and 2
        const bool isOver = hasEnded || all.phase > phase;  // results are known early
        const auto matchOf = [&matches = matches](int i) {
            return i < matches.Count() ? matches[i] : nullptr;
        };
        Rows(players, places, [&](int i, UIGrandTournamentPlayerComp& place) {
            const Match match = matchOf(i / 2);
            if (!match) return place.LoadUI(nullptr);
            const bool isFirst = i % 2 == 0;
            place.LoadUI(GrandTournamentNews::CardOf(region, isFirst ? match->player1 : match->player2),
                         isOver ? match->result : BattleResult::NONE, isFirst);
        });
        Rows(logs, places / 2, [&, phase = phase](int i, SceneObject& cell) {
            const Match match = matchOf(i);
            Button& button = *cell.GetInChildren<Button>(true);
            button.Owner().SetActive(isOver && match && match->IsFinished());
            OnTap(button,
                  [this, region, phase, match] { PopupGTBattleLog::Open(region, phase, match, Visit()); });
        });
    }
}

}  // namespace talvenor
