#pragma once

#include <functional>
#include <utility>

#include "modes/matrix/MatrixGameManager.h"
#include "net/api/ServerAPINetwork.h"
#include "net/api/ServerErrorHandler.h"

namespace talvenor {

/// Asks the game server about the run, after it has heard of everything that has happened on the board.
/// `done` gets null when it has refused or was silent; one kind of refusal may go without a message.
template <class Question>
void AskAboutMatrix(Question question, std::function<void(typename Question::Answer*)> done, int silent = 0) {
    using Answer = typename Question::Answer;
    MatrixGameManager::InScene().SettleBoard();
    const bool isSent = ServerAPINetwork::Instance().SendRequest(
        std::move(question), {.success = [done](Answer& answer, ClientDataPlayer&) { done(&answer); },
                              .error =
                                  [done, silent](Answer&, int error) {
                                      if (error != silent) ServerErrorHandler::HandleError(error);
                                      done(nullptr);
                                  },
                              .onTimeOut = [done] { done(nullptr); },
                              .showError = false});
    if (!isSent) done(nullptr);
}

}  // namespace talvenor
