#include "spare/Utils.h"

#include <arpa/inet.h>

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "foundation/UtcTime.h"
#include "foundation/Utils.h"

namespace talvenor::Utils {

int HoursFromBegin2019() {
    constexpr int64_t kBegin2019 = 1546300800;
    return static_cast<int>((UtcTime::CurrentSeconds() - kBegin2019) / UtcTime::SECOND_IN_HOUR);
}

std::string GetStringTimeByTotalSeconds_1(int s) {
    constexpr int kDay = UtcTime::SECOND_IN_DAY;
    if (s < 0) return {};
    return s < kDay ? FormatTimeHHMMSS(s)
                    : Format("{0:D2}:{1:D2}", s / kDay, s % kDay / UtcTime::SECOND_IN_HOUR);
}

int GetRandomValueIndex(std::span<const double> selections, int defaultOutIndex) {
    double drawn = Random::Battle().Float(), sum = 0;
    for (size_t i = 0; i < selections.size(); ++i) {
        if (drawn >= sum && drawn <= sum + selections[i]) return static_cast<int>(i);
        sum += selections[i];
    }
    return defaultOutIndex;
}

namespace {

/// Draws a random number between the two in a text.
template <class T, class Draw>
T DrawBetween(std::string_view text, char delimiter, const Draw& draw) {
    if (text == "0") return 0;
    std::vector<std::string_view> limits = Split(text, delimiter);
    if (limits.size() != 2) {
        LogError("Invalid String");
        return 0;
    }
    return draw(Parse<T>(limits[0]).value_or(0), Parse<T>(limits[1]).value_or(0));
}

}  // namespace

template <>
int RandomMinMaxFromString<int>(std::string_view text, char delimiter) {
    return DrawBetween<int>(text, delimiter, [](int min, int max) { return Random::Battle().Int(min, max); });
}

template <>
float RandomMinMaxFromString<float>(std::string_view text, char delimiter) {
    return DrawBetween<float>(text, delimiter, [](float min, float max) {
        return RoundToDecimals(Random::Battle().Float(min, max), 1);
    });
}

std::vector<Ref<SceneObject>>& CleanupList(std::vector<Ref<SceneObject>>& list) {
    std::erase(list, nullptr);
    return list;
}

double NumberIn(const std::any& value) {
    if (const int* number = std::any_cast<int>(&value)) return *number;
    if (const int64_t* number = std::any_cast<int64_t>(&value)) return static_cast<double>(*number);
    if (const float* number = std::any_cast<float>(&value)) return *number;
    if (const bool* number = std::any_cast<bool>(&value)) return *number;
    return std::any_cast<double>(value);
}

int BinarySearchIndex(const Map<Text, int>& map, int key) {
    int low = 0, high = map.Count() - 1;
    if (high < 0) return 1;
    while (true) {
        int middle = (low + high) / 2, value = map.At(middle).second;
        bool isEnd = key < value ? low >= middle : middle >= high;
        if (value == key || isEnd) return middle + 1;
        (key < value ? high : low) = key < value ? middle - 1 : middle + 1;
    }
}

IPEndPoint CreateIPEndPoint(std::string_view endPoint) {
    std::vector<std::string_view> pieces = Split(endPoint, ':');
    if (pieces.size() != 2) throw std::invalid_argument("Invalid endpoint format");
    std::string address(pieces[0]);
    in_addr read;
    if (inet_pton(AF_INET, address.c_str(), &read) != 1) throw std::invalid_argument("Invalid ip-adress");
    auto port = Parse<int>(pieces[1]);
    if (!port || pieces[1].find_first_not_of("0123456789") != pieces[1].npos)
        throw std::invalid_argument("Invalid port");
    if (*port > 65535) throw std::out_of_range("there is no port " + std::to_string(*port));
    return {address, static_cast<uint16_t>(*port)};
}

std::string CreateJsonFromCSV(const std::string& path, const List<Text>& ignoreFields) {
    auto text = Files::ReadText(path);
    if (!text) throw std::runtime_error("can't read " + path);
    std::erase(*text, '\r');
    if (text->ends_with('\n')) text->pop_back();
    std::vector<std::string_view> lines = Split(*text, '\n');
    std::vector<std::string_view> headers = Split(lines[0], '\t');
    auto isIgnored = [&](std::string_view header) {
        return std::ranges::any_of(ignoreFields, [&](const Text& field) {
            return ToLower(field).find(ToLower(header)) != std::string::npos;
        });
    };
    auto all = nlohmann::ordered_json::array();
    for (std::string_view line : std::span(lines).subspan(1)) {
        auto object = nlohmann::ordered_json::object();
        std::vector<std::string_view> cells = Split(line, '\t');
        for (size_t i = 0; i < cells.size(); ++i) {
            std::string header(headers.at(i));
            if (isIgnored(header)) continue;
            if (auto whole = Parse<int>(cells[i]))
                object[header] = *whole;
            else if (auto number = Parse<double>(cells[i]))
                object[header] = *number;
            else
                object[header] = std::string(cells[i]);
        }
        all.push_back(std::move(object));
    }
    return all.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

int FindLevel(int curLevel, int exp, std::span<const int> expTree, int beginLevel) {
    int count = static_cast<int>(expTree.size());
    if (curLevel >= count) return curLevel;
    int level = beginLevel;
    while (level + 1 < count && exp >= expTree[level + 1]) ++level;
    return level;
}

}  // namespace talvenor::Utils
