#pragma once

namespace qv {

// Makes all of the platform's components known to content, and its kinds of resources to the loader. The
// program and every test begin with it. Each folder has such a function of its own, RegisterDrawing for
// example, and is named in the list here: classes that nobody names would be left out of the program.
void RegisterPlatform();

}  // namespace qv
