#include "heroes/collection/RaceBackground.h"

#include <array>

#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "engine/ui/Image.h"
#include "engine/values/FindBy.h"
#include "model/heroes/ERace.h"

namespace talvenor {

void ShowRaceBackground(const Ref<Image>& ground, ERace race, Ref<Image> land) {
    struct Light {
        ERace race;
        Color color;
    };
    static const std::array kLights{
        Light{ERace::Beast, {0.84f, 0.56f, 0.26f}},  Light{ERace::Elf, {0.36f, 0.66f, 0.42f}},
        Light{ERace::Goblin, {0.34f, 0.62f, 0.66f}}, Light{ERace::Human, {0.38f, 0.55f, 0.85f}},
        Light{ERace::Undead, {0.53f, 0.43f, 0.73f}}, Light{ERace::Demon, {0.76f, 0.36f, 0.36f}},
        Light{ERace::Naga, {0.25f, 0.62f, 0.78f}},   Light{ERace::God, {0.85f, 0.7f, 0.38f}}};
    const Light* known = FindBy(kLights, &Light::race, race);
    const Light& light = known ? *known : kLights.back();
    if (!ground) return;
    ground->SetColor(light.color);
    if (const auto child = ground->Owner().FindChild("Land")) land = child->Get<Image>();
    if (land) land->SetPicture("place_" + ToLower(ToString(light.race)));
}

}  // namespace talvenor
