# Everything that the programs read stands in the folder content/ beside them. Art and the packs of levels are made by
# the build; the rest are links to what stands in the project's content/, so that a change there needs no build.
set(CONTENT ${CMAKE_BINARY_DIR}/content)

file(GLOB entries CONFIGURE_DEPENDS LIST_DIRECTORIES true ${CMAKE_SOURCE_DIR}/content/*)
list(REMOVE_ITEM entries ${CMAKE_SOURCE_DIR}/content/art ${CMAKE_SOURCE_DIR}/content/levels)
file(MAKE_DIRECTORY ${CONTENT}/art)
foreach(entry IN LISTS entries)
  cmake_path(GET entry FILENAME name)
  file(CREATE_LINK ${entry} ${CONTENT}/${name} SYMBOLIC)
endforeach()

# One atlas for each folder of drawings.
file(GLOB folders CONFIGURE_DEPENDS LIST_DIRECTORIES true ${CMAKE_SOURCE_DIR}/content/art/*)
set(atlases "")
foreach(folder IN LISTS folders)
  cmake_path(GET folder FILENAME name)
  file(GLOB drawings CONFIGURE_DEPENDS ${folder}/*.svg)
  file(GLOB settings CONFIGURE_DEPENDS ${folder}/atlas.json)
  if(drawings)
    add_custom_command(OUTPUT ${CONTENT}/art/${name}.json
      COMMAND atlas ${CONTENT}/art ${drawings}
      DEPENDS atlas ${drawings} ${settings}
      COMMENT "Drawing the atlas ${name}" VERBATIM)
    list(APPEND atlases ${CONTENT}/art/${name}.json)
  endif()
endforeach()

# One pack of board layouts for each chapter: drennosLevels.zip for the levels of Drennos.
find_package(Python3 REQUIRED COMPONENTS Interpreter)
file(GLOB folders CONFIGURE_DEPENDS LIST_DIRECTORIES true ${CMAKE_SOURCE_DIR}/content/levels/*)
list(FILTER folders EXCLUDE REGEX "\\.json$")
set(packs "")
foreach(folder IN LISTS folders)
  cmake_path(GET folder FILENAME name)
  string(REPLACE " " "" name ${name})
  string(SUBSTRING ${name} 0 1 first)
  string(SUBSTRING ${name} 1 -1 rest)
  string(TOLOWER ${first} first)
  set(pack ${CONTENT}/levels/${first}${rest}Levels.zip)
  file(GLOB levels CONFIGURE_DEPENDS ${folder}/*.json)
  add_custom_command(OUTPUT ${pack}
    COMMAND Python3::Interpreter ${CMAKE_SOURCE_DIR}/tools/pack_levels.py ${folder} ${pack}
    DEPENDS ${levels} ${CMAKE_SOURCE_DIR}/content/levels/cells.json ${CMAKE_SOURCE_DIR}/tools/pack_levels.py
    COMMENT "Packing the levels of ${name}" VERBATIM)
  list(APPEND packs ${pack})
endforeach()

add_custom_target(art ALL DEPENDS ${atlases} ${packs})
