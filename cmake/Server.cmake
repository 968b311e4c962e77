# Creates the folder server/ beside the programs, with everything that the game downloads. Any static web
# server can host it.
add_executable(publish tools/publish.cpp)
target_precompile_headers(publish REUSE_FROM common_headers)
target_link_libraries(publish PRIVATE startup)

set(from ${CMAKE_SOURCE_DIR}/content)
list_files(published GLOB_RECURSE ${from}/*)  # all of it is checked for errors
# Removing a file changes no other file, so the list of names is a dependency as well.
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/published.txt CONTENT "${published};${atlases}")
if(NOT EXISTS ${CMAKE_BINARY_DIR}/server/qvpb)  # for example, because it has been moved to a web server
  file(REMOVE ${CMAKE_BINARY_DIR}/server.done)
endif()
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/server.done
  COMMAND publish ${CONTENT} ${CMAKE_BINARY_DIR}/server
  COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/server.done
  DEPENDS publish art ${atlases} ${packs} ${published} ${CMAKE_BINARY_DIR}/published.txt
  COMMENT "Laying out the content server" VERBATIM)
add_custom_target(server ALL DEPENDS ${CMAKE_BINARY_DIR}/server.done)
add_dependencies(quorvane server)
