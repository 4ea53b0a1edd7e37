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

/// What a race or a class gains by numbers, and its heroes: those that the player has come first.
class PopupSynergyInfo : public DialogWith<PopupSynergyInfoParam> {
public:
    Ref<Label> txt_synergy_name, txt_synergy_title, txtCounters;
    Ref<Image> img_type;
    Ref<SceneObject> bonus_content, heroes_content;

    void Shown() override;

private:
    /// Answers how many of them the player has: the steps that these reach are highlighted.
    int LoadHeroes(const Param& param);
};

}  // namespace talvenor
