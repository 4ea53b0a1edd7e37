#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "battle/flow/FinishedBattle.h"
#include "battle/flow/PopupResultParam.h"
#include "engine/scene/Component.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

/// Tells the game server how a battle has ended, in the way of its mode, and opens the result dialog: not
/// before the answer is there, and the heroes have cheered for a while.
///
/// A battle counts once, whatever the connection does. The server is asked first whether it is there;
/// whatever it has not answered when the connection breaks comes again after the next login. A battle that it
/// refuses leads to the menu.
///
/// What a mode reports is `report` of its BattleMode.
class BattleReport : public Component {
public:
    using Battle = std::shared_ptr<FinishedBattle>;
    /// What follows when the heroes have cheered.
    using Ending = std::function<void()>;
    /// Gets the server's error code.
    using Refused = std::function<void(int error)>;

    static inline Ref<BattleReport> instance;  // of the loaded battlefield

    // --- For the reports of the modes

    /// Sends the report's request. `answered` takes over what the answer changes, and returns the ending:
    /// (Answer&, ClientDataPlayer&) -> Ending.
    template <class Question, class Answered>
    void Send(Question question, Answered answered, Refused refused = {}) {
        using Answer = typename Question::Answer;
        Deliver([this, question = std::move(question), answered = std::move(answered),
                 refused = std::move(refused)](int number) {
            const Ref<BattleReport> self = this;
            ServerAPINetwork::Instance().SendRequest(question,
                                                     {.success =
                                                          [=](Answer& answer, ClientDataPlayer& me) {
                                                              if (self && self->TakeAnswer(number))
                                                                  self->End(answered(answer, me));
                                                          },
                                                      .error =
                                                          [=](Answer&, int error) {
                                                              if (self && self->TakeAnswer(number))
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
    /// For what needs no request, and for what follows the answer.
    void End(Ending ending);
    static Ending ShowResult(PopupResultParam param);
    /// Stores what was recorded of the battle under an id; the player's documents may name the newest such
    /// one.
    static void UploadReplay(const Battle& battle, int64_t id, std::function<void()> stored = {});
    static void SendLog(std::string_view key, int64_t replayId);
    /// The player's documents name the last battle that others can watch.
    static void UploadAndName(const Battle& battle);
    /// The same for a battle that shows how somebody has come that far.
    static void KeepReplay(const Battle& battle, const char* event, const char* place, int number);
    /// The server knows better: the player reads why, and is back in the menu.
    static void LeaveWithMessage(int error);
    /// What the dialog shows of any battle.
    static PopupResultParam ResultOf(const Battle& battle);

    void OnCreated() override;

private:
    void OnEndBattle(BattleResult result);
    void OnReLoginSuccessful();
    void Forget();
    void Dispatch();
    void Deliver(std::function<void(int number)> send);
    void SendAgain(int number);
    bool TakeAnswer(int number);
    void OnRefused(int error, const Refused& refused);

    Battle battle_;
    bool isDispatched_ = false;            // the mode's function has had the battle
    std::function<void(int)> unanswered_;  // what comes again after the next login
    int number_ = 0;                       // of the request that waits for its answer
    int sent_ = 0;                         // how often any was sent: only the last is worth repeating
    bool isRepeated_ = false;              // the server may have had it already
    double endedAt_ = 0;                   // seconds of unscaled time
};

}  // namespace talvenor
