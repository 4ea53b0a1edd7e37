#pragma once

#include <string>
#include <string_view>

namespace talvenor {

struct GiftPack;

/// Returns a reward's name, or an empty text for some kinds of items, such as skins.
std::string NameOfPrize(std::string_view itemId);
/// Shows a reward to the player. Wait until IsPrizeOpen() is false before you show the next one.
void ShowPrize(const GiftPack& reward, bool hasParticles = true);
bool IsPrizeOpen();

}  // namespace talvenor
