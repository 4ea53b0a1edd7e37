#include "model/net/codes/NetAPICommand.h"

#include <string>

#include "engine/describe/Enum.h"

namespace talvenor {

/// Returns the source text of all lists of commands.
static std::string& CommandSource() {
    static std::string source;
    return source;
}

NetAPICommand::Table::Table(std::string_view commands) { CommandSource().append(commands) += ','; }

const EnumNames& NetAPICommand::Table::Names() {
    static const EnumNames names = EnumNames::Read("NetAPICommand", CommandSource());
    return names;
}

}  // namespace talvenor
