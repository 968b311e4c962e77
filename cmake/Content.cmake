# Everything that the programs read stands in the folder content/ beside them. Art and levels are made by
# the build; the rest are links to what stands in the project's content/, so that a change there needs no build.
set(CONTENT ${CMAKE_BINARY_DIR}/content)

# Removes all but these paths from a folder of it: what is gone from the project would live on there.
function(keep_only folder)
  file(GLOB old ${folder}/*)
  list(REMOVE_ITEM old ${ARGN})
  if(old)
    file(REMOVE_RECURSE ${old})
  endif()
endfunction()

# Links what stands in a folder, but for the given names, which the build makes.
function(link_content folder)
  set(to ${CMAKE_BINARY_DIR}/${folder})
  list(TRANSFORM ARGN PREPEND ${to}/ OUTPUT_VARIABLE laid)
  list_files(entries GLOB ${CMAKE_SOURCE_DIR}/${folder}/*)
  foreach(entry IN LISTS entries)
    cmake_path(GET entry FILENAME name)
    if(NOT name IN_LIST ARGN)
      set(target "")
      if(IS_SYMLINK ${to}/${name})
        file(READ_SYMLINK ${to}/${name} target)
      endif()
      if(NOT target STREQUAL entry)  # else it stays, as a game that reads it may be running
        file(CREATE_LINK ${entry} ${to}/${name} SYMBOLIC)
      endif()
      list(APPEND laid ${to}/${name})
    endif()
  endforeach()
  keep_only(${to} ${laid})
endfunction()

if(IS_SYMLINK ${CONTENT}/Json)  # what the build makes must not be written through a link
  file(REMOVE ${CONTENT}/Json)
endif()
file(MAKE_DIRECTORY ${CONTENT}/art ${CONTENT}/Json)
link_content(content art bundles levels Json)
link_content(content/Json Levels.json)

# One atlas for each folder of drawings.
set(atlases "")
function(add_atlases from to)
  set(made "")
  list_files(folders GLOB ${from}/*)
  foreach(folder IN LISTS folders)
    cmake_path(GET folder FILENAME name)
    list_files(drawings GLOB ${folder}/*.svg)
    list_files(settings GLOB ${folder}/atlas.json)
    if(drawings)
      add_custom_command(OUTPUT ${to}/${name}.json
        COMMAND ${CMAKE_COMMAND} -E true ${settings}  # does nothing, but once they are removed the atlas is drawn anew
        COMMAND atlas ${to} ${drawings}
        DEPENDS atlas ${drawings} ${settings}
        COMMENT "Drawing the atlas ${name}" VERBATIM)
      list(APPEND atlases ${to}/${name}.json)
      list(APPEND made ${to}/${name} ${to}/${name}.json ${to}/${name}.png)
    endif()
  endforeach()
  keep_only(${to} ${made})
  set(atlases ${atlases} PARENT_SCOPE)
endfunction()
add_atlases(${CMAKE_SOURCE_DIR}/content/art ${CONTENT}/art)

# A bundle is laid out in the same way, each in a folder of its own.
list_files(notes GLOB_RECURSE ${CMAKE_SOURCE_DIR}/content/bundles/bundle.json)
file(GLOB_RECURSE old RELATIVE ${CMAKE_BINARY_DIR} ${CONTENT}/bundles/bundle.json)
foreach(note IN LISTS old)
  if(NOT ${CMAKE_SOURCE_DIR}/${note} IN_LIST notes)
    cmake_path(GET note PARENT_PATH bundle)
    file(REMOVE_RECURSE ${CMAKE_BINARY_DIR}/${bundle})
  endif()
endforeach()
foreach(note IN LISTS notes)
  cmake_path(RELATIVE_PATH note BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
  cmake_path(GET note PARENT_PATH bundle)
  file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/${bundle}/art)
  link_content(${bundle} art)
  add_atlases(${CMAKE_SOURCE_DIR}/${bundle}/art ${CMAKE_BINARY_DIR}/${bundle}/art)
endforeach()

# The levels index, and one pack of board layouts for each chapter: drennosLevels.zip for the levels of Drennos.
find_package(Python3 REQUIRED COMPONENTS Interpreter)
set(from ${CMAKE_SOURCE_DIR}/content)
list_files(levels GLOB_RECURSE ${from}/levels/*.json ${CMAKE_SOURCE_DIR}/tools/levels/*.py)
# What levels may name of the rest of the content.
list_files(named GLOB_RECURSE ${from}/audio/*.json ${from}/templates/*.json ${from}/bundles/*.json)
list(FILTER named INCLUDE REGEX "/(audio|bundles|templates/(board|characters|creatures|layouts|tutorials))/")
list_files(folders GLOB ${from}/levels/*/*.json)
list(TRANSFORM folders REPLACE ".*/(.*)/.*" "\\1")
list(REMOVE_DUPLICATES folders)
list(REMOVE_ITEM folders signs)
set(packs ${CONTENT}/Json/Levels.json)
foreach(name IN LISTS folders)
  string(REPLACE " " "" name ${name})
  string(SUBSTRING ${name} 0 1 first)
  string(SUBSTRING ${name} 1 -1 rest)
  string(TOLOWER ${first} first)
  list(APPEND packs ${CONTENT}/levels/${first}${rest}Levels.zip)
endforeach()
keep_only(${CONTENT}/levels ${packs})
# What is removed or renamed changes no other file.
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/levels.txt CONTENT "${levels};${named}")
add_custom_command(OUTPUT ${packs}
  COMMAND Python3::Interpreter -B ${CMAKE_SOURCE_DIR}/tools/levels/pack.py ${from} ${CONTENT}
  DEPENDS ${levels} ${named} ${CMAKE_BINARY_DIR}/levels.txt ${from}/Json/Configuration.json
    "${from}/data/Colors Asset/Colors.json" "${from}/data/Tile Type Asset/TileTypeAsset.json"
  COMMENT "Packing the levels" VERBATIM)

add_custom_target(art ALL DEPENDS ${atlases} ${packs})
