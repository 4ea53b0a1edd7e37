#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <exception>
#include <filesystem>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

#include "Backend.h"
#include "ComputerPlayers.h"
#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Settings.h"
#include "engine/time/Clock.h"
#include "model/config/GameConfigManager.h"

namespace talvenor::backend {

using Json = nlohmann::json;

/// A back end with files of its own, in the same process as its clients. The clock is set to an ordinary day,
/// because seasons, events and daily offers would make the results depend on the real date.
struct BackendTest : testing::Test {
    std::string folder = Files::Data("backend-test");
    std::unique_ptr<Backend> backend;

    /// An exception that is caught and logged fails the test, unless the line contains one of these texts.
    /// Messages of the network are always allowed: many tests cut connections.
    std::vector<std::string> allowedErrors{"[Error] "};
    LogWatcher watcher{[this](LogLevel level, std::string_view line) {
        const auto isIn = [&](const std::string& text) { return line.find(text) != line.npos; };
        if (level == LogLevel::Error && std::current_exception() && std::ranges::none_of(allowedErrors, isIn))
            ADD_FAILURE() << line;
    }};

    BackendTest() {
        Loop::Reset();
        Clock::SetUtcNow(DateTime::Of(2029, 5, 15, 12));  // a Tuesday
        GameConfigManager::LoadAll();
        Settings::Set("api.secret", "open sesame");
        Settings::Set("api.buildVersion", "7");
        std::filesystem::remove_all(folder);
        Restart();
    }
    ~BackendTest() override { Loop::Reset(); }

    void Restart() {
        backend.reset();
        backend = std::make_unique<Backend>(folder);
    }
    Database& Data() const { return backend->Game().Players().Data(); }
    /// Keeps the back end from saving anything, as on a full disk, until EmptyDisk or Restart.
    void FillDisk();
    void EmptyDisk() const;
    /// Creates the computer players of each server that a real player has joined.
    void MakeComputerPlayers() const {
        ComputerPlayers house(backend->Game());
        do house.Update();
        while (house.IsBusy());
    }

    /// Lets everything run until something has come true. Gives up after 20 seconds, but not before some
    /// thousand steps, because a single step may take very long on a busy machine.
    template <class Condition, class Step>
    bool Until(Condition condition, Step step) {
        constexpr int kMinSteps = 4000;
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        for (int steps = 0; !condition(); ++steps) {
            if (steps > kMinSteps && std::chrono::steady_clock::now() > end) return false;
            backend->Update(std::chrono::milliseconds(1));
            step();
            Loop::Frame(0.001);
        }
        return true;
    }

    /// Returns what the account service answers: the data, or the error with its code.
    Json Ask(const std::string& operation, Json request, const std::string& ticket = "");
    Json AskRaw(const std::string& operation, const std::string& body, const std::string& ticket = "");
    Json LogIn(const std::string& customId);
};

}  // namespace talvenor::backend
