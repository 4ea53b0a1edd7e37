#include "spare/SceneComponentBase.h"

#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/text/Strings.h"
#include "engine/time/After.h"

namespace talvenor {

void SceneComponentBase::Invoke(std::string_view task, float time) {
    const Description* type = Description::Of(typeid(*this));
    const Operation* operation = type ? type->FindOperation(task) : nullptr;
    if (!operation || !operation->call)
        return LogError("{} has no operation {}", ReadableName(typeid(*this).name()), task);
    After(time, Ref<SceneComponentBase>(this),
          [this, operation] { operation->Call(dynamic_cast<void*>(this)); });
}

Ref<SceneObject> SceneComponentBase::FindInChildren(const Ref<SceneObject>& t, std::string_view name) {
    std::string wanted = ToLower(name);
    for (int i = 0; i < t->ChildCount(); ++i)
        if (Ref<SceneObject> child = t->Child(i); ToLower(child->name) == wanted) return child;
    for (int i = 0; i < t->ChildCount(); ++i)
        if (Ref<SceneObject> found = FindInChildren(t->Child(i), name)) return found;
    return nullptr;
}

}  // namespace talvenor
