#include "engine/ui/Graphic.h"

#include "engine/describe/Describe.h"
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"

namespace talvenor {

DESCRIBE(Graphic, Member<&Self::color_>("color"), Member<&Self::takesTouches_>("takesTouches"));
DESCRIBE(GroupAlpha, MEMBERS(alpha, takesTouches));
DESCRIBE(Mask);

Box& Graphic::GetBox() const { return Owner().GetOrAdd<Box>(); }

void Graphic::OnCreated() { GetBox(); }

void Graphic::OnCopied(const Component& original) {
    material_ = static_cast<const Graphic&>(original).material_;
}

Color Graphic::FinalColor() const {
    const Color color = color_ * tint;
    return material_ ? material_->ApplyTo(color) : color;
}

}  // namespace talvenor
