#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "foundation/Singleton.h"

namespace talvenor {

class PlayerModel;

/// A room on the realtime server: the lobby, a party or a game, with the players in it.
class ZKRoom {
public:
    static constexpr const char* ROOM_GROUP_LOBBY = "ROOM_GROUP_LOBBY";
    static constexpr const char* ROOM_GROUP_PARTY = "ROOM_GROUP_PARTY";
    static constexpr const char* ROOM_GROUP_GAME = "ROOM_GROUP_GAME";

    explicit ZKRoom(int id, Text groupId = nullptr) : Id(id), GroupId(std::move(groupId)) {}

    int Id;
    Text Name, HostId, GroupId;
    bool IsGame = false, IsPasswordProtected = false;
    int MaxUsers = 0;  // AddUser doesn't check it

    int UserCount() const { return users_.Count(); }
    std::shared_ptr<PlayerModel> GetUserById(const Text& playerId) const { return users_.Get(playerId); }
    void AddUser(std::shared_ptr<PlayerModel> player);
    void RemoveUserById(const Text& playerId) { users_.Remove(playerId); }

private:
    Map<Text, std::shared_ptr<PlayerModel>> users_;
};

/// The rooms that the player has joined.
class ZKRoomManager : public Singleton<ZKRoomManager> {
public:
    static constexpr int ROOM_LOBBY_ID = 0;
    using Room = std::shared_ptr<ZKRoom>;

    void JoinRoom(Room room);
    void LeaveRoom(int id) { joined_.Remove(id); }
    /// Returns a room that the player has joined, or null.
    Room FindRoomById(int id) const { return joined_.Get(id); }
    Room FindRoomByGroupName(const Text& group) const;
    /// Returns null instead of an empty list if there is none.
    List<Room> FindRoomsByGroupName(const Text& group) const;
    /// Returns whether the player is in any room except the lobby.
    bool IsOnAnyRoom() const;

    // These do nothing for a room that is not joined.
    void AddUserToRoom(int roomId, std::shared_ptr<PlayerModel> player);
    void RemoveUserFromRoom(const Text& playerId, int roomId);
    void ChangeRoomHostId(int roomId, const Text& hostId);

    void Clear() { joined_.clear(); }

private:
    Map<int, Room> joined_;
};

}  // namespace talvenor
