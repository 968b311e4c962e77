# One set of flags for the whole game, so that the compiler's cache serves every folder and every work tree.

# Only Debian 12's compiler builds all of each change. A newer one may warn of what nobody has seen yet, and that must not end
# the build.
add_compile_options(-Wall -Wextra $<$<VERSION_LESS:$<CXX_COMPILER_VERSION>,17>:-Werror>
  -Wno-missing-field-initializers -Wno-potentially-evaluated-expression
  # Paths in messages and logs start at the project's folder, wherever that stands.
  -ffile-prefix-map=${CMAKE_SOURCE_DIR}/= -ffile-prefix-map=../../=)
# The tests also end at an index or an optional that isn't there, which the sanitizers mostly miss. The game for play has the
# guards of Debian's own programs, as it reads what a server sends; they cost it a hundredth of its time.
if(QV_CHECKED)
  set(CMAKE_CXX_FLAGS_RELEASE "-O0 -gline-tables-only -gdwarf-4 -D_GLIBCXX_ASSERTIONS")
else()
  set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG -D_FORTIFY_SOURCE=2 -fstack-protector-strong")
  add_link_options(-Wl,-z,now)
endif()

# The tools of the build run without them: the libraries that they use leak, and they should be quick.
macro(add_sanitizers)
  if(QV_CHECKED)
    # Of the four that are left out two double what the address sanitizer finds, and two have found nothing. Together
    # they cost a third of the compiler's time.
    add_compile_options(-fsanitize=address,undefined -fno-sanitize=null,alignment,object-size,vptr
      -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
    add_compile_options(-fPIC)  # programs too, as they share their precompiled headers with the libraries
    add_link_options(-fsanitize=address,undefined)
    # Programs that can stand anywhere are at times put where clang 16's sanitizer wants its memory, and crash as they start:
    # every fourth on a kernel such as Ubuntu's, also in a container.
    string(APPEND CMAKE_EXE_LINKER_FLAGS " -no-pie")
  endif()
endmacro()

# It links in a blink, and the order of the libraries is all the same to it.
find_program(MOLD mold REQUIRED)
add_link_options(-fuse-ld=mold)

find_program(CCACHE ccache)
if(CCACHE)
  set(shared CCACHE_BASEDIR=${CMAKE_SOURCE_DIR})
  if(CMAKE_SOURCE_DIR MATCHES " ")
    set(shared "")  # the cache misreads such paths, and would give one work tree the headers of another
  endif()
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env ${shared} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_PCH_EXTSUM=1
    CCACHE_SLOPPINESS=pch_defines,time_macros
    ${CCACHE})
  add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
  # The usual form names the list of headers too, by a path that differs between work trees.
  set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
endif()

# Packages bring headers that look older than the build, which would go on with sets made from those before them, and
# fail where a size differs. So the sets are made anew whenever this file changes. A package that others only mention
# has no version.
execute_process(COMMAND dpkg-query --show --showformat=\${Version} *-dev OUTPUT_VARIABLE packages ERROR_QUIET)
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/packages.txt CONTENT "${packages}" @ONLY)

# Makes a set of precompiled headers, which other targets share with target_precompile_headers(... REUSE_FROM name).
# They must use the same libraries: the compiler refuses the set where a macro differs.
function(add_precompiled_headers name libraries)
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/${name}.cpp CONTENT "// Only carries the precompiled headers.\n")
  add_library(${name} OBJECT ${CMAKE_BINARY_DIR}/${name}.cpp)
  target_link_libraries(${name} PRIVATE ${libraries})
  target_precompile_headers(${name} PRIVATE ${ARGN})
  set_source_files_properties(${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${name}.dir/cmake_pch.hxx.cxx PROPERTIES
    OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/packages.txt)
  # The precompiled file names the folder that it was made in, so each build makes its own.
  set_target_properties(${name} PROPERTIES CXX_COMPILER_LAUNCHER "")
  # The cache compares this short text in place of the precompiled file, which differs from build to build.
  file(CONFIGURE OUTPUT ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${name}.dir/cmake_pch.hxx.pch.sum
    CONTENT "${ARGN} ${CMAKE_CXX_COMPILER_VERSION} ${QV_CHECKED}")
endfunction()

# Adds sources to a target, those of each folder as one unit: their headers are read and their templates made only
# once, and a new file disturbs no other unit, which keeps the cache warm. A sub-folder of one or two files joins the
# folder above it. Names in unnamed namespaces must therefore differ among neighbours. scripts/check-includes shows what a
# file only gets from a neighbour.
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
