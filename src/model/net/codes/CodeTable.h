#pragma once

#include "engine/describe/Enum.h"

/// Codes that stay plain whole numbers in headers and callbacks, yet know their names:
///   int error = NetAPIErrorCode::WRONG_REQUEST;
///   NetAPIErrorCode::Names().NameOf(error)  // "WRONG_REQUEST"
#define CODE_TABLE(Name, ...)                                                           \
    struct Name {                                                                       \
        enum : int { __VA_ARGS__ };                                                     \
        static const ::talvenor::EnumNames& Names() {                                   \
            static const auto names = ::talvenor::EnumNames::Read(#Name, #__VA_ARGS__); \
            return names;                                                               \
        }                                                                               \
    };
