# What the build for browsers has of its own. ./phone starts it.

# Headers write into the program where they lie, and with that the name of who builds it.
add_compile_options(-fwasm-exceptions -fmacro-prefix-map=${CMAKE_PREFIX_PATH}/=)
add_link_options(-fwasm-exceptions -O2 -sALLOW_MEMORY_GROWTH -sSTACK_SIZE=1MB -sMIN_WEBGL_VERSION=2
                 -sMAX_WEBGL_VERSION=2)

# CMake knows this for desktops only.
set(CMAKE_LINK_LIBRARY_USING_WHOLE_ARCHIVE_SUPPORTED ON)
set(CMAKE_LINK_LIBRARY_USING_WHOLE_ARCHIVE "-Wl,--whole-archive" "<LINK_ITEM>" "-Wl,--no-whole-archive")

# varnholt_scripts(LIBRARY FOLDER...)
#
# Whoever links the library gets all JavaScript below the folders with it.
function(varnholt_scripts library)
  list(TRANSFORM ARGN APPEND "/*.js")
  file(GLOB_RECURSE scripts CONFIGURE_DEPENDS ${ARGN})
  foreach(script ${scripts})
    target_link_options(${library} INTERFACE "--js-library=${script}")
  endforeach()
  set_target_properties(${library} PROPERTIES INTERFACE_LINK_DEPENDS "${scripts}")
endfunction()

# varnholt_page(PROGRAM)
#
# Gives the program its content, as files of its own. They are named from the build's folder: the first "@" stands
# before a file's name in the page, and the tool that cuts fonts knows only ASCII. Somebody's home folder may have both.
function(varnholt_page program)
  # What editors and systems leave beside the content: the game reads none of it, see IsContent().
  set(leftovers "(/[.#][^/]*|~)$")
  file(GLOB_RECURSE content CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/Content/*)
  list(FILTER content EXCLUDE REGEX ${leftovers})
  file(RELATIVE_PATH content_folder ${CMAKE_BINARY_DIR} ${CMAKE_SOURCE_DIR}/Content)
  target_link_options(${program} PRIVATE "--preload-file=${content_folder}@/content"
                      "--exclude-file=*/.[!.]*" "--exclude-file=*/#*" "--exclude-file=*~")
  file(GLOB fonts CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/Content/fonts/*.json)
  list(FILTER fonts EXCLUDE REGEX ${leftovers})
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${fonts})
  set(faces)
  foreach(font ${fonts})
    file(READ ${font} config)
    string(REGEX MATCHALL "[^\"]+\\.[ot]t[cf]" found "${config}")
    list(APPEND faces ${found})
  endforeach()
  list(REMOVE_DUPLICATES faces)
  # Most of the fonts are rare signs, and hints for coarse screens. E3F stands before prices in Thailand. What was
  # cut may not keep the font's name.
  file(GLOB texts RELATIVE ${CMAKE_BINARY_DIR} CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/Content/texts/*/*.json)
  list(FILTER texts EXCLUDE REGEX ${leftovers})
  list(TRANSFORM texts PREPEND --text-file= OUTPUT_VARIABLE signs_of_texts)
  list(TRANSFORM texts PREPEND ${CMAKE_BINARY_DIR}/)
  foreach(face ${faces})
    if(EXISTS ${CMAKE_SOURCE_DIR}/Content/faces/${face})
      continue()
    endif()
    set(font /usr/share/fonts/truetype/${face})
    set(small_font faces/${face})
    get_filename_component(folder ${small_font} DIRECTORY)
    add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/${small_font} DEPENDS ${font} ${texts}
      WORKING_DIRECTORY ${CMAKE_BINARY_DIR}
      COMMAND ${CMAKE_COMMAND} -E make_directory ${folder}
      COMMAND hb-subset --no-hinting --name-IDs=0 --unicodes=0-52F,E3F,1E00-21FF ${signs_of_texts}
        --output-file=${small_font} ${font} VERBATIM)
    target_sources(${program} PRIVATE ${CMAKE_BINARY_DIR}/${small_font})
    target_link_options(${program} PRIVATE "--preload-file=${small_font}@/content/${small_font}")
    list(APPEND content ${CMAKE_BINARY_DIR}/${small_font})
  endforeach()
  # The debug console shows which build this is, if git knows it.
  set(facts ${CMAKE_BINARY_DIR}/BuildParameters.json)
  if(NOT CMAKE_BUILD_TYPE STREQUAL Release AND EXISTS ${facts})
    target_link_options(${program} PRIVATE "--preload-file=BuildParameters.json@${facts}")
    list(APPEND content ${facts})
  endif()
  target_link_options(${program} PRIVATE -sEXPORTED_RUNTIME_METHODS=FS,ccall)
  set_target_properties(${program} PROPERTIES LINK_DEPENDS "${content}")
endfunction()
