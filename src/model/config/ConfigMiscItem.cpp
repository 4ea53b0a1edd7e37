#include "model/config/ConfigMiscItem.h"

#include "engine/text/Strings.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigMiscItemRecord, id, catalogId, name, description, icon, priority, itemClazz, customData);
TABLE(ConfigMiscItem);

void ConfigMiscItem::RebuildIndex() {
    Map<std::string, const ConfigMiscItemRecord*> items;
    for (ConfigMiscItemRecord* item : records) {
        items.Add(item->catalogId, item);  // throws if it is known
        item->CustomData.clear();
        if (item->customData.empty()) continue;
        for (std::string_view number : Split(item->customData, ';'))
            item->CustomData.push_back(ReadFloat(number));
    }
}

}  // namespace talvenor
