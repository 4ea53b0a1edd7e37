#pragma once

#include "items/ExchangeDialog.h"
#include "model/events/GameEventType.h"

namespace talvenor {

class Label;
class UITooltipComponent;
struct ExchangeEventKind;

/// An event that trades its own item: the treasure hunt, the pumpkin night, the festival of ingots. Each has
/// a design under the name of its dialog, which says the event.
class PopupEventExchange : public ExchangeDialog {
public:
    GameEventType eventType{};
    Ref<Label> txtTreasure, txtEventTime, txtChallengeTime;
    Ref<UITooltipComponent> tooltipTreasure;  // tells what the item is good for
    Ref<SceneObject> btnCollector, notiCollector;

    void OnClickedGetMore();
    void OnClickedShowPopupCollector();

    void Shown() override;
    void OnEscapePress() override;

private:
    Stock GetStock() const override;
    void Exchange(const ConfigExchangeItemRecord& offer, int amount) override;
    void Show();
    void TimerCountDown();
    void CheckCollector();
    void MarkAsSeen();
    const ExchangeEventKind& Kind() const;
};

}  // namespace talvenor
