#include "model/config/ZKConfigDataTable.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/describe/Description.h"
#include "engine/describe/Json.h"
#include "engine/describe/TableRow.h"
#include "engine/io/Resources.h"

namespace talvenor {
namespace {

/// Removes the next line from the text and returns it. A line ends with LF, CR LF or CR.
std::string_view TakeLine(std::string_view& text) {
    size_t end = std::ranges::find_if(text, [](char c) { return c == '\n' || c == '\r'; }) - text.begin();
    std::string_view line = text.substr(0, end);
    text.remove_prefix(text.substr(end).starts_with("\r\n") ? end + 2 : std::min(end + 1, text.size()));
    return line;
}

void Split(std::string_view line, std::vector<std::string_view>& cells) {
    cells.clear();
    for (size_t tab; (tab = line.find('\t')) != line.npos; line.remove_prefix(tab + 1))
        cells.push_back(line.substr(0, tab));
    cells.push_back(line);
}

}  // namespace

IZKConfigDataTable::~IZKConfigDataTable() {
    for (void* record : all_) record_.Destroy(record);
}

void IZKConfigDataTable::LoadFromAssetPath(std::string_view path) {
    auto asset = Resources::Load<TextAsset>(path);
    if (!asset) return LogInfo("Load config {} not found or not readable", path);
    LoadRows(asset->text, "Load config " + std::string(path));
}

void IZKConfigDataTable::LoadFromTextAsset(const TextAsset& asset) {
    LoadRows(asset.text, "Load textasset " + asset.name);
}

void IZKConfigDataTable::LoadRows(std::string_view text, const std::string& source) {
    size_t columns = record_.Fields().size();
    std::vector<void*> records = records_;
    std::vector<std::string_view> cells;
    TakeLine(text);
    for (int line = 1; !text.empty(); ++line) {
        Split(TakeLine(text), cells);
        if (cells.size() < columns) {
            LogError("{} line {} error {},{}", source, line, cells.size(), columns);
            continue;
        }
        void* record = record_.Create();
        all_.push_back(record);
        if (const Field* misfit = ReadRow(record_, cells, record))
            LogError("{} line {} error: {}", source, line, misfit->name);
        else
            records.push_back(record);
    }
    Take(std::move(records));
    isLoaded = true;
}

bool IZKConfigDataTable::LoadFromJson(std::string_view json) {
    try {
        auto array = nlohmann::ordered_json::parse(json);
        if (!array.is_array() && !array.is_null()) throw std::invalid_argument("The rows are no array.");
        std::vector<void*> records = array.is_null() ? records_ : std::vector<void*>();
        for (const nlohmann::ordered_json& element : array) {
            all_.push_back(record_.Create());
            records.push_back(all_.back());
            std::string error = ReadParsedJson(record_.AsType(), all_.back(), element);
            if (!error.empty()) throw std::invalid_argument(error);
        }
        Take(std::move(records));
        return true;
    } catch (const std::exception& error) {
        LogError("{} Load Json Failed!. Error: {}", record_.Name(), error.what());
        return false;
    }
}

std::string IZKConfigDataTable::ConvertToJson() const {
    std::string json = "{\"data\":[";
    for (const void* record : records_) {
        if (record != records_.front()) json += ',';
        json += WriteJson(record_.AsType(), record);
    }
    return json + "]}";
}

void IZKConfigDataTable::Clear() { SetRecords(records_ = {}); }

void IZKConfigDataTable::Take(std::vector<void*> records) {
    std::swap(records_, records);
    try {
        SetRecords(records_);
        RebuildIndex();
    } catch (...) {
        if (!records.empty()) {
            SetRecords(records_ = std::move(records));
            RebuildIndex();
        }
        throw;
    }
}

}  // namespace talvenor
