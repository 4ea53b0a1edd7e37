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

/// Gives the player's heroes what the runes of a run do for them, and lets it work through the battle.
class PlayerRuneManager : public Component {
public:
    /// The runes of the run in this mode, each as often as it was chosen.
    static List<std::shared_ptr<PFItemRune>> RunesOf(GameMode mode);
    /// The share of a team's power that they are worth.
    static float GetTotalRunePower(GameMode mode);

    /// Right after the heroes have been set up for the battle.
    void ApplyRuneToHeroes();

    void OnCreated() override;

private:
    using Key = Rune::RuneAttributeKey;

    void InitPlayerRunes(Rune::Mode mode);
    void Attach(AIController& hero);
    /// The value and duration of each effect that the runes have for a hero.
    Map<Key, std::pair<float, float>> GetRunesAttributesCompatible(AIController& hero) const;
    /// By how much its values are multiplied.
    int Multiplier(const Ref<ItemRuneData>& rune) const;
    /// Those of the player who live.
    std::vector<Ref<BaseCharacter>> Heroes() const;

    void OnBattlePhase();
    void DoUpdate(float deltaTime);
    void OnEndBattle();
    void OnRetryGame();

    std::vector<Ref<ItemRuneData>> runes_;
    Map<Ref<ItemRuneData>, int> stacks_;  // how often each was chosen
    int countRuneEpicOrHigher_ = 0;
};

}  // namespace talvenor
