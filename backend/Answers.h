#pragma once

#include <functional>
#include <type_traits>
#include <vector>

#include "GameServer.h"
#include "StoredPlayer.h"

namespace talvenor::backend {

/// How the game server answers commands. Each feature has a file of its own under answers/, with a function
/// for each command and one line that registers them:
///
///     static HeroLevelUpResponse LevelUp(StoredPlayer& player, const HeroLevelUpRequest& request) {...}
///     static const Answers answers(LevelUp, Ascend);
///
/// A function simply changes the player's record. The changes are saved, and the client gets its part of them
/// just before the answer. A function that deals with other players takes the server as its third argument.
class Answers {
public:
    template <class... Functions>
    explicit Answers(Functions... functions) {
        (Add(functions), ...);
    }
    static void SubscribeAll(GameServer& server) {
        for (const auto& subscribe : All()) subscribe(server);
    }

    /// A command that one of the functions answers. The fuzzer uses the list of them.
    struct Question {
        int command;
        const Type* type;
    };
    static std::vector<Question>& Questions() {
        static std::vector<Question> all;
        return all;
    }

private:
    template <class Answer, class Request>
    static void Add(Answer (*function)(StoredPlayer&, const Request&)) {
        Questions().push_back({Request::kCommand, &TypeOf<Request>::value});
        All().push_back([function](GameServer& server) {
            server.Subscribe<Request>([function](StoredPlayer& player, const Request& request) {
                return function(player, request);
            });
        });
    }
    template <class Answer, class Request>
    static void Add(Answer (*function)(StoredPlayer&, const Request&, GameServer&)) {
        Questions().push_back({Request::kCommand, &TypeOf<Request>::value});
        All().push_back([function](GameServer& server) {
            server.Subscribe<Request>([function, &server](StoredPlayer& player, const Request& request) {
                return function(player, request, server);
            });
        });
    }
    static std::vector<std::function<void(GameServer&)>>& All() {
        static std::vector<std::function<void(GameServer&)>> all;
        return all;
    }
};

}  // namespace talvenor::backend
