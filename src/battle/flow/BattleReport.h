#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "battle/flow/FinishedBattle.h"
#include "battle/flow/PopupResultParam.h"
#include "engine/scene/Component.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

/// Reports the end of a battle to the game server, and opens the result dialog. The dialog opens when the
/// server has answered and the heroes have cheered for a while.
///
/// A battle counts once, even if the connection is lost. Before the report, the server has to show that it
/// answers. If the connection breaks before it has answered the report, the report is sent again after the
/// next login. If it refuses the battle, the game usually returns to the menu.
///
/// What is sent depends on the `report` of the BattleMode.
class BattleReport : public Component {
public:
    using Battle = std::shared_ptr<FinishedBattle>;
    /// Runs when the heroes have cheered.
    using Ending = std::function<void()>;
    /// Gets the server's error code.
    using Refused = std::function<void(int error)>;

    static inline Ref<BattleReport> instance;  // of the loaded battlefield

    // --- For the reports of the modes

    /// Sends the report's request. `answered` gets the answer and returns what happens after the cheering:
    /// (Answer&, ClientDataPlayer&) -> Ending.
    template <class Question, class Answered>
    void Send(Question question, Answered answered, Refused refused = {}) {
        using Answer = typename Question::Answer;
        SendNewRequest([this, question = std::move(question), answered = std::move(answered),
                        refused = std::move(refused)](int number) {
            const Ref<BattleReport> self = this;
            ServerAPINetwork::Instance().SendRequest(question,
                                                     {.success =
                                                          [=](Answer& answer, ClientDataPlayer& me) {
                                                              if (self && self->AcceptAnswer(number))
                                                                  self->End(answered(answer, me));
                                                          },
                                                      .error =
                                                          [=](Answer&, int error) {
                                                              if (self && self->AcceptAnswer(number))
                                                                  self->OnRefused(error, refused);
                                                          },
                                                      .onTimeOut =
                                                          [=, sent = ++sent_] {
                                                              if (self && sent == self->sent_)
                                                                  self->SendAgain(number);
                                                          },
                                                      .showError = false});
        });
    }
    /// Runs `ending` once the heroes have cheered. Call it directly if the battle needs no request.
    void End(Ending ending);
    static Ending ShowResult(PopupResultParam param);
    /// Uploads the recording of the battle under an id.
    static void UploadReplay(const Battle& battle, int64_t id, std::function<void()> stored = {});
    static void SendLog(std::string_view key, int64_t replayId);
    /// Uploads the replay, and stores its id in the player's documents at the account service.
    static void UploadAsLastReplay(const Battle& battle);
    /// Uploads the replay of a battle for a stage or tower level, and tells the account service its id.
    static void UploadSampleReplay(const Battle& battle, const char* event, const char* place, int number);
    /// Handles an error code of the server, and returns to the menu.
    static void LeaveWithMessage(int error);
    /// Fills in what is known of the result without the server's answer.
    static PopupResultParam ResultOf(const Battle& battle);

    void OnCreated() override;

private:
    void OnEndBattle(BattleResult result);
    void OnReLoginSuccessful();
    void Forget();
    void Dispatch();
    void SendNewRequest(std::function<void(int number)> send);
    void SendAgain(int number);
    bool AcceptAnswer(int number);
    void OnRefused(int error, const Refused& refused);

    Battle battle_;
    bool isDispatched_ = false;                // the mode's `report` was called
    std::function<void(int)> pendingRequest_;  // the request, until it is answered
    int number_ = 0;                           // of the request that waits for its answer
    int sent_ = 0;                             // requests so far: a timeout only repeats the last one
    bool isRepeated_ = false;                  // sent again, so the server may have it already
    double endedAt_ = 0;                       // seconds of unscaled time
};

}  // namespace talvenor
