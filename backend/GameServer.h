#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "MessageLimits.h"
#include "SessionServer.h"
#include "StoredPlayer.h"
#include "model/net/codes/NetAPIErrorCode.h"

namespace talvenor {
struct LoginRequest;
}

namespace talvenor::backend {

class Clans;
class PlayerStore;

/// Thrown by an answer: the client gets this NetAPIErrorCode, and the player's data stay as they were.
struct Refusal : std::runtime_error {
    int error;

    explicit Refusal(int error)
        : runtime_error("refused with error " + std::to_string(error)), error(error) {}
};

/// Talks to the clients: logins, and the commands that Answers know.
class GameServer : public SessionServer<Session> {
public:
    GameServer(PlayerStore& players, const std::string& connectionKey);
    ~GameServer() override;

    PlayerStore& Players() { return players_; }
    Clans& AllClans() { return *clans_; }
    /// As its base; and once a minute time passes for those who play.
    void Update();
    /// Changes a player's data, draws the consequences, keeps all of it, and tells his client. When the
    /// change throws, nothing has happened. A record that was left alone for days is brought up to date
    /// first.
    void Change(StoredPlayer& player, const std::function<void()>& change);
    /// Sends a message to a player; nothing happens when he is not online.
    template <class Message>
    void Push(const StoredPlayer& player, const Message& message) {
        if (Session* session = SessionOf(player)) session->Send(message, true);
    }

    /// For Answers.
    template <class Question, class Function>
    void Subscribe(Function answer) {
        router_.Subscribe<Question>([this, answer](const Question& question, Session& session) {
            using Answer = std::invoke_result_t<Function, StoredPlayer&, const Question&>;
            RunCommand(question.Header, session, [&] {
                if (!question.IsValid() || !KeepsLimits(TypeOf<Question>::value, &question))
                    throw Refusal{NetAPIErrorCode::WRONG_REQUEST};
                if constexpr (std::is_void_v<Answer>) {
                    Change(*session.player, [&] { answer(*session.player, question); });
                } else {
                    Answer result;
                    Change(*session.player, [&] { result = answer(*session.player, question); });
                    const int error = result.Header.Error;  // one that comes with data
                    session.Reply(question, std::move(result), error);
                }
            });
        });
    }

private:
    void OnSessionEnded(Session& session) override;
    void Login(const LoginRequest& request, Session& session);
    Text MasterOf(const StoredPlayer& player, const LoginRequest& request);
    /// Does for a player what Days say, once a minute at most.
    void CatchUp(StoredPlayer& player);
    void RunCommand(const RequestHeader& header, Session& session, const std::function<void()>& command);
    /// The client hears of whatever goes wrong.
    static void AnswerErrors(const RequestHeader& header, Session& session,
                             const std::function<void()>& command);

    PlayerStore& players_;
    std::unique_ptr<Clans> clans_;
    int64_t minute_ = 0;                     // what time it is; stands still while a command runs
    std::vector<StoredPlayer*> leftBehind_;  // who is away while a season begins
};

}  // namespace talvenor::backend
