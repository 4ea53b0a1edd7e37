#include "modes/trail/AscensionChest.h"

#include <algorithm>
#include <string>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "modes/trail/MyTrail.h"

namespace talvenor {

DESCRIBE(AscensionChest, MEMBERS(imgChest, imgReady, imgClaimed), Operation<&Self::OnClick>());

const char* AscensionChest::PictureOf(int reward) {
    constexpr const char* kPictures[] = {"chest_wooden", "chest_silver", "chest_golden"};
    return kPictures[std::clamp(reward, 0, 2)];
}

void AscensionChest::Show(int floor, int reward) {
    const auto trail = MyTrail();
    const bool isClaimed = trail->IsClaimed(floor, reward);
    imgChest->SetPicture(PictureOf(reward) + std::string(isClaimed ? "_empty_2" : ""));
    imgReady->SetActive(!isClaimed && trail->IsEarned(floor, reward));
    imgClaimed->SetActive(isClaimed);
}

}  // namespace talvenor
