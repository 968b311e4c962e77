# One set of flags for the whole game, so that the compiler's cache serves every folder and every work tree.

add_compile_options(-Wall -Wextra -Werror -Wno-missing-field-initializers
  # GCC 12 reports these wrongly in inlined strings and in coroutines; the sanitizers find the real ones.
  -Wno-restrict -Wno-maybe-uninitialized -Wno-stringop-overflow -Wno-stringop-overread -Wno-array-bounds
  -Wno-dangling-pointer -Wno-use-after-free -Wno-free-nonheap-object
  # Paths in messages and logs start at the project's folder, wherever that stands.
  -ffile-prefix-map=${CMAKE_SOURCE_DIR}/= -ffile-prefix-map=../../=)
if(QV_CHECKED)
  set(CMAKE_CXX_FLAGS_RELEASE "-O1 -g1")
else()
  set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")
endif()

# The tools of the build run without them: the libraries that they use leak, and they should be quick.
macro(add_sanitizers)
  if(QV_CHECKED)
    # The four that are left out double what the address sanitizer finds, and cost a third of the compiler's time.
    add_compile_options(-fsanitize=address,undefined -fno-sanitize=null,alignment,object-size,vptr
      -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
    add_link_options(-fsanitize=address,undefined)
  endif()
endmacro()

# It links in a blink, and the order of the libraries is all the same to it.
find_program(MOLD mold REQUIRED)
add_link_options(-fuse-ld=mold)

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
    CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
    CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
    ${CCACHE})
  add_compile_options(-fpch-preprocess)
endif()

# Makes a set of precompiled headers, which other targets share with target_precompile_headers(... REUSE_FROM name).
# They must use the same libraries: the compiler refuses the set where a macro differs.
function(add_precompiled_headers name libraries)
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/${name}.cpp CONTENT "// Only carries the precompiled headers.\n")
  add_library(${name} OBJECT ${CMAKE_BINARY_DIR}/${name}.cpp)
  target_link_libraries(${name} PRIVATE ${libraries})
  target_precompile_headers(${name} PRIVATE ${ARGN})
  # The cache compares this short text in place of the precompiled file, which differs from build to build.
  file(CONFIGURE OUTPUT ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${name}.dir/cmake_pch.hxx.gch.sum
    CONTENT "${ARGN} ${CMAKE_CXX_COMPILER_VERSION} ${QV_CHECKED}")
endfunction()
