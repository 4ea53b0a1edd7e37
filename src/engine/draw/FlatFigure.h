#pragma once

#include <string>

#include "engine/draw/Material.h"

namespace talvenor {

ENUM(FigureWeapon, uint8_t, ByName, None, Sword, Axe, Staff, Bow, Daggers, Hammer)

/// Stands in for a model that does not exist: a little person with a colour and a name, who breathes, walks,
/// strikes, casts and falls as the animator of the object says. No two names look quite the same.
class FlatFigure : public Renderer {
public:
    std::string title;        // written below the feet; also decides on hair, hat and the like
    Color color{0, 0, 0, 0};  // of the clothes; chosen by the title when it is clear
    FigureWeapon weapon = FigureWeapon::ByName;
    float height = 2;
    bool showsTitle = true;
    // Whatever happens to it:
    float lift = 0;                             // of its place above the ground, where its shadow stays
    static constexpr float kSeenHeight = 0.5f;  // the share of it that is seen, from above as it is
    float alpha = 1;
    bool isStone = false;  // grey and still

    void Draw(Painter& painter, const Camera* camera) override;
};

}  // namespace talvenor
