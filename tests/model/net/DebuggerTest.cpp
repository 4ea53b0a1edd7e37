#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "model/net/Debugger.h"
#include "model/net/codes/NetAPIErrorCode.h"

namespace talvenor {

TEST(Debugger, WritesToTheEngineLogOrToItsOwn) {
    std::string log;
    LogWatcher watcher([&](LogLevel level, std::string_view line) {
        log += std::to_string(static_cast<int>(level)) + std::string(line) + '\n';
    });
    Debugger::Write("a {0}", 7);
    Debugger::Write("a {0}");
    Debugger::WriteError("{0}", "x");
    Debugger::WriteWarning("x");
    Debugger::Write(DebuggerLevel::Info, "x");
    Debugger::Write(List<int>{5}, "bundle");
    Debugger::Write(List<int>(), "nothing");
    Debugger::Write(Map<Text, int>{{"{0}", 5}}, "bundle", [](const Text& key) { return key + "!"; });
    EXPECT_EQ(log,
              "0a 7\n0a {0}\n2[Error] x\n1[Warning] x\n0x\n"
              "0Collection bundle:\n0  **  => 5\n0Dictionary bundle:\n0  ** {0}! => 5\n");

    struct Sink : ILogger {
        std::string text;
        void WriteNet(DebuggerLevel, std::string_view line, std::span<const FormatArgument> args) override {
            text = std::string(line) + std::to_string(args.size());
        }
    } sink;
    log.clear();
    Debugger::Logger = &sink;
    Debugger::Write("a {0}", 7);
    Debugger::Logger = nullptr;
    EXPECT_EQ(sink.text, "a {0}1");
    EXPECT_EQ(log, "");
}

TEST(Debugger, NamesErrorCodes) {
    EXPECT_EQ(Debugger::FindConstName<NetAPIErrorCode>(2002), "CLAN_NAME_EXISTED");
    EXPECT_EQ(Debugger::FindConstName<NetAPIErrorCode>(99999), "Unknown prop: 99999");
}

}  // namespace talvenor
