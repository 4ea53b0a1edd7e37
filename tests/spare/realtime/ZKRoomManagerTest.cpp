#include "spare/realtime/PlayerModel.h"
#include "spare/realtime/ZKRoomManager.h"
#include "support/EngineTest.h"

namespace talvenor {

TEST(ZKRoomManager, KnowsTheJoinedRooms) {
    ZKRoomManager rooms;
    EXPECT_FALSE(rooms.IsOnAnyRoom());
    auto lobby = std::make_shared<ZKRoom>(ZKRoomManager::ROOM_LOBBY_ID);
    rooms.JoinRoom(lobby);
    EXPECT_FALSE(rooms.IsOnAnyRoom()) << "the lobby is no room of its own";
    rooms.JoinRoom(std::make_shared<ZKRoom>(7, ZKRoom::ROOM_GROUP_PARTY));
    EXPECT_TRUE(rooms.IsOnAnyRoom());

    EXPECT_EQ(rooms.FindRoomByGroupName(ZKRoom::ROOM_GROUP_PARTY)->Id, 7);
    EXPECT_EQ(rooms.FindRoomByGroupName(nullptr), lobby);
    EXPECT_TRUE(rooms.FindRoomsByGroupName(ZKRoom::ROOM_GROUP_GAME).IsNull());

    auto player = std::make_shared<PlayerModel>("P", "", "", "");
    rooms.AddUserToRoom(7, player);
    rooms.AddUserToRoom(7, player);
    rooms.AddUserToRoom(8, player);
    EXPECT_EQ(rooms.FindRoomById(7)->UserCount(), 1);
    EXPECT_EQ(rooms.FindRoomById(7)->GetUserById("P"), player);
    rooms.RemoveUserFromRoom("P", 7);
    EXPECT_EQ(rooms.FindRoomById(7)->UserCount(), 0);
    rooms.LeaveRoom(7);
    EXPECT_FALSE(rooms.IsOnAnyRoom());
}

}  // namespace talvenor
