#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/time/After.h"
#include "foundation/ManualSingletonMono.h"
#include "model/battle/BattleResult.h"

namespace talvenor {

class AIController;
class IReplayObject;
class Recording;

enum class ReplayState { NONE, RECORDING, PLAYBACK };

/// Records battles, except those in which the player tries a hero, and plays recordings. No unit fights
/// during a replay: everything comes from the recording, one step of it for each step of the timer.
/// GameManager::ReplayGame starts a replay.
class ReplayManager : public ManualSingletonMono<ReplayManager> {
public:
    using RecordingRef = std::shared_ptr<Recording>;

    ReplayManager();
    ~ReplayManager() override;

    ReplayState state() const { return state_; }
    // Both are false in scenes without a battlefield.
    static bool IsRecording() { return IsInstanceValid() && Instance()->state_ == ReplayState::RECORDING; }
    static bool IsPlayBack() { return IsInstanceValid() && Instance()->state_ == ReplayState::PLAYBACK; }
    /// Returns the recording that was made or loaded last, or an empty one. To upload it after the next
    /// battle has begun, keep the reference.
    const RecordingRef& snapshots() const { return snapshots_; }

    // --- Watching
    void BeginPlayBack();
    /// Ends the replay, and keeps the recording.
    void StopPlayBack();

    // --- Files
    /// Uploads the given recording, or else the one of `snapshots`. The upload waits until the last poses
    /// have been recorded.
    using Uploaded = std::function<void(bool isStored, std::string_view error)>;
    void UploadReplay(std::string_view fileName, Uploaded done = {}, RecordingRef recording = nullptr);
    /// Loads a stored battle, to be watched next. If no file is found, the recording in memory stays, and
    /// also if `visit` is over by then.
    void DownloadReplay(std::string_view fileName, std::function<void(bool isThere)> done,
                        StepOwner visit = kForever);
    /// Write and read "qev.replay" among the device's own files.
    void SaveReplayToLocal();
    void LoadReplay();
    bool saveFileReplay = false;  // saves the replay after each battle

    // --- For GameManager
    /// Begins to record a fight between the units on the board.
    void StartRecord();
    /// Called at the end of a fight. Records the last poses, and then the end.
    void EndReplay(BattleResult result);
    /// Forgets the battle that was recorded, and all its participants.
    void ClearData();

    // --- Participants of a recording. These functions do nothing unless a battle is recorded.
    static void RegisterSpawnHeroObject(const Ref<AIController>& unit, std::string_view summonPrefab = "");
    /// Registers an effect or a projectile, by its name in the pool "QEV".
    static void RegisterRelayTransformObject(const Ref<SceneObject>& object, std::string_view name,
                                             bool isRotationSeen, bool isScaleSeen);

    // --- Participants of a replay
    void SetObserverReplayObject(uint8_t id, IReplayObject& object);
    Ref<SceneObject> ObjectOf(uint8_t id) const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    struct Participant {
        Ref<SceneObject> object;  // the scene object that `replay` belongs to
        IReplayObject* replay = nullptr;
        bool isEffect = false;  // or a projectile
        bool isSeen = false;
    };

    bool RegisterReplayObject(IReplayObject& object, bool isEffect);
    void SetState(ReplayState state);
    void RegisterBattle();
    void OnStep();
    void RecordStep();
    void PlayStep();
    void Finish();

    ReplayState state_ = ReplayState::NONE;
    RecordingRef snapshots_;
    std::vector<Participant> participants_;  // by id
    std::unique_ptr<IReplayObject> battle_, states_;
    size_t stepPlayBack_ = 0;  // number of the next packet to play
    BattleResult result_{};
    int stepsToEnd_ = 0;                          // steps until the recording ends, once the fight is over
    std::vector<std::function<void()>> waiting_;  // uploads that wait for the end of the recording
};

}  // namespace talvenor
