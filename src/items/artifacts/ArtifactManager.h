#pragma once

#include <vector>

#include "battle/board/ChessManager.h"
#include "engine/values/Map.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

class AbilityController;
class BaseCharacter;
struct ConfigArtifactRecord;

/// Starts the effects of the units' artifacts in a battle, and knows which ones work for each unit.
class ArtifactManager : public MonoSingleton<ArtifactManager> {
public:
    /// Starts the artifacts of these units.
    void InitArtifactEffect(const ChessManager::Units& units);
    /// Ends the artifacts that work for a unit, and starts those that it wears.
    void InitAI(const Ref<BaseCharacter>& unit);
    /// Lets the artifacts that work for one unit work for another one instead.
    void Switch(const Ref<BaseCharacter>& Old, const Ref<BaseCharacter>& New);
    /// Forgets all artifacts. Called between battles.
    void Clear() { running_.clear(); }

private:
    void Start(const Ref<BaseCharacter>& unit, const ConfigArtifactRecord& artifact, int star);

    Map<Ref<BaseCharacter>, std::vector<Ref<AbilityController>>> running_;
};

}  // namespace talvenor
