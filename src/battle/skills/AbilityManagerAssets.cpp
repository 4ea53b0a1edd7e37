// Finds abilities and skill records by name, and keeps the copies that battles run on.

#include <algorithm>
#include <limits>

#include "battle/skills/AbilityManager.h"
#include "battle/skills/BaseAbility.h"
#include "battle/skills/CBehaviour.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillTrigger.h"
#include "engine/core/Log.h"
#include "engine/describe/Copy.h"
#include "engine/io/Content.h"
#include "engine/time/Clock.h"

namespace talvenor {
namespace {

// Changes only the letters a to z, by subtracting 32 ('a' is 97, 'A' is 65). Other bytes stay as
// they are, whatever the locale is.
std::string UpperCase(std::string_view text) {
    std::string upper(text);
    std::ranges::transform(upper, upper.begin(), [](char c) { return c >= 'a' && c <= 'z' ? c - 32 : c; });
    return upper;
}

/// Returns the paths of the skill assets by their upper-case names. The map is filled by the first search,
/// and cleared when content changes.
Map<std::string, std::string>& SkillPaths() {
    // The map is never freed, so the listener below can clear it at any time, even while static
    // objects are being destroyed.
    static auto& paths = *new Map<std::string, std::string>(kEmpty);
    return paths;
}
// The comma expression adds the listener when the program starts. The constant itself only gives
// it a place to run.
const bool isListening = (Content::OnChanged().Add([](const std::string&) { SkillPaths().clear(); }), true);

/// Finds a skill asset by name, ignoring case. Each is loaded once.
Ref<Asset> FindSkillAsset(std::string_view name) {
    Map<std::string, std::string>& paths = SkillPaths();
    if (paths.empty())
        for (const std::string& path : Assets::PathsBelow("Skills")) {
            // "Skills/Fire/Burn" gets the key "BURN". A path without a slash is used whole,
            // because npos + 1 is 0. If two assets share a name, the first path wins.
            std::string key = UpperCase(path.substr(path.rfind('/') + 1));
            if (!paths.Contains(key)) paths[key] = path;
        }
    const std::string* path = paths.Find(UpperCase(name));
    return path ? Assets::Load(*path) : nullptr;
}

}  // namespace

Ref<BaseAbility> AbilityManager::GetAbility(std::string_view name) {
    // An asset of another type counts as missing too, and is logged. Get stays silent in both
    // cases.
    Ref<BaseAbility> ability = FindSkillAsset(name).As<BaseAbility>();
    if (!ability) LogError("Missing skill {}", name);
    return ability;
}

Ref<DataSkill> AbilityManager::Get(std::string_view name) { return FindSkillAsset(name).As<DataSkill>(); }

Ref<KScriptableObject> KScriptableObject::DeepCopy() {
    std::unique_ptr<Object> copy = Copy(*this);
    auto* asset = dynamic_cast<KScriptableObject*>(copy.get());
    if (!asset) return nullptr;
    // Released only after the cast has succeeded, so that a copy of the wrong type is still freed
    // on the early return.
    copy.release();
    asset->path = path;
    // The copy has its owner before CopyParts runs, which may make further copies.
    AbilityManager::Instance().Keep(std::unique_ptr<KScriptableObject>(asset));
    asset->CopyParts();
    return asset;
}

bool KScriptableObject::Renew(KScriptableObject& copy) const {
    if (!talvenor::Renew(*this, copy)) return false;
    copy.BeginNewLife();
    copy.CopyParts();
    return true;
}

void BattleCopies::GiveBack(const Ref<KScriptableObject>& copy) {
    // Make accepts an entry only in a later step than this one: given back in step 100, it can be
    // used from step 101.
    for (Entry& entry : all_)
        if (entry.copy == copy) entry.freeSince = Clock::Steps();
}
void BattleCopies::Renew() {
    // -1 lies before any step, so Make may take these entries at once, provided that the copies
    // themselves are free.
    for (Entry& entry : all_) entry.freeSince = -1;
}
bool BattleCopies::AreFree() const {
    return std::ranges::all_of(all_, [](const Entry& entry) { return !entry.copy || entry.copy->IsFree(); });
}

Ref<KScriptableObject> BattleCopies::Make(KScriptableObject& original) {
    // The largest number is never below the current step, so an entry stays taken until GiveBack
    // or Renew changes it.
    constexpr int64_t kNever = std::numeric_limits<int64_t>::max();
    for (size_t i = 0; i < all_.size(); ++i) {
        Entry& entry = all_[i];
        if (entry.original != original.GetIdentity() || entry.freeSince >= Clock::Steps()) continue;
        KScriptableObject* copy = entry.copy.Get();
        if (!copy || !copy->IsFree() || !original.Renew(*copy)) continue;
        // Indexed again instead of using `entry`, which would dangle if renewing the parts had
        // added to this vector.
        all_[i] = {original.GetIdentity(), copy, kNever};
        return copy;
    }
    Ref<KScriptableObject> copy = original.DeepCopy();
    all_.push_back({original.GetIdentity(), copy, kNever});
    return copy;
}

DESCRIBE(DataSkill,
         MEMBERS(Index, AbilityName, type, CameraShakeWhenInit, ShakeWhenLaunch, Triggers, IsJustOne,
                 isMultiAbility, IsCompletedWhenAbilityCompleted, casting, perform, NumberOfUses,
                 IsPerformWhenInterrupt, CanLaunchWhenPerform));
DESCRIBE(DataSkillHasTriggerBasedOnLevel, Extends<DataSkill>(), MEMBERS(TriggersLevel2, TriggersLevel3));

}  // namespace talvenor
