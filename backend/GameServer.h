#pragma once

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "Database.h"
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

/// The reasons for which the server refuses a command.
using Error = NetAPIErrorCode;

/// Thrown by an answer: the client gets this error code, and all records are as before.
struct Refusal : std::runtime_error {
    int error;

    explicit Refusal(int error)
        : runtime_error("refused with error " + std::to_string(error)), error(error) {}
};

/// Thrown if a client reports the end of a battle that hasn't begun.
struct UnknownBattle : Refusal {
    using Refusal::Refusal;
};

/// Handles the logins of clients, and the commands that are registered in Answers.
class GameServer : public SessionServer<Session> {
public:
    GameServer(PlayerStore& players, const std::string& connectionKey);
    ~GameServer() override;

    PlayerStore& Players() { return players_; }
    Clans& AllClans() { return *clans_; }
    /// Handles messages that have arrived, and runs what is due, such as periodic updates and the clan war.
    void Update();
    /// Brings a player's record up to date, then changes it and runs what follows: see ChangeHandler. Saves
    /// the record, and tells the player's client. If `change` throws, all records that it has changed are as
    /// before.
    void Change(StoredPlayer& player, const std::function<void()>& change);
    /// Sends a message to a player as soon as everything is saved; nothing happens when he is not online.
    template <class Message>
    void Push(const StoredPlayer& player, const Message& message) {
        if (SessionOf(player))
            database_.OnSaved([this, &player, message] {
                if (Session* session = SessionOf(player)) session->Send(message, true);
            });
    }

    /// Registers a function of Answers.
    template <class Question, class Function>
    void Subscribe(Function answer) {
        router_.Subscribe<Question>([this, answer](const Question& question, Session& session) {
            using Answer = std::invoke_result_t<Function, StoredPlayer&, const Question&>;
            RunCommand(question.Header, session, [&] {
                if (!question.IsValid() || !IsWithinLimits(TypeOf<Question>::value, &question))
                    throw Refusal{Error::WRONG_REQUEST};
                if constexpr (std::is_void_v<Answer>) {
                    RunAnswer(*session.player, [&] { answer(*session.player, question); });
                } else {
                    Answer result;
                    RunAnswer(*session.player, [&] { result = answer(*session.player, question); });
                    const int error = result.Header.Error;  // set if an error comes with data
                    session.Reply(question, std::move(result), error);
                }
            });
        });
    }

private:
    void OnSessionEnded(Session& session) override;
    void TakeBackBattle(Session& session);
    void Login(const LoginRequest& request, Session& session);
    Text MasterOf(const StoredPlayer& player, const LoginRequest& request);
    /// Runs the player's periodic updates that are due, unless this has been done in the current minute.
    void CatchUp(StoredPlayer& player);
    /// Runs a function of Answers. If it misses a battle whose beginning was taken back, this battle begins
    /// again first.
    void RunAnswer(StoredPlayer& player, const std::function<void()>& answer);
    void RunCommand(const RequestHeader& header, Session& session, const std::function<void()>& command);
    /// Runs a command; if it throws, the client gets an error code.
    static void AnswerErrors(const RequestHeader& header, Session& session,
                             const std::function<void()>& command);

    PlayerStore& players_;
    Database& database_;
    std::unique_ptr<Clans> clans_;
    /// Functions that begin a player's last battle again, if its beginning was taken back.
    std::map<const StoredPlayer*, std::function<void()>> battlesTakenBack_;
    int64_t minute_ = 0;  // the current minute; doesn't change while a command runs
    std::vector<StoredPlayer*>
        playersToUpdate_;  // players who are away, with PeriodicUpdateForAll that are due
};

}  // namespace talvenor::backend
