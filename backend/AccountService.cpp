#include "AccountService.h"

#include "AccountOperations.h"
#include "BundleStore.h"
#include "MessageLimits.h"
#include "PlayerStore.h"
#include "ReplayStore.h"
#include "engine/core/Log.h"
#include "engine/describe/ParseJson.h"
#include "model/net/accounts/PlayFabRecords.h"

namespace talvenor::backend {

AccountService::AccountService(PlayerStore& players, OwnServers servers)
    : players_(players),
      servers_(std::move(servers)),
      http_([this](const HttpServer::Request& request) { return Answer(request); }) {}

HttpServer::Answer AccountService::Answer(const HttpServer::Request& http) {
    const std::string name = http.path.substr(http.path.rfind('/') + 1);
    auto refuse = [](int status, const AccountError& why, const Json& details = Json::object()) {
        const Json answer = {{"code", status},
                             {"error", why.name},
                             {"errorCode", why.code},
                             {"errorMessage", why.name},
                             {"errorDetails", details}};
        return HttpServer::Answer{status, answer.dump(-1, ' ', false, Json::error_handler_t::replace)};
    };
    constexpr size_t kLongest = 2 * kMaxDocumentBytes;  // JSON escapes can double their size
    try {
        if (http.path.starts_with(BundleStore::kPath)) return BundleStore::Answer(http.path);
        if (http.path.starts_with(ReplayStore::kPath))
            return ReplayStore::Answer(http, players_.FindByTicket(http.ticket));
        if (http.body.size() > kLongest) throw kInvalidParams;
        const Json json = http.body.empty() ? Json::object() : ParseJson(http.body);
        if (!json.is_object()) throw kInvalidParams;
        const auto* operation = AccountOperations::Find(name);
        if (!operation) {
            LogWarning("Unknown operation of the account service: {}", name);
            return refuse(404, kInvalidParams);
        }
        AccountRequest request{json, nullptr, players_, servers_, http.address, http.result};
        if (operation->access == AccountOperations::FOR_PLAYERS) {
            request.player = players_.FindByTicket(http.ticket);
            if (!request.player) return refuse(401, kNotAuthenticated);
        }
        Json answer = {{"code", 200}, {"status", "OK"}};
        players_.Data().Transact([&] { answer["data"] = operation->run(request); });
        // Names come from clients: one with invalid UTF-8 must not make a login fail.
        return {200, answer.dump(-1, ' ', false, Json::error_handler_t::replace)};
    } catch (const SlowWork& work) {
        return {.work = work.run};
    } catch (const AccountError& why) {
        return refuse(400, why);
    } catch (const Json::exception&) {
        return refuse(400, kInvalidParams);
    } catch (const DamagedRecord& damaged) {
        LogError("{} failed: {}", name, damaged.what());
        return refuse(500, kServiceUnavailable, {{PlayFabError::DamagedFile, Json::array({damaged.record})}});
    } catch (const std::exception& error) {
        LogError("{} failed: {}", name, error.what());
        return refuse(500, kServiceUnavailable);
    }
}

}  // namespace talvenor::backend
