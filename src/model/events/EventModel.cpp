#include "model/events/EventModel.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigEvent.h"
#include "model/events/GameEventType.h"
#include "model/items/ItemRewardType.h"

namespace talvenor {

DESCRIBE(EventModel,
         Member<&Self::timeReset>(0),
         Member<&Self::countDailyActive>(1),
         Member<&Self::endEventTrigger>(2),
         Member<&Self::CumTimeItemEventAFK>(3));

std::string_view EventModel::Item() const {
    return item_ == ItemRewardType::NONE ? std::string_view() : ToString(item_);
}
bool EventModel::IsActivating() const { return type_ && ConfigEvent::IsEventActive(*type_); }
bool EventModel::IsActivatingAndNotConcluded() const {
    return IsActivating() && *type_ != GameEventType::Custom_Bundle &&
           *type_ != GameEventType::The_Lost_Treasure && !ConfigEvent::IsEventConcluded(*type_);
}
int EventModel::FightsLeftToday() const {
    const ConfigEventRecord* window = type_ ? ConfigEvent::GetEvent(*type_) : nullptr;
    return window ? std::max(0, window->maxDailyActive - countDailyActive) : 0;
}
bool EventModel::IsTriggerEventExpired(GameEventType eventType) const {
    return endEventTrigger == 1 && ConfigEvent::IsEventExpired(eventType);
}

void EventModel::OnInitEvent() { endEventTrigger = 1; }
void EventModel::OnEndEvent() {
    endEventTrigger = 0;
    timeReset = UtcTime::Now();
}
void EventModel::OnDailyReset() { countDailyActive = 0; }

}  // namespace talvenor
