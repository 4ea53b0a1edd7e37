#pragma once

#include <nlohmann/json.hpp>
#include <string>

namespace talvenor {

/// Lays the elements of a plain screen out as a designer has planned it. A plan is a column; a list in it is
/// a row, and a list in a row a column again:
///
///     ["txtSeason", ["txtTickets", "txtGems"], {"pnlFight": ["txtPower", "btnFight"]}, "UI_REWARD",
///     "itemGrid"]
///
/// A name can bring values: {"btnFight": "mainButton"} sets its look, {"txtPower": {"Label": {...}}}
/// overrides some of its values, {"pnlFight": [...]} puts these elements into it, as a row or column of their
/// own. A new name that brings an object or a list makes a new element; "UI_REWARD" is a heading, "" takes
/// the room that is left.
class Arrangement {
public:
    using Json = nlohmann::ordered_json;

    /// `file` is for the log.
    Arrangement(Json elements, std::string file);

    /// Returns an element for each line of a plan, from top to bottom.
    Json Lines(const Json& plan);
    /// Returns an element as a card over the rest of the screen, with the look "popover". It is hidden until
    /// code shows it.
    Json Over(const std::string& name, const Json& plan);
    /// Returns a hidden element with the elements that no plan has placed. They have to exist because code
    /// refers to them.
    Json TakeUnplaced();

private:
    Json Place(const Json& part, bool isInRow);
    Json Named(const std::string& name, const Json& values, bool isInRow);
    static Json TakeOut(Json& elements, const std::string& name);

    Json elements_;
    std::string file_;
};

}  // namespace talvenor
