#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/ManualSingletonMono.h"
#include "model/battle/BattleResult.h"

namespace talvenor {

class AIController;
class IReplayObject;
class Recording;

enum class ReplayState { NONE, RECORDING, PLAYBACK };

/// Records every battle that begins with its preparation, and shows a recorded one again. Nobody fights then:
/// all that happens comes from the recording, a step of it for each step of the timer.
/// GameManager::ReplayGame begins it.
class ReplayManager : public ManualSingletonMono<ReplayManager> {
public:
    using RecordingRef = std::shared_ptr<Recording>;

    ReplayManager();
    ~ReplayManager() override;

    ReplayState state() const { return state_; }
    // Also where there is no recorder, as in scenes without a battlefield:
    static bool IsRecording() { return IsInstanceValid() && Instance()->state_ == ReplayState::RECORDING; }
    static bool IsPlayBack() { return IsInstanceValid() && Instance()->state_ == ReplayState::PLAYBACK; }
    /// The newest battle, never null. Whoever wants to upload it after the next one has begun keeps it.
    const RecordingRef& snapshots() const { return snapshots_; }

    // --- Watching
    void BeginPlayBack();
    /// The replay is left; what was recorded stays.
    void StopPlayBack();

    // --- Files
    /// Stores a battle under a name, the battle's id: the newest one, or the one that is given. Its last
    /// poses belong to it, so the upload waits for them.
    using Uploaded = std::function<void(bool isStored, std::string_view error)>;
    void UploadReplay(std::string_view fileName, Uploaded done = {}, RecordingRef recording = nullptr);
    /// That battle is watched next. When it is missing or damaged, none is.
    void DownloadReplay(std::string_view fileName, std::function<void(bool isThere)> done);
    /// "qev.replay" among the device's own files.
    void SaveReplayToLocal();
    void LoadReplay();
    bool saveFileReplay = false;  // after each battle

    // --- The battle controller's
    /// A fight begins with those who stand on the board.
    void StartRecord();
    /// The fight is over: the last poses are still recorded, then the end.
    void EndReplay(BattleResult result);
    /// Forgets the battle that was recorded, and everybody who took part.
    void ClearData();

    // --- Who takes part. These do nothing unless a battle is recorded.
    static void RegisterSpawnHeroObject(const Ref<AIController>& unit, std::string_view summonPrefab = "");
    /// An effect or a projectile, by its name in the pool "QEV".
    static void RegisterRelayTransformObject(const Ref<SceneObject>& object, std::string_view name,
                                             bool isRotationSeen, bool isScaleSeen);

    // --- ...and while one is played
    void SetObserverReplayObject(uint8_t id, IReplayObject& object);
    Ref<SceneObject> ObjectOf(uint8_t id) const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    struct Participant {
        Ref<SceneObject> object;  // the other is a part of it
        IReplayObject* replay = nullptr;
        bool isEffect = false;  // or a projectile
        bool isSeen = false;
    };

    bool RegisterReplayObject(IReplayObject& object, bool isEffect);
    void SetState(ReplayState state);
    void InviteBattle();
    void OnStep();
    void RecordStep();
    void PlayStep();
    void Finish();

    ReplayState state_ = ReplayState::NONE;
    RecordingRef snapshots_;
    std::vector<Participant> participants_;  // by id
    std::unique_ptr<IReplayObject> battle_, states_;
    size_t stepPlayBack_ = 0;  // the next packet
    BattleResult result_{};
    int stepsToEnd_ = 0;                          // of a recording whose fight is over
    std::vector<std::function<void()>> waiting_;  // uploads of that one
};

}  // namespace talvenor
