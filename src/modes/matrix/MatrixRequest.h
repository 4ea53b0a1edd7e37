#pragma once

#include <functional>
#include <utility>

#include "modes/matrix/MatrixGameManager.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

/// Asks the game server about the run, after it has heard of everything that has happened on the board.
/// `done` gets null when it has refused or was silent; the expected refusal goes without a message.
template <class Question>
void AskAboutMatrix(Question question, std::function<void(typename Question::Answer*)> done,
                    int expectedError = 0) {
    using Answer = typename Question::Answer;
    MatrixGameManager::InScene().SettleBoard();
    const bool isSent = ServerAPINetwork::Instance().SendRequest(
        std::move(question), {.success = [done](Answer& answer, ClientDataPlayer&) { done(&answer); },
                              .error = [done](Answer&, int) { done(nullptr); },
                              .onTimeOut = [done] { done(nullptr); },
                              .expectedError = expectedError});
    if (!isSent) done(nullptr);
}

}  // namespace talvenor
