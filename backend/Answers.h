#pragma once

#include <functional>
#include <type_traits>
#include <vector>

#include "GameServer.h"
#include "StoredPlayer.h"

namespace talvenor::backend {

/// Thrown by an answer: the client gets this NetAPIErrorCode, and the player's data stay as they were.
struct Refusal {
    int error;
};

/// What the game server does with commands. Each feature has a file of its own under answers/, with a
/// function for each command and one line that registers them:
///
///     static HeroLevelUpResponse LevelUp(StoredPlayer& player, const HeroLevelUpRequest& request) {...}
///     static const Answers answers(LevelUp, Ascend);
///
/// A function changes the player's record as it needs; what is different afterwards is kept, and the client
/// hears of it just before the answer. One that deals with other players takes the server as its third
/// argument.
class Answers {
public:
    template <class... Functions>
    explicit Answers(Functions... functions) {
        (Add(functions), ...);
    }
    static void SubscribeAll(GameServer& server) {
        for (const auto& subscribe : All()) subscribe(server);
    }

private:
    template <class Answer, class Question>
    static void Add(Answer (*function)(StoredPlayer&, const Question&)) {
        All().push_back([function](GameServer& server) {
            server.Subscribe<Question>([function](StoredPlayer& player, const Question& question) {
                return function(player, question);
            });
        });
    }
    template <class Answer, class Question>
    static void Add(Answer (*function)(StoredPlayer&, const Question&, GameServer&)) {
        All().push_back([function](GameServer& server) {
            server.Subscribe<Question>([function, &server](StoredPlayer& player, const Question& question) {
                return function(player, question, server);
            });
        });
    }
    static std::vector<std::function<void(GameServer&)>>& All() {
        static std::vector<std::function<void(GameServer&)>> all;
        return all;
    }
};

}  // namespace talvenor::backend
