/*
 * Small components that pass a state, a picture or a text to widgets on their own object. They
 * look the widget up when they need it, so it has to sit on the same object.
 */
#include "spare/Switches.h"

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Selectable.h"

namespace talvenor {

DESCRIBE(ButtonInteractable, MEMBERS(useInteractable), Member<&Self::imgDisable>().Outside());
DESCRIBE(ToggleExtenComponent, Operation<&Self::SetActiveReverse>());
DESCRIBE(LinkImage, Member<&Self::sourceImg>().Outside());
DESCRIBE(LocalizeParamUtil, MEMBERS(key, param));

bool ButtonInteractable::IsActive() const { return Owner().Get<Selectable>()->IsInteractable(); }

// With useInteractable off, IsActive doesn't follow this call, since it reads the Selectable.
void ButtonInteractable::SetActive(bool active) {
    if (useInteractable) Owner().Get<Selectable>()->SetInteractable(active);
    if (imgDisable) imgDisable->Owner().SetActive(!active);
}

// Copies once per enabling; later changes of the source don't arrive until the next one.
void LinkImage::OnEnabled() {
    Owner().Get<Image>()->SetPicture(sourceImg->GetPicture());
    Owner().SetActive(sourceImg->Owner().IsActive());
}

void LocalizeParamUtil::OnCreated() {
    if (param.empty()) return;
    std::vector<std::string> words;
    // An underscore marks a text key: "UI_FREE" is translated, "10" stays as it is.
    for (const Text& word : param)
        words.push_back(word.find('_') == word.npos ? std::string(word) : Translate(word));
    const std::vector<FormatArgument> arguments(words.begin(), words.end());
    Owner().Get<Label>()->SetText(FormatAll(Translate(key), arguments));
}

}  // namespace talvenor
