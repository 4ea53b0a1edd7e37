#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Messages.h"
#include "engine/core/Ref.h"
#include "engine/values/Text.h"

namespace talvenor {

class BaseCharacter;
class HeroTierComp;
struct ChooseHeroInfo;
struct ConfigHeroRecord;
struct HeroLevelUpOutcome;
struct ItemInstance;
struct PopupHeroInfoParam;
struct SummonGains;
enum class ERace : int16_t;
enum class GameMode : int;

/// Signals about the player's heroes and teams.
namespace MessageType {

constexpr Signal<> OnReceivedHeroItem{"OnReceivedHeroItem"};
constexpr Signal<std::shared_ptr<ItemInstance>> UpdateHeroListMessage{"UpdateHeroListMessage"};  // the hero
constexpr Signal<> OnMoveToHeroesTab{"OnMoveToHeroesTab"};
constexpr Signal<> OnMoveToFormationTab{"OnMoveToFormationTab"};

constexpr Signal<> OnAscendedHero{"OnAscendedHero"};
constexpr Signal<bool> OnHeroLevelingUp{"OnHeroLevelingUp"};   // whether the button is held
constexpr Signal<int> OnFakeLevelUpHero{"OnFakeLevelUpHero"};  // the level to show meanwhile
constexpr Signal<HeroLevelUpOutcome> OnRealLevelUpHero{"OnRealLevelUpHero"};
constexpr Signal<Text, int> OnHeroLevelUpSuccess{"OnHeroLevelUpSuccess"};  // the hero's instance id and level
constexpr Signal<Text> OnHeroResetSuccess{"OnHeroResetSuccess"};           // the hero's instance id
// The data is the number of steps that the blessing has taken so far.
constexpr Signal<int> OnLevelStrengthenSuccess{"OnLevelStrengthenSuccess"};
constexpr Signal<> BuySlotByBlessingSuccess{"BuySlotByBlessingSuccess"};
constexpr Signal<> OnChangedAccumulatedExp{"OnChangedAccumulatedExp"};
constexpr Signal<int> OnSignatureLevelUpSuccess{"OnSignatureLevelUpSuccess"};  // the new level
constexpr Signal<> OnClaimStoryRewardSuccess{"OnClaimStoryRewardSuccess"};
constexpr Signal<Ref<HeroTierComp>> OnOpenSkillTab{"OnOpenSkillTab"};
constexpr Signal<bool> OnShowHideHeroModel{"OnShowHideHeroModel"};  // whether the model is shown
constexpr Signal<Ref<BaseCharacter>> OnTestHeroRespawn{"OnTestHeroRespawn"};
// The data is the page from which the player started the test.
constexpr Signal<PopupHeroInfoParam> OnFinishTestHero{"OnTestHeroFinished"};

// Summons.
constexpr Signal<const ConfigHeroRecord*> OnReceiveHero{"OnReceiveHero"};
constexpr Signal<> OnCardFlipped{"OnCardFlipped"};
constexpr Signal<SummonGains> OnBackAfterSummoned{"OnBackAfterSummoned"};
constexpr Signal<ERace> OnSwitchRaceSuccess{"OnSwitchRaceSuccess"};
constexpr Signal<> OnUseGrandSummon{"OnUseGrandSummon"};
// The data are the ids of the epic and the legendary hero.
constexpr Signal<int, int> OnChangedGrandHero{"OnChangedGrandHero"};

// The set-up of teams. OnClosePopupSetupTeam is also sent after a battle.
constexpr Signal<GameMode> OnShowPopupSetupTeam{"OnShowPopupSetupTeam"};
constexpr Signal<GameMode> OnClosePopupSetupTeam{"OnClosePopupSetupTeam"};
constexpr Signal<> OnClearHeroFormation{"OnClearHeroFormation"};
constexpr Signal<ChooseHeroInfo> OnClickedChooseHero{"OnClickedChooseHero"};
constexpr Signal<int> OnSelectSubFormation{"OnSelectSubFormation"};  // its index in the list
// The data are the saved team's index and its new name.
constexpr Signal<int, Text> OnChangeSubFormationName{"OnChangeSubFormationNameSuccess"};

}  // namespace MessageType

}  // namespace talvenor
