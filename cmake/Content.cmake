# Everything that the programs read stands in the folder content/ beside them: links to the folders of the project's
# content/, so that a change there needs no build.
file(GLOB folders CONFIGURE_DEPENDS LIST_DIRECTORIES true ${CMAKE_SOURCE_DIR}/content/*)
list(REMOVE_ITEM folders ${CMAKE_SOURCE_DIR}/content/art)
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/content/art)
foreach(folder IN LISTS folders)
  cmake_path(GET folder FILENAME name)
  file(CREATE_LINK ${folder} ${CMAKE_BINARY_DIR}/content/${name} SYMBOLIC)
endforeach()
