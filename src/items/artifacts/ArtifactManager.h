#pragma once

#include <vector>

#include "battle/board/ChessManager.h"
#include "engine/values/Map.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

class AbilityController;
class BaseCharacter;
struct ConfigArtifactRecord;

/// Starts in a battle what the artifacts of the units do, and knows what works for whom.
class ArtifactManager : public MonoSingleton<ArtifactManager> {
public:
    /// Everybody's on the board.
    void InitArtifactEffect(const ChessManager::Units& units);
    /// Begins anew for a unit that has been away: what still worked for it ends.
    void InitAI(const Ref<BaseCharacter>& unit);
    /// Another unit takes the place of the holder.
    void Switch(const Ref<BaseCharacter>& Old, const Ref<BaseCharacter>& New);
    /// The battle is over.
    void Clear() { running_.clear(); }

private:
    void Start(const Ref<BaseCharacter>& unit, const ConfigArtifactRecord& artifact, int star);

    Map<Ref<BaseCharacter>, std::vector<Ref<AbilityController>>> running_;
};

}  // namespace talvenor
