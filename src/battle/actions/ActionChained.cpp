/*
 * Grows chains of units step by step and applies actions to each newly reached end. Act starts the
 * chains and makes a first pass that only extends them; DoUpdate then makes one pass per interval
 * until every chain has ended. In a pass, ChainNext hits the end of a chain, looks for the next
 * unit and draws a line to it. Actions may run Remove or Reset in the middle of a pass, so the
 * chain list can shrink under the loop.
 */
#include "battle/actions/ActionChained.h"

#include <algorithm>

#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/ProfileDummyHero.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "model/config/ConfigEffectSkill.h"
#include "model/config/GameConfigManager.h"
#include "platform/PlatformUtils.h"

namespace talvenor::KSkill {
namespace {

// Loads an effect once. It stays null when headless, without a usage or without a record, so users
// of the effect must cope with null.
void LoadEffect(std::shared_ptr<VfxOnMarker>& effect, const std::string& usage) {
    if (effect || usage.empty() || PlatformUtils::IsHeadless()) return;
    const auto records = GameConfigManager::configEffectSkill->GetConfigsByUsage(usage);
    if (records.empty()) return;
    effect = std::make_shared<VfxOnMarker>(3.0f, records[0]->PrefabName, records[0]->DummyName,
                                           records[0]->IsLocal);
}

}  // namespace

void ActionChained::FetchFx() {
    LoadEffect(vfxEffectHit, effectHit);
    LoadEffect(vfxEffectChainLine, effectChainLine);
}

void ActionChained::Act(Caster by, const Characters& targets, const Visitors&) {
    currentCooldown = 0;
    caster = by.As<BaseCharacter>();
    FetchFx();
    if (targets.empty()) return;
    cooldownNextChain = CooldownNextTargetInChain;
    // Starts a chain only at the first occurrence of a target: A, B, A gives two chains.
    for (size_t i = 0; i < targets.size(); ++i)
        if (std::find(targets.begin(), targets.begin() + static_cast<std::ptrdiff_t>(i), targets[i]) ==
            targets.begin() + static_cast<std::ptrdiff_t>(i))
            currentChains.push_back({.currentTargets = {targets[i]}});
    ChainNext(false);
    canUpdate = true;
}

void ActionChained::DoUpdate(Caster, const Characters&, float deltaTime, const Visitors&) {
    if (IsCompleted) return;
    if (!canUpdate) return Completed();
    cooldownNextChain -= deltaTime;
    currentCooldown -= deltaTime;
    if (cooldownNextChain > 0) return;
    // Must come before ChainNext, which uses this value for the growth cooldown and the life of
    // the line. Time past zero is not carried over: with 0.5 and steps of 0.4, passes come at 0.8
    // and 1.6.
    cooldownNextChain = CooldownNextTargetInChain;
    ChainNext(true);
    // An empty list counts as ended too, so the action also completes when a hit has cleared the
    // chains.
    if (std::ranges::all_of(currentChains, &Chain::chainEnded)) Completed();
}

void ActionChained::ChainNext(bool isApply) {
    for (size_t i = 0; i < currentChains.size(); ++i) {
        if (currentChains[i].chainEnded || currentCooldown > 0) continue;
        const Ref<ICharacter> end = currentChains[i].currentTargets.back();
        if (!end) {
            currentChains[i].chainEnded = true;
            continue;
        }
        if (isApply && end != currentChains[i].Current_) {
            currentChains[i].Current_ = end;
            ApplyActions({end});
            if (i >= currentChains.size()) return;  // the hit interrupted the skill and cleared the chains
        }
        if (vfxEffectHit) vfxEffectHit->SpawnBasedOnDummy(end->GetTransform());
        // Taken only after the actions have run, since they may change the list and leave an
        // earlier reference dangling.
        Chain& chain = currentChains[i];
        // With a maximum of 3, a chain from A adds B, then hits B and adds C, then hits C and
        // ends.
        const bool isFull = static_cast<int>(chain.currentTargets.size()) >= MaxTargetToChain;
        const Ref<ICharacter> next = isFull ? nullptr : FindNextTarget(chain);
        if (!next) {
            chain.chainEnded = true;
            continue;
        }
        chain.currentTargets.push_back(next);
        DrawLine(end, next);
        // Makes the remaining chains wait for a later pass while the interval is positive.
        currentCooldown = cooldownNextChain;
    }
}

// Searches around the last unit and returns the first one not yet in this chain; other chains may
// hold it already. Null ends the chain.
Ref<ICharacter> ActionChained::FindNextTarget(const Chain& chain) {
    found_.clear();
    if (FindTargetToChain && caster)
        FindTargetToChain->Func(caster, chain.currentTargets.back()->Position(), found_);
    for (const Ref<ICharacter>& unit : found_)
        if (std::ranges::find(chain.currentTargets, unit) == chain.currentTargets.end()) return unit;
    return nullptr;
}

void ActionChained::DrawLine(const Ref<ICharacter>& from, const Ref<ICharacter>& to) {
    const Ref<SceneObject> effect = SpawnAt(vfxEffectChainLine, kOrigin);
    if (!effect) return;
    VFXSettings::Stretch(effect, ProfileDummyHero::Torso(from), ProfileDummyHero::Torso(to));
    After(cooldownNextChain, effect, [effect] { effect->Get<EffectBehaviour>()->StopEffect(); });
}

void ActionChained::ApplyActions(const Characters& units) { ActAll(actionsToApply, caster, units, {}); }

// Goes by the units in the chains, not by the targets passed in, because the chains have reached
// others since.
void ActionChained::Remove(Caster, const Characters&, const Visitors&) {
    canUpdate = false;
    for (const Chain& chain : currentChains)
        for (const Ref<Action>& action : actionsToApply)
            if (action) action->Remove(caster, chain.currentTargets, {});
    currentChains.clear();
}
void ActionChained::Reset() {
    canUpdate = false;
    currentChains.clear();
}
void ActionChained::TurnOffVfx() { TurnOff(vfxEffectHit, vfxEffectChainLine); }

}  // namespace talvenor::KSkill

namespace talvenor {
using KSkill::ActionChained;
DESCRIBE(ActionChained,
         MEMBERS(FindTargetToChain, MaxTargetToChain, CooldownNextTargetInChain, actionsToApply, effectHit,
                 effectChainLine));
}  // namespace talvenor
