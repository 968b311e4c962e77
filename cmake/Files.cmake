# Like file(GLOB) and file(GLOB_RECURSE), but repeated in every build, and without the files that editors,
# file managers, office programs and git create beside a file that is being edited.
# src/platform/content/ContentFolder.cpp and tools/levels/source.py have the same list of names. The names of
# the folders above the project don't matter.
function(list_files variable how)
  file(${how} found CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${ARGN})
  list(FILTER found EXCLUDE REGEX "(^|/)(\\.[^/]*|#[^/]*#|[^/]*~|Thumbs\\.db|[^/]*\\.(orig|rej|bak))(/|$)")
  list(TRANSFORM found PREPEND ${CMAKE_SOURCE_DIR}/)
  set(${variable} ${found} PARENT_SCOPE)
endfunction()
