#include "social/League.h"

#include <cstdlib>

#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigTournament.h"
#include "model/config/GameConfigManager.h"
#include "model/pvp/LeagueTournament.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

std::optional<League> League::Of(int tournamentPoints) {
    const auto* row = GameConfigManager::configTournament->GetConfigByTournamentPoint(tournamentPoints);
    if (!row) return std::nullopt;
    const size_t end = row->name.find('_');  // "Gold_3"
    const std::string league = row->name.substr(0, end), word = ToUpper(league);
    const int step = end == row->name.npos ? 0 : std::atoi(row->name.c_str() + end + 1);
    return League{.name = Translate(word == "GOLD" ? "UI_GOLD_LEAGUE" : "UI_" + word, step),
                  .picture = "img_league_" + ToLower(league),
                  .color = GameUtils::GetColorByLeague(
                      ParseEnum<LeagueTournament>(word).value_or(LeagueTournament::NOVICE))};
}

void League::Show(int tournamentPoints, const Ref<Label>& label, const Ref<Image>& emblem) {
    const std::optional<League> league = Of(tournamentPoints);
    if (!league) return;
    if (label) {
        label->SetText(league->name);
        label->SetColor(league->color);
    }
    if (emblem) emblem->SetPicture(league->picture);
}

}  // namespace talvenor
