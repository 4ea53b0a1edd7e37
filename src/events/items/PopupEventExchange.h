#pragma once

#include "items/ExchangeDialog.h"
#include "model/events/GameEventType.h"

namespace talvenor {

class Label;
class UITooltipComponent;

struct PopupEventExchangeParam {
    GameEventType event = GameEventType::Treasure_Hunter;
};

/// The dialog of an event that trades its own item, such as the treasure hunt or the Lunar festival.
class PopupEventExchange : public DialogWith<PopupEventExchangeParam, ExchangeDialog> {
public:
    Ref<Label> txtTitle, txtTreasure, txtEventTime, txtChallengeTime;
    Ref<UITooltipComponent> tooltipTreasure;  // tells what the item is for
    Ref<SceneObject> btnCollector, notiCollector;

    void OnClickedGetMore();
    void OnClickedShowPopupCollector();

    void Shown() override;
    void OnEscapePress() override;

private:
    const ExchangeEvent& Event() const;
    Stock GetStock() const override;
    void Exchange(const ConfigExchangeItemRecord& offer, int amount) override;
    void ReportToAnalytics(std::string_view reward) const;
    void Show();
    void TimerCountDown();
    void ShowCollectorNotice();
    void MarkAsSeen();
};

}  // namespace talvenor
