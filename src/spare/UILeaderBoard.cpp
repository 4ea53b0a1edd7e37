#include "spare/UILeaderBoard.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "social/UIPlayerInfoComp.h"

namespace talvenor {

DESCRIBE(UILeaderBoardIndex, MEMBERS(rank, floor, txt_floor, txt_rank_point, playerComp));
DESCRIBE(UILeaderBoard, Extends<UIDialog>(), MEMBERS(me), Member<&Self::top3>().Rows<UILeaderBoardIndex>(),
         Member<&Self::players>().Rows<UILeaderBoardIndex>(), Operation<&Self::OnExit>());

void UILeaderBoardIndex::SetupUI_arena() {
    rank->SetActive(true);
    floor->SetActive(false);
    playerComp->LoadUI_offline();
    playerComp->DisplayNameRank(true, false);
    txt_rank_point->SetText(playerComp->txt_rank_point ? playerComp->txt_rank_point->GetText() : "");
}
void UILeaderBoardIndex::SetupUI_tower() {
    rank->SetActive(false);
    floor->SetActive(true);
    playerComp->LoadUI_offline();
    playerComp->DisplayNameRank(true, false);
    txt_floor->SetText("999");
}

void UILeaderBoard::Shown() {
    if (!PlayerMe()) return;
    const auto setUp = [&](UILeaderBoardIndex& row) {
        param_ == Type::Arena ? row.SetupUI_arena() : row.SetupUI_tower();
    };
    constexpr int kMedals = 3, kOthers = 9;
    setUp(*me);
    Rows(top3, kMedals, [&](int, UILeaderBoardIndex& row) { setUp(row); });
    Rows(players, kOthers, [&](int, UILeaderBoardIndex& row) { setUp(row); });
}

}  // namespace talvenor
