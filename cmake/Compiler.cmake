# All targets have the same flags, so that the compiler cache works across all folders and work trees.

# Warnings are errors only with Debian 12's compiler, which is the one that builds every change. Newer
# compilers may have additional warnings, and these must not break the build.
add_compile_options(-Wall -Wextra $<$<VERSION_LESS:$<CXX_COMPILER_VERSION>,17>:-Werror>
  -Wno-missing-field-initializers -Wno-potentially-evaluated-expression
  # Makes paths in messages and logs relative to the project's folder.
  -ffile-prefix-map=${CMAKE_SOURCE_DIR}/= -ffile-prefix-map=../../=)
# The tests also abort on invalid indices and empty optionals, most of which the sanitizers miss. The release
# build has the hardening flags of Debian's own programs, because it reads data from servers. They cost about
# 1 % of its speed.
if(QV_CHECKED)
  set(CMAKE_CXX_FLAGS_RELEASE "-O0 -gline-tables-only -gdwarf-4 -D_GLIBCXX_ASSERTIONS")
else()
  set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG -D_FORTIFY_SOURCE=2 -fstack-protector-strong")
  add_link_options(-Wl,-z,now)
endif()

# The build's own tools don't use the sanitizers: the libraries that they need leak memory, and the tools
# should be fast.
macro(add_sanitizers)
  if(QV_CHECKED)
    # Two of the four disabled checks duplicate the address sanitizer, and the other two have never found
    # anything. Together they take a third of the compile time.
    add_compile_options(-fsanitize=address,undefined -fno-sanitize=null,alignment,object-size,vptr
      -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
    add_compile_options(-fPIC)  # also for programs, because they share precompiled headers with the libraries
    add_link_options(-fsanitize=address,undefined)
    # Position-independent programs are sometimes loaded where clang 16's sanitizer needs its memory, and
    # crash at start-up. With kernels such as Ubuntu's, this happens in one of four runs, even inside a
    # container.
    string(APPEND CMAKE_EXE_LINKER_FLAGS " -no-pie")
  endif()
endmacro()

# mold links very quickly and does not depend on the order of the libraries.
find_program(MOLD mold REQUIRED)
add_link_options(-fuse-ld=mold)

find_program(CCACHE ccache)
if(CCACHE)
  set(shared CCACHE_BASEDIR=${CMAKE_SOURCE_DIR})
  if(CMAKE_SOURCE_DIR MATCHES " ")
    set(shared "")  # ccache misreads such paths, and would use the headers of another work tree
  endif()
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env ${shared} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_PCH_EXTSUM=1
    CCACHE_SLOPPINESS=pch_defines,time_macros
    ${CCACHE})
  add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
  # By default, CMake also includes the list of headers, under a path that differs between work trees.
  set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
endif()

# Packages install headers with old timestamps, so the build would keep precompiled headers of their previous
# versions, and fail if the size of a type has changed. All precompiled headers are therefore rebuilt when
# packages.txt changes. dpkg-query also lists packages that are not installed; these have no version.
execute_process(COMMAND dpkg-query --show --showformat=\${Version} *-dev OUTPUT_VARIABLE packages ERROR_QUIET)
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/packages.txt CONTENT "${packages}" @ONLY)

# Creates a set of precompiled headers that other targets can share with target_precompile_headers(...
# REUSE_FROM name). These targets must use the same libraries, because the compiler rejects the set if a macro
# differs.
function(add_precompiled_headers name libraries)
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/${name}.cpp CONTENT "// Only carries the precompiled headers.\n")
  add_library(${name} OBJECT ${CMAKE_BINARY_DIR}/${name}.cpp)
  target_link_libraries(${name} PRIVATE ${libraries})
  target_precompile_headers(${name} PRIVATE ${ARGN})
  set_source_files_properties(${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${name}.dir/cmake_pch.hxx.cxx PROPERTIES
    OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/packages.txt)
  # The precompiled file contains the path of its folder, so it must not be taken from the cache.
  set_target_properties(${name} PROPERTIES CXX_COMPILER_LAUNCHER "")
  # ccache compares this short text instead of the precompiled file, which differs between builds.
  file(CONFIGURE OUTPUT ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${name}.dir/cmake_pch.hxx.pch.sum
    CONTENT "${ARGN} ${CMAKE_CXX_COMPILER_VERSION} ${QV_CHECKED}")
endfunction()

# Adds sources to a target and compiles those of each folder as one unit. Their headers are parsed and their
# templates instantiated only once, and a new file affects no other unit, so that the cache stays useful. A
# subfolder with only one or two files is merged into its parent folder. Names in unnamed namespaces must
# therefore be unique within a unit. scripts/check-includes finds files that rely on the includes of others.
function(add_sources_by_folder target)
  if(QV_FILES_ALONE)
    target_sources(${target} PRIVATE ${ARGN})
    return()
  endif()
  set(units "")
  foreach(source IN LISTS ARGN)
    cmake_path(RELATIVE_PATH source)
    cmake_path(GET source PARENT_PATH folder)
    set(neighbours ${ARGN})
    list(FILTER neighbours INCLUDE REGEX "/${folder}/[^/]+$")
    list(LENGTH neighbours count)
    if(count LESS 3 AND folder MATCHES "/")
      cmake_path(GET folder PARENT_PATH folder)
    endif()
    string(MAKE_C_IDENTIFIER ${folder} unit)
    list(APPEND units ${unit})
    string(APPEND text_of_${unit} "#include \"${source}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES units)
  foreach(unit IN LISTS units)
    file(CONFIGURE OUTPUT units/${unit}.cpp CONTENT "${text_of_${unit}}")
    target_sources(${target} PRIVATE ${CMAKE_CURRENT_BINARY_DIR}/units/${unit}.cpp)
  endforeach()
endfunction()
