#include "modes/castle_lord/UICastleLordResourceComp.h"

#include <iterator>
#include <string>

#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigCastleLord.h"

namespace talvenor {

DESCRIBE(UICastleLordResourceComp, MEMBERS(imgResource, txtResourceRate));

void UICastleLordResourceComp::ShowAll(const ConfigCastleLordRecord& castle,
                                       const Ref<SceneObject>& pnlResources) {
    Rows(pnlResources, castle.dictResource.size() + 1, [&](int i, UICastleLordResourceComp& row) {
        if (i == 0) {
            row.imgResource->SetupItem(MakeItemDetail("CurrentFamePoint", 0));
            return row.txtResourceRate->SetText(std::to_string(castle.famePointPerMin) + "/m");
        }
        const auto& [item, rate] = *std::next(castle.dictResource.begin(), i - 1);
        row.imgResource->SetupItem(MakeItemDetail(item, 0));
        row.txtResourceRate->SetText(rate);
    });
}

}  // namespace talvenor
