#include "heroes/share/CardFan.h"

#include <algorithm>
#include <cmath>
#include <deque>

#include "model/config/ConfigHero.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

std::vector<CardFan::Card> CardFan::Spread(const List<const ConfigHeroRecord*>& heroes) {
    constexpr float kHighlight = 1.4f, kHalf = 820;       // the best cards' scale, and half the fan's width
    constexpr float kBetweenHighlights = 270, kTilt = 2;  // from card to card, in pixels and in degrees

    std::deque<const ConfigHeroRecord*> row, highlights;
    const ConfigHeroRecord* best = nullptr;
    for (const ConfigHeroRecord* hero : heroes) {
        if (hero->GetHeroRarity() <= ItemRarity::Rare) continue;
        if (!best && hero->GetHeroRarity() >= ItemRarity::Legendary)
            best = hero;
        else
            highlights.size() % 2 ? highlights.push_front(hero) : highlights.push_back(hero);
    }
    if (best) highlights.insert(highlights.begin() + static_cast<ptrdiff_t>(highlights.size() / 2), best);
    row = highlights;
    int others = 0;
    for (const ConfigHeroRecord* hero : heroes)
        if (hero->GetHeroRarity() <= ItemRarity::Rare)
            others++ % 2 ? row.push_front(hero) : row.push_back(hero);

    const int left = others / 2, right = others - left, large = static_cast<int>(highlights.size());
    const float inner = static_cast<float>(large) * kBetweenHighlights / 2;  // half the width of large cards
    const float step = others ? (kHalf - inner) / static_cast<float>(right) : 0;
    std::vector<Card> cards;
    for (int i = 0; i < static_cast<int>(row.size()); ++i) {
        const bool isLarge = i >= left && i < left + large;
        const float fromMiddle = static_cast<float>(i) - static_cast<float>(row.size() - 1) / 2;
        const float x =
            isLarge ? (static_cast<float>(i - left) - static_cast<float>(large - 1) / 2) * kBetweenHighlights
            : i < left ? -inner - (static_cast<float>(left - i) - 0.5f) * step
                       : inner + (static_cast<float>(i - left - large) + 0.5f) * step;
        const float tilt = -fromMiddle * kTilt;
        cards.push_back({row[i],
                         {x, -std::abs(x) * std::sin(std::abs(tilt) * 0.0174533f)},
                         tilt,
                         isLarge ? kHighlight : 1});
    }
    std::ranges::stable_sort(cards, std::greater(), [](const Card& card) { return std::abs(card.place.x); });
    return cards;
}

}  // namespace talvenor
