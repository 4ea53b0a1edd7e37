#include "AccountOperations.h"

#include <map>

#include "PlayerStore.h"

namespace talvenor::backend {

static auto& All() {
    static std::map<std::string_view, AccountOperations::Operation> all;
    return all;
}

AccountOperations::AccountOperations(std::initializer_list<Operation> operations) {
    for (const Operation& operation : operations) All()[operation.name] = operation;
}

const AccountOperations::Operation* AccountOperations::Find(std::string_view name) {
    const auto found = All().find(name);
    return found == All().end() ? nullptr : &found->second;
}

const Json& AccountRequest::Member(const char* name) const {
    static const Json none;
    const auto at = json.find(name);
    return at == json.end() ? none : *at;
}
std::string AccountRequest::Text(const char* name) const {
    const Json& text = Member(name);
    return text.is_string() ? text.get<std::string>() : std::string();
}
std::string AccountRequest::Required(const char* name) const {
    std::string text = Text(name);
    return text.empty() ? throw kInvalidParams : text;
}
int AccountRequest::Number(const char* name, int missing) const {
    const Json& number = Member(name);
    return number.is_number_integer() ? number.get<int>() : missing;
}
StoredPlayer& AccountRequest::TargetPlayer() const {
    const std::string id = Text("PlayFabId");
    StoredPlayer* found = id.empty() ? player : players.Find(id);
    return found ? *found : throw kAccountNotFound;
}

Json RequestedMembers(const Json& all, const Json& request, const char* member) {
    const auto keys = request.find(member);
    if (keys == request.end() || !keys->is_array()) return all;
    Json picked = Json::object();
    for (const Json& key : *keys) {
        const std::string name = key.is_string() ? key.get<std::string>() : "";
        if (all.contains(name)) picked[name] = all[name];
    }
    return picked;
}

}  // namespace talvenor::backend
