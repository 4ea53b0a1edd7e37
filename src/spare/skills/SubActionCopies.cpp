/*
 * Runs a separate copy of a group of actions for each start, so that several can overlap. Start
 * takes a finished copy from done_ or makes one, DoUpdate advances the running ones and moves the
 * completed back to done_.
 */
#include "spare/skills/SubActionCopies.h"

#include <utility>

namespace talvenor::KSkill {

void SubActionCopies::Start(const SubActionOT& original, Caster caster, const Ref<ICharacter>& unit,
                            const Visitors& extra) {
    if (done_.empty()) done_.push_back(std::make_shared<SubActionOT>());
    const std::shared_ptr<SubActionOT> copy = done_.back();
    done_.pop_back();
    *copy = original;
    // Must come before DoSubAct, so the run works on the copy's own sub-actions.
    copy->CopySubActions();
    copies_.push_back(copy);
    copy->DoSubAct(caster, {unit}, extra);
}
void SubActionCopies::DoUpdate(Caster caster, const Characters& targets, float deltaTime,
                               const Visitors& extra) {
    // The index and the local pointer stay valid even if an update calls Start and copies_ grows.
    for (size_t i = 0; i < copies_.size(); ++i) {
        const auto copy = copies_[i];
        copy->DoSubUpdate(caster, targets, deltaTime, extra);
    }
    std::erase_if(copies_, [this](const auto& copy) {
        if (copy->IsCompleted()) done_.push_back(copy);
        return copy->IsCompleted();
    });
}
void SubActionCopies::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    for (const auto& copy : copies_) copy->RemoveSubAct(caster, targets, extra);
}
void SubActionCopies::Reset() {
    // Empties the list first, so a call back into this object finds no old copies.
    for (const auto& copy : std::exchange(copies_, {})) copy->ResetSubAct();
}

}  // namespace talvenor::KSkill
