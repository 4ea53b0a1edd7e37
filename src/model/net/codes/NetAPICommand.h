#pragma once

#include <string_view>

namespace talvenor {

struct EnumNames;

/// Lists the commands of a feature, above its messages. So a new command recompiles only code that uses this
/// feature:
///     COMMANDS(Clan, CLAN_CREATE = 850, CLAN_JOIN)  // NetAPICommand::CLAN_JOIN is 851
/// The number of a command never changes, because client and server can be of different versions.
#define COMMANDS(Feature, ...)                             \
    namespace NetAPICommand {                              \
    enum Feature : int { __VA_ARGS__ };                    \
    inline const Table k##Feature##Commands{#__VA_ARGS__}; \
    }

namespace NetAPICommand {

/// Knows the names of all commands: Table::Names().NameOf(1) is "LOGIN".
struct Table {
    static const EnumNames& Names();

    /// Adds the commands of a feature.
    explicit Table(std::string_view commands);
};

}  // namespace NetAPICommand

}  // namespace talvenor
