#include "Bundles.h"

#include <stdexcept>

#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Resources.h"
#include "engine/values/OrEmpty.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"

namespace talvenor {

namespace backend {
struct BundleText {
    Text name;
    Map<Text, int> contents = kEmpty;
};
}  // namespace backend
DESCRIBE(backend::BundleText, Member<&Self::name>(), Member<&Self::contents>());

namespace backend {

const Map<Text, GiftPack>& Bundles() {
    static const Map<Text, GiftPack> all = [] {
        const auto json = Resources::Load<TextAsset>("Bundles");
        if (!json) throw std::runtime_error("content/handmade/Bundles.json is missing");
        Map<Text, GiftPack> bundles = kEmpty;
        auto texts = FromJson<Map<Text, BundleText>>(json->text);
        for (const auto& [id, text] : *texts) {
            GiftPack& bundle = bundles[id];
            bundle.Name = text.name;
            for (const auto& [item, amount] : text.contents)
                if (item == "vipExp")
                    bundle.IncVipExp(amount);
                else
                    bundle.AddItems({{item, amount}});
        }
        return bundles;
    }();
    return all;
}

GiftPack Bundle(std::string_view catalogId) { return OrEmpty(Bundles().Find(catalogId)); }
GiftPack Bundle(const ConfigBeginnerAndAdvancePackRecord& pack) {
    return pack.catalogId.empty() ? pack.ConvertToGiftPack() : Bundle(pack.catalogId);
}

}  // namespace backend
}  // namespace talvenor
