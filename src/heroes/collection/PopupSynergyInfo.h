#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Image;
class Label;
struct ConfigBuffRaceNewRecord;

struct PopupSynergyInfoParam {
    const ConfigBuffRaceNewRecord* synergy = nullptr;
    bool isRace = true;

    bool IsComplete() const { return synergy != nullptr; }
};

/// What heroes of a race or class gain by their number, and a list of these heroes, the player's own first.
class PopupSynergyInfo : public DialogWith<PopupSynergyInfoParam> {
public:
    Ref<Label> txt_synergy_name, txt_synergy_title, txtCounters;
    Ref<Image> img_type;
    Ref<SceneObject> bonus_content, heroes_content;

    void Shown() override;

private:
    /// Lists the heroes, and returns how many of them the player has.
    int LoadHeroes(const Param& param);
};

}  // namespace talvenor
