#pragma once

#include "engine/describe/Description.h"
#include "engine/describe/TypeOf.h"

namespace talvenor {

/// Makes every record that a new section of the player's data holds.
template <class Section>
void CreateRecords(Section& section) {
    for (const Field& field : DescriptionOf<Section>().Fields())
        if (field.type->kind == Kind::Shared) field.type->container->renew(field.In(&section), 1);
}

}  // namespace talvenor
