#include "assets/delivery/RemoteBundles.h"

#include <algorithm>
#include <cctype>
#include <exception>
#include <filesystem>
#include <utility>

#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "engine/io/Files.h"
#include "engine/time/After.h"

namespace talvenor {
namespace {

std::string FolderOf(std::string_view name) { return Files::Data("Bundles/" + std::string(name)); }

bool IsVersion(std::string_view text) {
    return text.size() == 32 && std::ranges::all_of(text, [](unsigned char c) { return std::isxdigit(c); });
}

/// Returns the versions of a bundle that this device has. Checks the format of the names, because the folder
/// of "configs" also holds the one of the bundle "configs/share".
std::vector<std::string> VersionsHere(std::string_view name) {
    std::vector<std::string> versions;
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(FolderOf(name), missing))
        if (std::string version = entry.path().filename(); IsVersion(version)) versions.push_back(version);
    return versions;
}

}  // namespace

void RemoteBundles::Initialize(std::string address, std::function<void(bool)> done) {
    address_ = std::move(address);
    Http::Send({.url = address_ + "/bundles.json"}, Ref(this),
               [this, done = std::move(done)](const HttpResponse& response) {
                   auto versions = response.IsSuccess() ? FromJson<Map<Text, Text>>(response.body)
                                                        : Result<Map<Text, Text>>::Failure(response.error);
                   versions_.clear();
                   hasList_ = versions || response.status == 404;
                   if (versions)
                       for (const auto& [name, version] : *versions)
                           if (Files::StaysInside(name) && IsVersion(version)) versions_[name] = version;
                   done(static_cast<bool>(versions));
               });
}

void RemoteBundles::GetBundle(std::string_view name, Loaded done, Progress progress) {
    const std::string bundle(name), folder = FolderOf(name), wanted = HashOf(name);
    std::vector<std::string> here =
        Files::StaysInside(name) ? VersionsHere(name) : std::vector<std::string>();
    if (hasList_ && wanted.empty())  // it has been withdrawn
        for (const std::string& old : std::exchange(here, {}))
            std::filesystem::remove_all(folder + "/" + old);
    const bool isHere = wanted.empty() ? !here.empty() : std::ranges::count(here, wanted) > 0;
    if (isHere || wanted.empty()) {
        const std::string version = wanted.empty() && isHere ? here.front() : wanted;
        AfterUnscaled(0, this, [bundle, folder, version, isHere, done = std::move(done)] {
            done(isHere ? AssetBundle::Open(bundle, folder + "/" + version) : nullptr);
        });
        return;
    }
    const auto reportedBytes = std::make_shared<uint64_t>(0);
    auto arrived = [=, done = std::move(done)](const HttpResponse& response) {
        if (progress && *reportedBytes < response.body.size()) progress(response.body.size());
        std::string problem = response.error;
        try {
            if (response.IsSuccess() && !AssetBundle::Unpack(response.body, folder + "/" + wanted))
                problem = "it is damaged";
        } catch (const std::exception& error) {  // such as a full disk
            problem = error.what();
        }
        if (!problem.empty()) {
            LogWarning("Can't get the bundle {}: {}", bundle, problem);
            return done(nullptr);
        }
        for (const std::string& old : here) std::filesystem::remove_all(folder + "/" + old);
        done(AssetBundle::Open(bundle, folder + "/" + wanted));
    };
    HttpCall call =
        Http::Send({.url = address_ + "/" + bundle, .timeout = 600, .maxSize = AssetBundle::kMaxSize},
                   Ref(this), std::move(arrived));
    if (progress) downloads_.push_back({call, progress, reportedBytes});
}

void RemoteBundles::OnFrame() {
    std::erase_if(downloads_, [](const Download& download) { return download.call.IsDone(); });
    for (size_t i = 0; i < downloads_.size(); ++i) {
        const Download download = downloads_[i];
        const uint64_t received = download.call.Received();
        if (std::exchange(*download.reportedBytes, received) != received) download.progress(received);
    }
}

}  // namespace talvenor
