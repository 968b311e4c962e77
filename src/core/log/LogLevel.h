#pragma once

namespace qv {

// Severity of a log message. As a threshold, Always lets through only messages of that level, and Disabled
// lets through nothing.
enum class LogLevel { Verbose, Debug, Info, Warning, Error, Always, Disabled };

#ifdef NDEBUG
inline constexpr bool IS_DEVELOPMENT_BUILD = false;
#else
inline constexpr bool IS_DEVELOPMENT_BUILD = true;
#endif

}  // namespace qv
