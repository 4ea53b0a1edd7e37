#include "model/modes/Quest.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"

namespace talvenor {

DESCRIBE(Quest, Member<&Quest::data>().OnlyJsonMember());

Quest Quest::Make(int id) {
    Quest quest;
    quest.data = {id, 0, 0, UtcTime::HoursFromBegin2020()};
    return quest;
}

void Quest::FillNewData(const List<int>& numbers) {
    if (data.size() < numbers.size()) data = List<int>(numbers.size());
    std::ranges::copy(numbers, data.begin());
}

}  // namespace talvenor
