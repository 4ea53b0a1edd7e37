#include "app/tutorial/PopupGuide.h"
#include "app/tutorial/TutorialBaseBehaviour.h"
#include "app/tutorial/TutorialManager.h"
#include "app/tutorial/TutorialMarkers.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Strings.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/values/List.h"
#include "model/data/PFHero.h"

namespace talvenor {

struct PlaceHolder {
    Text rootNameObject;
    Text name;  // or "Heroes_Kha;Heroes_Durin", of which the one of the weakest hero is used
    bool is3DObject = false;
    bool isPopup = false;  // the place is in a dialog that may open later
    Vector2 offset{0};
    Vector2 offsetDialog{0};
    Text text;
    bool completeOnClicked = false;
};

/// Points with a hand at the last of its places that can be seen. The step ends with the main step, or with a
/// tap on a place that has `completeOnClicked`.
class TutorialHandGuideBehaviour : public TutorialBaseBehaviour {
public:
    List<PlaceHolder> listTutorialPlaceHolder = kEmpty;
    float timeIntervalCheck = 0.25f;

    void OnInit() override {
        if (listTutorialPlaceHolder.empty()) return LogError("Empty List Tutorial Place Holder");
        for (const PlaceHolder& place : listTutorialPlaceHolder)
            if (!Follow(place) && place.isPopup) missing_.push_back(&place);
        isReady_ = true;
    }

    void OnUpdate() override {
        if (!isReady_ || (timeToCheck_ += Clock::UnscaledFrameTime()) < timeIntervalCheck) return;
        timeToCheck_ = 0;
        // Looks for widgets again that are gone, because some dialogs are made anew each time, and for
        // widgets with another name: the strongest hero who can still join a team is always called the same.
        std::erase_if(followed_, [this](const Followed& followed) {
            const bool isLost = !followed.object || followed.object->name != followed.name;
            if (isLost) missing_.push_back(followed.place);
            return isLost;
        });
        std::erase_if(missing_, [this](const PlaceHolder* place) { return Follow(*place); });
        PopupGuide& guide = *TutorialManager::Instance()->popupGuide;
        const Followed* seen = nullptr;
        for (const Followed& followed : followed_)
            if (followed.object && IsSeen(*followed.object)) seen = &followed;
        if (seen) {
            guide.ShowHandGuide(seen->object, seen->place->is3DObject, seen->place->offset);
            if (!seen->place->text.empty()) guide.ShowHint(seen->place->text, seen->place->offsetDialog);
        }
        // Only hides what this step has shown, because another step may be using the guide.
        if (!seen && isPointing_) guide.HideHandGuide();
        const bool hasHint = seen && !seen->place->text.empty();
        if (!hasHint && hasHint_) guide.ShowHint("", {0, 0});
        isPointing_ = seen;
        hasHint_ = hasHint;
    }

    bool EndsWithMainStep() const override { return true; }

private:
    struct Followed {
        Ref<SceneObject> object;
        std::string name;
        const PlaceHolder* place;
    };

    /// Returns true if the object is shown, and no question or other dialog covers it.
    static bool IsSeen(const SceneObject& object) {
        const Box* box = object.Get<Box>();
        if (!object.IsShown() || !box) return object.IsShown();
        const auto corners = box->WorldCorners();
        const auto touched = Canvas::TouchedAt(Vector2(corners[0] + corners[2]) * 0.5f);
        return touched.empty() || touched[0]->IsPartOf(object);
    }

    bool Follow(const PlaceHolder& place) {
        const std::string_view name = NameFor(place.name);
        const Ref<SceneObject> object = TutorialMarkers::Find(place.rootNameObject, name);
        if (!object) return false;
        followed_.push_back({object, std::string(name), &place});
        auto* list = object->IsShown() ? object->GetInParents<ScrollView>() : nullptr;
        if (list) list->CenterOnItem(*object->Get<Box>());  // it may be far down
        if (auto* button = object->Get<Button>()) {
            TutorialMarkers::MakeUsable(*button);
            if (place.completeOnClicked)
                button->onClick.Add(Ref(this), [this] {
                    followed_.clear();
                    TutorialManager::Instance()->popupGuide->Hide();
                    Complete();
                });
        }
        return true;
    }

    static std::string_view NameFor(const Text& name) {
        const auto names = Split(name, ';');
        if (names.size() == 1) return name;
        const Items heroes = Me().Inventory.FindFromItemClass("Hero");
        const auto weakest =
            std::ranges::min_element(heroes, {}, [](const ItemRef& hero) { return PFHero::GetLevel(*hero); });
        static Random any(1);
        if (weakest == heroes.end()) return names[any.Int(0, static_cast<int>(names.size()))];
        const std::string wanted = ReplaceAll((*weakest)->ItemId, "hero_", "");
        for (std::string_view one : names)
            if (one.find(wanted) != one.npos) return one;
        return name;
    }

    std::vector<Followed> followed_;
    std::vector<const PlaceHolder*> missing_;
    float timeToCheck_ = 0;
    bool isReady_ = false, isPointing_ = false, hasHint_ = false;
};

DESCRIBE(PlaceHolder,
         MEMBERS(rootNameObject, name, is3DObject, isPopup, offset, offsetDialog, text, completeOnClicked));
DESCRIBE(TutorialHandGuideBehaviour, Extends<TutorialBaseBehaviour>(),
         MEMBERS(listTutorialPlaceHolder, timeIntervalCheck));

}  // namespace talvenor
