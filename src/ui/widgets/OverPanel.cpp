#include "ui/widgets/OverPanel.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(OverPanel, Operation<&Self::Hide>());
DESCRIBE(KeepsTaps);

void OverPanel::Open() { Owner().SetActive(true); }
void OverPanel::Hide() { Owner().SetActive(false); }

}  // namespace talvenor
