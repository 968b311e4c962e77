#pragma once

namespace qv {

// How much a line of the log matters. As a threshold, the last two let through nothing but what is always
// said, or nothing at all.
enum class LogLevel { Verbose, Debug, Info, Warning, Error, Always, Disabled };

#ifdef NDEBUG
inline constexpr bool IS_DEVELOPMENT_BUILD = false;
#else
inline constexpr bool IS_DEVELOPMENT_BUILD = true;
#endif

}  // namespace qv
