# Everything that the programs read stands in the folder content/ beside them. Art and levels are made by
# the build; the rest are links to what stands in the project's content/, so that a change there needs no build.
set(CONTENT ${CMAKE_BINARY_DIR}/content)

file(GLOB entries CONFIGURE_DEPENDS LIST_DIRECTORIES true RELATIVE ${CMAKE_SOURCE_DIR}/content
  ${CMAKE_SOURCE_DIR}/content/* ${CMAKE_SOURCE_DIR}/content/Json/*)
list(REMOVE_ITEM entries art bundles levels Json)
if(IS_SYMLINK ${CONTENT}/Json)  # what the build makes must not be written through a link
  file(REMOVE ${CONTENT}/Json)
endif()
file(MAKE_DIRECTORY ${CONTENT}/art ${CONTENT}/Json)
foreach(entry IN LISTS entries)
  file(CREATE_LINK ${CMAKE_SOURCE_DIR}/content/${entry} ${CONTENT}/${entry} SYMBOLIC)
endforeach()

# One atlas for each folder of drawings.
set(atlases "")
function(add_atlases from to)
  file(GLOB folders CONFIGURE_DEPENDS LIST_DIRECTORIES true ${from}/*)
  foreach(folder IN LISTS folders)
    cmake_path(GET folder FILENAME name)
    file(GLOB drawings CONFIGURE_DEPENDS ${folder}/*.svg)
    file(GLOB settings CONFIGURE_DEPENDS ${folder}/atlas.json)
    if(drawings)
      add_custom_command(OUTPUT ${to}/${name}.json
        COMMAND atlas ${to} ${drawings}
        DEPENDS atlas ${drawings} ${settings}
        COMMENT "Drawing the atlas ${name}" VERBATIM)
      list(APPEND atlases ${to}/${name}.json)
    endif()
  endforeach()
  set(atlases ${atlases} PARENT_SCOPE)
endfunction()
add_atlases(${CMAKE_SOURCE_DIR}/content/art ${CONTENT}/art)

# A bundle is laid out in the same way, each in a folder of its own.
file(GLOB_RECURSE old ${CONTENT}/bundles/bundle.json)  # without its note a bundle that is gone counts no more
if(old)
  file(REMOVE ${old})
endif()
file(GLOB_RECURSE notes CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/content
  ${CMAKE_SOURCE_DIR}/content/bundles/bundle.json)
foreach(note IN LISTS notes)
  cmake_path(GET note PARENT_PATH bundle)
  file(GLOB entries CONFIGURE_DEPENDS LIST_DIRECTORIES true RELATIVE ${CMAKE_SOURCE_DIR}/content
    ${CMAKE_SOURCE_DIR}/content/${bundle}/*)
  list(REMOVE_ITEM entries ${bundle}/art)
  file(MAKE_DIRECTORY ${CONTENT}/${bundle}/art)
  foreach(entry IN LISTS entries)
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/content/${entry} ${CONTENT}/${entry} SYMBOLIC)
  endforeach()
  add_atlases(${CMAKE_SOURCE_DIR}/content/${bundle}/art ${CONTENT}/${bundle}/art)
endforeach()

# The levels index, and one pack of board layouts for each chapter: drennosLevels.zip for the levels of Drennos.
find_package(Python3 REQUIRED COMPONENTS Interpreter)
set(from ${CMAKE_SOURCE_DIR}/content)
file(GLOB_RECURSE levels CONFIGURE_DEPENDS ${from}/levels/*.json ${CMAKE_SOURCE_DIR}/tools/levels/*.py)
# What levels may name of the rest of the content.
file(GLOB_RECURSE named CONFIGURE_DEPENDS ${from}/audio/*.json ${from}/templates/*.json ${from}/bundles/*.json)
list(FILTER named INCLUDE REGEX "/(audio|bundles|templates/(board|characters|creatures|layouts|tutorials))/")
file(GLOB folders LIST_DIRECTORIES true RELATIVE ${from}/levels ${from}/levels/*)
list(FILTER folders EXCLUDE REGEX "\\.|^signs$")
set(packs ${CONTENT}/Json/Levels.json)
foreach(name IN LISTS folders)
  string(REPLACE " " "" name ${name})
  string(SUBSTRING ${name} 0 1 first)
  string(SUBSTRING ${name} 1 -1 rest)
  string(TOLOWER ${first} first)
  list(APPEND packs ${CONTENT}/levels/${first}${rest}Levels.zip)
endforeach()
# What is removed or renamed changes no other file.
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/levels.txt CONTENT "${levels};${named}")
add_custom_command(OUTPUT ${packs}
  COMMAND Python3::Interpreter -B ${CMAKE_SOURCE_DIR}/tools/levels/pack.py ${from} ${CONTENT}
  DEPENDS ${levels} ${named} ${CMAKE_BINARY_DIR}/levels.txt ${from}/Json/Configuration.json
    "${from}/data/Colors Asset/Colors.json" "${from}/data/Tile Type Asset/TileTypeAsset.json"
  COMMENT "Packing the levels" VERBATIM)

add_custom_target(art ALL DEPENDS ${atlases} ${packs})
