#include "Wares.h"

#include <stdexcept>

#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Resources.h"
#include "engine/values/Map.h"
#include "foundation/Utils.h"

namespace talvenor {

DESCRIBE(backend::Ware, Member<&Self::itemId>(), Member<&Self::quantity>(), Member<&Self::price>(),
         Member<&Self::saleOff>());

namespace backend {

List<Ware> PickRandomWares(std::string_view store, size_t most) {
    const auto json = Resources::Load<TextAsset>("Stores");
    if (!json) throw std::runtime_error("content/handmade/Stores.json is missing");
    List<Ware> wares = FromJson<Map<Text, List<Ware>>>(json->text)->Get(Text(store));
    Utils::Shuffle(wares);
    if (wares.size() > most) wares.resize(most);
    return wares;
}

}  // namespace backend
}  // namespace talvenor
