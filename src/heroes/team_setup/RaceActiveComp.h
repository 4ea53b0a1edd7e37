#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace talvenor {

class Image;
class Label;
enum class EClass : int16_t;
enum class ERace : int16_t;
struct ConfigBuffRaceNewRecord;

/// Shows how many heroes of a race or class a team has, and the steps of their synergy.
class RaceActiveComp : public Component {
public:
    Ref<Image> Icon;
    Ref<Label> txtCountRaceActive;
    Ref<SceneObject> contentNodeActive;  // holds a mark for each step

    // Set by the code that lists them.
    ERace eRace{};
    EClass eClass{};

    const ConfigBuffRaceNewRecord* confBuff = nullptr;  // of the race or the class
    int activeIndex = -1;                               // the step that gives a bonus
    std::string gameTag = "Player";                     // the side

    /// Opens the dialog that explains the synergy.
    void OnClickedShowInfo();
    void LoadNodeActive(const ConfigBuffRaceNewRecord& conf, int countActive, std::string_view tag);

    /// Fills `content` with a row for each race and class with enough heroes for the first step. `races` and
    /// `classes` have an entry for each hero of the team.
    static void LoadRaceActiveUI(const Ref<SceneObject>& content, const std::vector<ERace>& races,
                                 const std::vector<EClass>& classes, std::string_view tag = "Player");
    /// Fills `content` in the same way, for the units that a side has on the board.
    static void LoadRaceActiveUI(const Ref<SceneObject>& content, std::string_view tag);
};

}  // namespace talvenor
