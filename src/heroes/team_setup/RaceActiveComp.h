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

/// How many heroes of a race, or of a class, a team has, and which steps of what they gain together that
/// reaches.
class RaceActiveComp : public Component {
public:
    Ref<Image> Icon;
    Ref<Label> txtCountRaceActive;
    Ref<SceneObject> contentNodeActive;  // holds a mark for each step

    // Set by whoever lists them.
    ERace eRace{};
    EClass eClass{};

    const ConfigBuffRaceNewRecord* confBuff = nullptr;  // of the race or the class
    int activeIndex = -1;                               // the highest step reached
    std::string gameTag = "Player";                     // the side

    /// Tells what they gain.
    void OnClickedShowInfo();
    void LoadNodeActive(const ConfigBuffRaceNewRecord& conf, int countActive, std::string_view tag);

    /// A row for each race and class that has reached a step, as children of `content`. A team tells the
    /// races and the classes of each of its heroes.
    static void LoadRaceActiveUI(const Ref<SceneObject>& content, const std::vector<ERace>& races,
                                 const std::vector<EClass>& classes, std::string_view tag = "Player");
    /// The same for a side's units on the board.
    static void LoadRaceActiveUI(const Ref<SceneObject>& content, std::string_view tag);
};

}  // namespace talvenor
