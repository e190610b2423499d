# What the build for browsers has of its own. ./phone starts it.

add_compile_options(-fwasm-exceptions)
add_link_options(-fwasm-exceptions -O2 -sALLOW_MEMORY_GROWTH -sSTACK_SIZE=1MB)

# CMake knows this for desktops only.
set(CMAKE_LINK_LIBRARY_USING_WHOLE_ARCHIVE_SUPPORTED ON)
set(CMAKE_LINK_LIBRARY_USING_WHOLE_ARCHIVE "-Wl,--whole-archive" "<LINK_ITEM>" "-Wl,--no-whole-archive")

# varnholt_page(PROGRAM)
#
# Gives the program its content and all that the game's JavaScript does for it. "SHELL:" keeps apart what CMake would
# merge.
function(varnholt_page program)
  file(GLOB_RECURSE libraries CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/Engine/*.js ${CMAKE_SOURCE_DIR}/Main/Host/*.js)
  foreach(library ${libraries})
    target_link_options(${program} PRIVATE "SHELL:--js-library ${library}")
  endforeach()
  file(GLOB_RECURSE content CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/Content/*)
  target_link_options(${program} PRIVATE "SHELL:--preload-file ${CMAKE_SOURCE_DIR}/Content@/content")
  foreach(face comfortaa/Comfortaa-Bold.ttf dejavu/DejaVuSans-Bold.ttf)
    target_link_options(${program} PRIVATE
      "SHELL:--preload-file /usr/share/fonts/truetype/${face}@/content/faces/${face}")
  endforeach()
  target_link_options(${program} PRIVATE -sMIN_WEBGL_VERSION=2 -sMAX_WEBGL_VERSION=2 -sEXPORTED_RUNTIME_METHODS=FS,ccall)
  set_target_properties(${program} PROPERTIES LINK_DEPENDS "${libraries};${content}")
endfunction()
