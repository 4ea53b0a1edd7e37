#pragma once

#include <utility>
#include <vector>

#include "battle/board/ChessManager.h"
#include "engine/scene/Component.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "items/runes/ItemRuneData.h"
#include "model/battle/GameMode.h"

namespace talvenor {

struct PFItemRune;

/// Applies the runes of a run to the player's heroes, and updates their effects during the battle.
class PlayerRuneManager : public Component {
public:
    /// Returns the runes of the run in this mode. Runes that were chosen several times are repeated.
    static List<std::shared_ptr<PFItemRune>> RunesOf(GameMode mode);
    /// Returns the share of a team's power that the runes are worth.
    static float GetTotalRunePower(GameMode mode);

    /// Called right after the heroes have been set up for the battle.
    void ApplyRuneToHeroes();

    void OnCreated() override;

private:
    using Key = Rune::RuneAttributeKey;

    void InitPlayerRunes(Rune::Mode mode);
    void Attach(AIController& hero);
    /// Returns the value and duration of each effect that the runes have on a hero.
    Map<Key, std::pair<float, float>> GetRunesAttributesCompatible(AIController& hero) const;
    /// Returns the factor for the rune's values.
    int Multiplier(const Ref<ItemRuneData>& rune) const;
    /// Returns the player's living heroes that have runes.
    std::vector<Ref<BaseCharacter>> Heroes() const;

    void OnBattlePhase();
    void DoUpdate(float deltaTime);
    void OnEndBattle();
    void OnRetryGame();

    std::vector<Ref<ItemRuneData>> runes_;
    Map<Ref<ItemRuneData>, int> stacks_;  // how often each rune was chosen
    int countRuneEpicOrHigher_ = 0;
};

}  // namespace talvenor
