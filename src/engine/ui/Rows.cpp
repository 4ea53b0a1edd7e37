#include "engine/ui/Rows.h"

#include <stdexcept>

namespace talvenor {

Ref<SceneObject> detail::TakeRow(SceneObject& holder, int place, int first) {
    Ref<SceneObject> original = holder.Child(first);
    if (!original) throw std::logic_error("\"" + holder.name + "\" holds no row to copy");
    while (holder.ChildCount() <= place) SceneObject::Copy(original, &holder);
    return holder.Child(place);
}

void detail::HideRowsFrom(SceneObject& holder, int place) {
    for (; place < holder.ChildCount(); ++place) holder.Child(place)->SetActive(false);
}

}  // namespace talvenor
