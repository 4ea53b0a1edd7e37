#include "battle/replay/ReplayManager.h"

#include <algorithm>
#include <thread>
#include <utility>

#include "assets/audio/SfxManager.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/presentation/PlainEffect.h"
#include "battle/replay/BattleReplay.h"
#include "battle/replay/Recording.h"
#include "battle/replay/ReplayPackets.h"
#include "battle/replay/ReplayTransformBehaviour.h"
#include "battle/replay/StatusCompManager.h"
#include "battle/units/AIController.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/math/Numbers.h"
#include "engine/scene/Pool.h"
#include "engine/time/MainThread.h"
#include "foundation/POOL.h"
#include "foundation/Timer.h"
#include "platform/AWSStorageManager.h"

namespace talvenor {
namespace {

constexpr uint8_t kStates = 1;  // in every recording
constexpr int kMaxIds = 255;
constexpr int kMaxIdsWithEffects = 215;  // the rest is for units that are summoned late
constexpr std::string_view kFolder = "replay/", kLocalFile = "qev.replay";

int StepsASecond() { return RoundHalfEven(60 / Timer::FixedTimeSecond()); }

}  // namespace

ReplayManager::ReplayManager()
    : snapshots_(std::make_shared<Recording>()),
      battle_(std::make_unique<BattleReplay>()),
      states_(std::make_unique<StatusCompManager>()) {}
ReplayManager::~ReplayManager() = default;

void ReplayManager::OnEnabled() {
    if (const Ref<Timer> timer = Timer::Instance()) timer->LateUpdateAction.Add<&ReplayManager::OnStep>(this);
}
void ReplayManager::OnDisabled() {
    if (const Ref<Timer> timer = Timer::Instance())
        timer->LateUpdateAction.Remove<&ReplayManager::OnStep>(this);
}
void ReplayManager::OnDestroyed() {
    Finish();
    SetState(ReplayState::NONE);
    ManualSingletonMono::OnDestroyed();
}

void ReplayManager::SetState(ReplayState state) {
    state_ = state;
    SfxManager::IsRecording = state == ReplayState::RECORDING;
}

void ReplayManager::OnStep() {
    if (state_ == ReplayState::RECORDING) RecordStep();
    if (state_ == ReplayState::PLAYBACK) PlayStep();
}

// --- Who takes part

/// Gives an object its id. When all ids are taken, the id of an effect that has gone is used again.
bool ReplayManager::RegisterReplayObject(IReplayObject& object, bool isEffect) {
    const auto most = static_cast<size_t>(isEffect ? kMaxIdsWithEffects : kMaxIds);
    auto free = participants_.end();
    if (participants_.size() >= most)
        free = std::ranges::find_if(
            participants_, [](const Participant& one) { return one.isEffect && !one.isSeen && !one.object; });
    else
        free = participants_.emplace(free);
    if (free == participants_.end()) {
        if (!isEffect) LogError("Limited Replay Object");
        return false;
    }
    object.SetReplayId(static_cast<uint8_t>(free - participants_.begin()));
    *free = {object.GetSceneObject(), &object, isEffect};
    return true;
}

void ReplayManager::SetObserverReplayObject(uint8_t id, IReplayObject& object) {
    if (participants_.size() <= id) participants_.resize(id + 1);
    object.SetReplayId(id);
    participants_[id] = {object.GetSceneObject(), &object};
}

Ref<SceneObject> ReplayManager::ObjectOf(uint8_t id) const {
    return id < participants_.size() ? participants_[id].object : nullptr;
}

/// Adds the battle itself and the states of its units, which have the same ids in every recording.
void ReplayManager::RegisterBattle() {
    participants_.clear();
    SetObserverReplayObject(Recording::kBattle, *battle_);
    SetObserverReplayObject(kStates, *states_);
}

void ReplayManager::RegisterSpawnHeroObject(const Ref<AIController>& unit, std::string_view summonPrefab) {
    if (!IsRecording() || !unit) return;
    ReplayManager& me = *Instance();
    if (!me.RegisterReplayObject(unit->replay, false)) return;
    unit->replay.RecordSpawn(*me.snapshots_, summonPrefab);
    // Replays show the unit from here on, so the next step has to tell if it is hidden.
    me.participants_[unit->replay.GetReplayId()].isSeen = true;
}

void ReplayManager::RegisterRelayTransformObject(const Ref<SceneObject>& object, std::string_view name,
                                                 bool isRotationSeen, bool isScaleSeen) {
    if (!IsRecording() || !object) return;
    ReplayManager& me = *Instance();
    auto& replay = object->GetOrAdd<ReplayTransformBehaviour>();
    // An object that was taken from its pool again is known already, under its old id.
    if (replay.recording.lock() == me.snapshots_)
        if (Participant& known = me.participants_[replay.GetReplayId()]; known.replay == &replay) {
            known.object = object;
            // Another use may turn or scale the object that the first one left as it was.
            replay.place.recordsRotation |= isRotationSeen;
            replay.place.recordsScale |= isScaleSeen;
            // It may have gone and come back within a step. Then it begins anew.
            if (std::exchange(known.isSeen, false))
                me.snapshots_->Add(replay.GetReplayId(), ReplayType::DESPAWN_OBJECT, ReplayCommonPacket());
            return;
        }
    if (!me.RegisterReplayObject(replay, true)) return;
    replay.recording = me.snapshots_;
    replay.place.recordsRotation = isRotationSeen;
    replay.place.recordsScale = isScaleSeen;
    replay.RecordSpawn(*me.snapshots_, name);
}

// --- Recording

void ReplayManager::StartRecord() {
    Finish();
    snapshots_ = std::make_shared<Recording>();
    RegisterBattle();
    SetState(ReplayState::RECORDING);
    // Also machines that have merged into a great one, because their synergies are shown.
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
        RegisterSpawnHeroObject(unit);
    // Some effects exist already, because those of races and classes begin before the fight.
    for (const Ref<SceneObject>& effect : Pool::Of(POOL::KEY).Spawned())
        RegisterRelayTransformObject(effect, effect->name, true, true);
}

/// Returns true if an object can be seen. An effect that has faded away can't be seen, although it still
/// exists.
static bool IsSeen(const Ref<SceneObject>& object) {
    if (!object || !object->IsShown()) return false;
    const auto* effect = object->Get<PlainEffect>();
    return !effect || effect->Opacity() > 0;
}

void ReplayManager::RecordStep() {
    // The states come last, because a stun breaks off what the unit has begun in the same step.
    for (size_t i = 1; i <= participants_.size(); ++i) {
        const size_t id = (kStates + i) % participants_.size();
        Participant& one = participants_[id];
        const bool isSeen = IsSeen(one.object);
        if (isSeen && !one.isSeen) one.replay->OnBecameVisible(*snapshots_);
        if (!isSeen && one.isSeen)
            snapshots_->Add(static_cast<uint8_t>(id), ReplayType::DESPAWN_OBJECT, ReplayCommonPacket());
        one.isSeen = isSeen;
        if (isSeen) one.replay->OnReplaySerialize(*snapshots_);
    }
    snapshots_->EndStep();
    if (stepsToEnd_ > 0 && --stepsToEnd_ == 0) Finish();
}

void ReplayManager::EndReplay(BattleResult result) {
    if (state_ != ReplayState::RECORDING || stepsToEnd_ > 0) return;
    constexpr int kLastPoses = 12;
    stepsToEnd_ = kLastPoses;
    result_ = result;
}

/// Ends the recording. It is complete then, unless the fight was broken off.
void ReplayManager::Finish() {
    if (state_ != ReplayState::RECORDING) return;
    SetState(ReplayState::NONE);
    stepsToEnd_ = 0;
    ReplayIntPacket end;
    end.value = static_cast<int>(result_);
    snapshots_->Add(Recording::kBattle, ReplayType::END, end);
    if (saveFileReplay) SaveReplayToLocal();
    for (const auto& upload : std::exchange(waiting_, {})) upload();
}

void ReplayManager::ClearData() {
    Finish();
    SetState(ReplayState::NONE);
    snapshots_ = std::make_shared<Recording>();
    participants_.clear();
    BattleReplay::ClearPuppets();
}

// --- Watching

void ReplayManager::BeginPlayBack() {
    Finish();
    BattleReplay::ClearPuppets();  // of the replay that was watched until now
    RegisterBattle();
    for (const Participant& one : participants_) one.replay->OnPreparePlayback();
    stepPlayBack_ = 0;
    SetState(ReplayState::PLAYBACK);
}

void ReplayManager::StopPlayBack() {
    if (state_ != ReplayState::PLAYBACK) return;
    SetState(ReplayState::NONE);
    participants_.clear();
    BattleReplay::ClearPuppets();
}

void ReplayManager::PlayStep() {
    const Ref<GameManager> battle = GameManager::instance;
    if (!battle || battle->isEndGame || !battle->IsBattlePhase()) return;
    for (const Participant& one : participants_)
        if (one.object) one.replay->OnPlayStep();
    const RecordingRef recording = snapshots_;  // keeps it alive if a packet ends the replay
    while (stepPlayBack_ < recording->Size()) {
        const Recording::Packet packet = (*recording)[stepPlayBack_++];
        if (Recording::IsMark(packet)) return;
        Result<ReplayCommonPacket> header = FromMessagePack<ReplayCommonPacket>(packet);
        if (!header || header->replayObjectId >= participants_.size()) continue;
        const Participant one = participants_[header->replayObjectId];
        if (!one.object) continue;
        Guarded("a packet of a replay", [&] { one.replay->OnReplayDeserialize(header->replayType, packet); });
        if (battle->isEndGame) BattleReplay::ClearPuppets();  // or else projectiles would hang in the air
        if (battle->isEndGame || state_ != ReplayState::PLAYBACK) return;
    }
    battle->ChangeGamePhase(GamePhase::END, battle->ReplayResult);  // the recording was cut off
}

// --- Files

namespace {

struct Upload {
    ReplayManager::RecordingRef recording;
    std::string name;
    ReplayManager::Uploaded done;

