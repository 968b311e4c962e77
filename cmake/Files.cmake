# Like file(GLOB) and file(GLOB_RECURSE), asked anew with every build, but without what editors, file managers, office
# programs and git leave beside a file that somebody works on. src/platform/content/ContentFolder.cpp and
# tools/levels/source.py know the same names. The folders above the project may be called as they like.
function(list_files variable how)
  file(${how} found CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${ARGN})
  list(FILTER found EXCLUDE REGEX "(^|/)(\\.[^/]*|#[^/]*#|[^/]*~|Thumbs\\.db|[^/]*\\.(orig|rej|bak))(/|$)")
  list(TRANSFORM found PREPEND ${CMAKE_SOURCE_DIR}/)
  set(${variable} ${found} PARENT_SCOPE)
endfunction()
