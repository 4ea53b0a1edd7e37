#pragma once

#include <string_view>
#include <tuple>
#include <unordered_map>

#include "engine/core/Event.h"

namespace talvenor {

/// A message between parts of the game that don't know each other: its name, and the types of its data.
///     constexpr Signal<BattleResult> OnEndBattle{"OnEndBattle"};
template <class... Data>
struct Signal {
    std::string_view name;
};

/// Sends signals. All listeners run inside the send, in the order they registered.
class Messages {
public:
    /// Sends a signal: Messages::Send(MessageType::OnEndBattle, BattleResult::WIN).
    template <class... Data>
    static void Send(Signal<Data...> signal, std::type_identity_t<Data>... data) {
        Of(signal)(data...);
    }

    /// Calls a method whenever a signal is sent:
    /// Messages::Listen<&ArenaManager::OnReplayGame>(MessageType::OnReplayGame, this). The method takes the
    /// signal's data or nothing. Several signals can stand before the listener.
    template <auto Method, class... SignalsAndListener>
    static void Listen(const SignalsAndListener&... all) {
        ForEach([](const auto& event, auto listener) { event.template Add<Method>(listener); }, all...);
    }
    /// Does the same as Listen, but only until the component is hidden or switched off.
    template <auto Method, class... SignalsAndListener>
    static void ListenWhileShown(const SignalsAndListener&... all) {
        ForEach([](const auto& event, auto listener) { event.template AddWhileShown<Method>(listener); },
                all...);
    }
    template <auto Method, class... SignalsAndListener>
    static void StopListening(const SignalsAndListener&... all) {
        ForEach([](const auto& event, auto listener) { event.template Remove<Method>(listener); }, all...);
    }

    /// Returns the event behind a signal. Use it to add function objects, or to save the look-up in code that
    /// runs often.
    template <class... Data>
    static Event<void(const Data&...)>& Of(Signal<Data...> signal) {
        static auto& events = *new std::unordered_map<std::string_view, Event<void(const Data&...)>>;
        return events[signal.name];
    }

private:
    template <class Do, class... Data, class... Rest>
    static void ForEach(Do change, Signal<Data...> signal, const Rest&... rest) {
        change(Of(signal), std::get<sizeof...(Rest) - 1>(std::tie(rest...)));  // the last is the listener
        if constexpr (sizeof...(Rest) > 1) ForEach(change, rest...);
    }
};

}  // namespace talvenor
