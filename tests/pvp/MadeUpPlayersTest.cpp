#include "data/Me.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Label.h"
#include "model/config/GameConfigManager.h"
#include "spare/UILeaderBoard.h"
#include "support/EngineTest.h"

namespace talvenor {

struct MadeUpPlayersTest : EngineTest {};

TEST_F(MadeUpPlayersTest, TheBoardOfATowerShowsFloorsInPlaceOfPoints) {
    GameConfigManager::LoadAll();
    const auto player = std::make_shared<ClientDataPlayer>("me");
    SetPlayerMe(player);
    const Ref<SceneObject> screen = SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/UILeaderBoard"));
    UILeaderBoard& board = *screen->Get<UILeaderBoard>();
    for (const auto type : {UILeaderBoard::Type::Arena, UILeaderBoard::Type::Tower}) {
        board.Take(type, false);
        board.Shown();
        EXPECT_EQ(board.players->ChildCount(), 9);
        EXPECT_EQ(board.top3->ChildCount(), 3);
        EXPECT_EQ(board.me->rank->IsActive(), type == UILeaderBoard::Type::Arena);
    }
    EXPECT_EQ(board.me->txt_floor->GetText(), "999");
}

}  // namespace talvenor
