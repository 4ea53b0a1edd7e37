#include "model/config/ConfigWorldMap.h"

#include <algorithm>

#include "engine/text/Strings.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {
namespace {

Vector2 ReadPosition(std::string_view cell) {
    std::vector<std::string_view> parts = Split(cell, ';');
    if (cell.empty() || parts.size() < 2) return {};
    return {ReadFloat(parts[0]), ReadFloat(parts[1])};
}

}  // namespace

COLUMNS(ConfigWorldMapRecord, id, arenaId, imgName, chapter, imgNodePos, castleName, castlePos);
TABLE(ConfigWorldMap);

float ConfigWorldMapRecord::GetXPos() const { return ReadPosition(imgNodePos).x; }
float ConfigWorldMapRecord::GetYPos() const { return ReadPosition(imgNodePos).y; }
Vector2 ConfigWorldMapRecord::GetCastlePos() const { return ReadPosition(castlePos); }

const ConfigWorldMapRecord* ConfigWorldMap::GetConfigByChapter(int chapter) const {
    for (const ConfigWorldMapRecord* node : Records())
        if (std::ranges::count(ReadInts(node->chapter), chapter)) return node;
    return nullptr;
}

std::string ConfigWorldMap::GetMapNameById(int id) const {
    const ConfigWorldMapRecord* node = GetConfigById(id);
    if (node && !node->imgName.empty()) return node->imgName;
    return Records().empty() ? "" : Records()[0]->imgName;
}

}  // namespace talvenor
