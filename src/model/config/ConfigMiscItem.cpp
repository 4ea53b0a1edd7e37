#include "model/config/ConfigMiscItem.h"

#include "engine/text/Strings.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigMiscItemRecord, id, catalogId, name, description, icon, priority, itemClazz, customData);
TABLE(ConfigMiscItem);

void ConfigMiscItem::RebuildIndex() {
    for (ConfigMiscItemRecord* item : records) {
        item->CustomData.clear();
        if (item->customData.empty()) continue;
        for (std::string_view number : Split(item->customData, ';'))
            item->CustomData.push_back(ReadFloat(number));
    }
}

}  // namespace talvenor
