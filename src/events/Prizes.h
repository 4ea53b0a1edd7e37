#pragma once

#include <string>
#include <string_view>

namespace talvenor {

struct GiftPack;

/// What rewards are called; nothing for an unknown one.
std::string NameOfPrize(std::string_view itemId);
/// Presents them to the player. One after the other: the dialog first has to be free.
void ShowPrize(const GiftPack& reward, bool hasParticles = true);
bool IsPrizeOpen();

}  // namespace talvenor
