#include "model/config/ConfigSingleValue.h"

#include "engine/core/Log.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {
namespace {

Map<std::string, int> intValues;
Map<std::string, float> floatValues;
Map<std::string, std::string> stringValues;

template <class V>
const V* ValueOf(const Map<std::string, V>& values, std::string_view name) {
    const V* value = values.Find(name);
    if (!value) LogError("CONFIG SINGLE VALUE: missing name {}", name);
    return value;
}

}  // namespace

COLUMNS(ConfigSingleValueRecord, id, name, isNumber, value);
TABLE(ConfigSingleValue);

void ConfigSingleValue::RebuildIndex() {
    for (const ConfigSingleValueRecord* record : Records()) {
        const std::string& name = record->name;
        if (record->isNumber == 1) {
            if (!intValues.Contains(name)) intValues.Add(name, ReadInt(record->value));
        } else if (record->isNumber == 2) {
            if (!floatValues.Contains(name)) floatValues.Add(name, ReadFloat(record->value));
        } else if (!stringValues.Contains(name)) {
            stringValues.Add(name, record->value);
        }
    }
}

int ConfigSingleValue::GetIntValue(std::string_view name, int defaultValue) {
    const int* value = ValueOf(intValues, name);
    return value ? *value : defaultValue;
}
float ConfigSingleValue::GetFloatValue(std::string_view name, float defaultValue) {
    const float* value = ValueOf(floatValues, name);
    return value ? *value : defaultValue;
}
std::string ConfigSingleValue::GetStringValue(std::string_view name) {
    const std::string* value = ValueOf(stringValues, name);
    return value ? *value : "";
}

}  // namespace talvenor
