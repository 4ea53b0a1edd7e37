#include "model/config/ConfigAvatar.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigAvatarNewRecord, id, itemId, icon);
TABLE(ConfigAvatarNew);
COLUMNS(ConfigAvatarRecord, id, catalogItemId, title, icon, rarity);
TABLE(ConfigAvatar);
COLUMNS(ConfigAvatarFrameRecord, id, icon, effect, itemId, unlockDesc, unlockValue);
TABLE(ConfigAvatarFrame);

int ConfigAvatarFrameRecord::Division() const {
    bool hasDigit = !itemId.empty() && itemId.back() >= '0' && itemId.back() <= '9';
    return id >= 4 && id <= 23 && hasDigit ? itemId.back() - '0' : -1;
}

const ConfigAvatarFrameRecord* ConfigAvatarFrame::GetConfigByItemId(std::string_view itemId) const {
    const ConfigAvatarFrameRecord* frame = Find(&ConfigAvatarFrameRecord::itemId, itemId);
    return frame || Records().empty() ? frame : Records()[0];
}
int ConfigAvatarFrame::GetConfigDivisonById(int id) const {
    const ConfigAvatarFrameRecord* frame = GetConfigById(id);
    return frame ? frame->Division() : -1;
}
int ConfigAvatarFrame::GetConfigDivisonByItemId(std::string_view itemId) const {
    const ConfigAvatarFrameRecord* frame = GetConfigByItemId(itemId);
    return frame ? frame->Division() : -1;
}

}  // namespace talvenor
