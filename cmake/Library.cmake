# varnholt_library(NAME FOLDERS folder... LINKS library... [PRECOMPILED header...])
#
# A library of all sources below the folders. The links are the walls between the parts of the game: a part
# sees the headers of what it links and nothing else. Scene components and the like register themselves, so
# whoever links the library takes all of its objects.
#
# What stands in a folder Desktop or Browser is built for that platform only.
#
# Precompiled headers are named as <path>, which looks the same in each checkout: what one has compiled, ccache
# has for all.
function(varnholt_library name)
  cmake_parse_arguments(ARG "" "" "FOLDERS;LINKS;PRECOMPILED" ${ARGN})
  list(TRANSFORM ARG_FOLDERS APPEND "/*.cpp" OUTPUT_VARIABLE patterns)
  file(GLOB_RECURSE sources RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS ${patterns})
  if(EMSCRIPTEN)
    list(FILTER sources EXCLUDE REGEX "/Desktop/")
  else()
    list(FILTER sources EXCLUDE REGEX "/Browser/")
  endif()
  list(TRANSFORM sources PREPEND ${CMAKE_SOURCE_DIR}/)
  if(NOT sources)
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE ${ARG_LINKS})
    return()
  endif()
  varnholt_join(sources)
  add_library(${name}Objects STATIC ${sources})
  target_include_directories(${name}Objects PUBLIC ${CMAKE_SOURCE_DIR})
  target_precompile_headers(${name}Objects PRIVATE <cmake/Precompiled.h> ${ARG_PRECOMPILED})
  foreach(link ${ARG_LINKS})
    target_link_libraries(${name}Objects PUBLIC ${link})
  endforeach()
  if(EMSCRIPTEN)
    varnholt_scripts(${name}Objects ${ARG_FOLDERS})
  endif()
  varnholt_wall(${name} FOLDERS ${ARG_FOLDERS} LINKS ${ARG_LINKS})
  add_library(${name} INTERFACE)
  target_link_libraries(${name} INTERFACE "$<LINK_LIBRARY:WHOLE_ARCHIVE,${name}Objects>")
endfunction()

# Each time the library is built: what do its sources include?
function(varnholt_wall name)
  cmake_parse_arguments(ARG "" "" "FOLDERS;LINKS" ${ARGN})
  string(REPLACE "${CMAKE_SOURCE_DIR}/" "" own "${ARG_FOLDERS}")
  set(allowed ${own})
  foreach(link ${ARG_LINKS})
    if(TARGET ${link}Objects)
      get_target_property(known ${link}Objects VARNHOLT_MAY_INCLUDE)
      list(APPEND allowed ${known})
    endif()
  endforeach()
  list(REMOVE_DUPLICATES allowed)
  set_target_properties(${name}Objects PROPERTIES VARNHOLT_MAY_INCLUDE "${allowed}")
  list(JOIN own "," own)
  list(JOIN allowed "," allowed)
  add_custom_command(TARGET ${name}Objects PRE_LINK WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMAND ${CMAKE_COMMAND} -D FOLDERS=${own} -D ALLOWED=${allowed} -P cmake/Walls.cmake VERBATIM)
endfunction()

# varnholt_join(LIST)
#
# Replaces the sources of a list by files that include up to eight neighbours each: most of a compiler's time goes
# into what sources include. Such a file ends with a folder as soon as it is large enough, so that a new source
# changes few of them. Names in unnamed namespaces must differ from those of their neighbours.
function(varnholt_join list)
  if(NOT VARNHOLT_JOIN)
    return()
  endif()
  set(joined "")
  set(alone "")
  set(size 8)
  foreach(source ${${list}})
    get_source_file_property(has_path ${source} COMPILE_DEFINITIONS)
    if(has_path)
      list(APPEND alone ${source})
      continue()
    endif()
    file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${source})
    get_filename_component(folder ${path} DIRECTORY)
    if(size EQUAL 8 OR (size GREATER 3 AND NOT folder STREQUAL last_folder))
      set(file ${CMAKE_BINARY_DIR}/joined/${path})
      list(APPEND joined ${file})
      set(size 0)
    endif()
    string(APPEND ${file} "#include <${path}>\n")
    math(EXPR size "${size} + 1")
    set(last_folder ${folder})
  endforeach()
  foreach(file ${joined})
    file(CONFIGURE OUTPUT ${file} CONTENT "${${file}}")
  endforeach()
  # g++ takes joined sources for headers, whose routines should not hold anything of an unnamed namespace.
  set_source_files_properties(${joined} PROPERTIES COMPILE_OPTIONS $<$<CXX_COMPILER_ID:GNU>:-Wno-subobject-linkage>)
  # Named all the same, for editors that ask CMake how a source is compiled.
  list(REMOVE_ITEM ${list} ${alone})
  set_source_files_properties(${${list}} PROPERTIES HEADER_FILE_ONLY ON)
  set(${list} ${joined} ${alone} ${${list}} PARENT_SCOPE)
endfunction()

# varnholt_define_path(FILE NAME PATH)
#
# Tells a path of this checkout to one source only, so that ccache has all others for each checkout. Comes before
# the library.
function(varnholt_define_path file name path)
  set_source_files_properties(${file} PROPERTIES COMPILE_DEFINITIONS ${name}="${path}" SKIP_PRECOMPILE_HEADERS ON)
endfunction()