    void Report(bool isStored, std::string_view error) const {
        if (done) done(isStored, error);
    }
};

/// Packs the battle in another thread, because that takes a good part of a second. The callback is never used
/// there: it moves through that thread back to the main thread.
void Start(std::shared_ptr<Upload> upload) {
    if (upload->recording->Size() == 0) return upload->Report(false, "nothing was recorded");
    std::thread([upload = std::move(upload), steps = StepsASecond(),
                 awaited = std::make_shared<MainThread::Awaited>()]() mutable {
        std::string data = upload->recording->Pack(steps);
        MainThread::Run([upload = std::move(upload), data = std::move(data), awaited = std::move(awaited)] {
            AWSStorageManager().UploadFile(kFolder, upload->name, data,
                                           [upload](bool isStored) { upload->Report(isStored, ""); });
        });
    }).detach();
}

}  // namespace

void ReplayManager::UploadReplay(std::string_view fileName, Uploaded done, RecordingRef recording) {
    if (!recording) recording = snapshots_;
    const bool isUnderWay = recording == snapshots_ && state_ == ReplayState::RECORDING;
    auto upload = std::make_shared<Upload>(std::move(recording), std::string(fileName), std::move(done));
    if (!isUnderWay) return Start(std::move(upload));
    waiting_.push_back([upload] { Start(upload); });
}

void ReplayManager::DownloadReplay(std::string_view fileName, std::function<void(bool isThere)> done,
                                   StepOwner visit) {
    AWSStorageManager().DownloadFile(
        std::string(kFolder) + std::string(fileName),
        [self = Ref(this), done = std::move(done), visit](const std::optional<std::string>& data) {
            if (!self || self->state_ == ReplayState::RECORDING) return done(false);
            if (!data || !talvenor::IsAlive(visit.identity))
                return done(false);  // keeps the battle in memory
            std::optional<Recording> recording = Recording::Unpack(*data);
            const bool isThere = recording.has_value();
            self->snapshots_ = std::make_shared<Recording>(std::move(recording).value_or(Recording()));
            done(isThere);
        });
}

void ReplayManager::SaveReplayToLocal() {
    const std::string file = Files::Data(kLocalFile), data = snapshots_->Pack(StepsASecond());
    Files::Write(file, data);
    LogInfo("{}: Save File Replay done. {} bytes", file, data.size());
}

void ReplayManager::LoadReplay() {
    const std::optional<std::string> data = Files::Read(Files::Data(kLocalFile));
    if (!data || state_ == ReplayState::RECORDING) return;
    snapshots_ = std::make_shared<Recording>(Recording::Unpack(*data).value_or(Recording()));
}

}  // namespace talvenor
