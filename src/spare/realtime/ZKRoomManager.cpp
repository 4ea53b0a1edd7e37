/*
 * Keeps the joined rooms by id, and the players of each room by playFabId. Changes to a room go
 * through FindRoomById first, and the shared pointer it returns leads to the same room that the
 * map holds.
 */
#include "spare/realtime/ZKRoomManager.h"

#include "spare/realtime/PlayerModel.h"

namespace talvenor {

void ZKRoom::AddUser(std::shared_ptr<PlayerModel> player) {
    // Copied first, since the move leaves player null. A player with the same id is replaced.
    Text id = player->playFabId;
    users_[id] = std::move(player);
}

void ZKRoomManager::JoinRoom(Room room) {
    int id = room->Id;
    joined_[id] = std::move(room);
}

ZKRoomManager::Room ZKRoomManager::FindRoomByGroupName(const Text& group) const {
    List<Room> rooms = FindRoomsByGroupName(group);
    return rooms.empty() ? nullptr : rooms[0];
}

List<ZKRoomManager::Room> ZKRoomManager::FindRoomsByGroupName(const Text& group) const {
    // Stays null until a room matches; the empty() check in FindRoomByGroupName covers that too.
    List<Room> found;
    for (const auto& [id, room] : joined_)
        if (room->GroupId == group) found.push_back(room);
    return found;
}

bool ZKRoomManager::IsOnAnyRoom() const {
    for (const auto& [id, room] : joined_)
        if (id != ROOM_LOBBY_ID) return true;
    return false;
}

void ZKRoomManager::AddUserToRoom(int roomId, std::shared_ptr<PlayerModel> player) {
    if (Room room = FindRoomById(roomId)) room->AddUser(std::move(player));
}

void ZKRoomManager::RemoveUserFromRoom(const Text& playerId, int roomId) {
    if (Room room = FindRoomById(roomId)) room->RemoveUserById(playerId);
}

void ZKRoomManager::ChangeRoomHostId(int roomId, const Text& hostId) {
    if (Room room = FindRoomById(roomId)) room->HostId = hostId;
}

}  // namespace talvenor
