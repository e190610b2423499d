# The tests of the build for browsers, which ./phone --check runs. Those of the project run under node, with the
# machine's own files.
add_link_options(-O1 -sNODERAWFS -sEXIT_RUNTIME "--pre-js=${CMAKE_CURRENT_SOURCE_DIR}/Browser.js")
# Here the first one is as wide as the desktop's second.
set_source_files_properties(Game/SessionTest.cpp PROPERTIES COMPILE_DEFINITIONS mallinfo2=mallinfo)

# Browsers have no threads, no processes that can be killed and no full disks, and node has no graphics card. Tests that
# need them include one of these.
function(leave_out_impossible_tests list)
  foreach(source ${${list}})
    file(STRINGS ${source} needs REGEX "^#include .*(<thread>|Disasters.h|GraphicsTest.h)")
    if(needs)
      list(REMOVE_ITEM ${list} ${source})
    endif()
  endforeach()
  set(${list} ${${list}} PARENT_SCOPE)
endfunction()
# Node has no locks for files, and takes its time zone from JavaScript.
set(test_environment "GTEST_FILTER=-Files.LetOneGameAtATimeUseAFolder:DeviceClockTest.*Zone*")

# The game as the page has it, from its start to the end of the story.
add_test(NAME Play.story COMMAND node ${CMAKE_SOURCE_DIR}/tools/phone/check/play.js ${CMAKE_BINARY_DIR}
         ${CMAKE_SOURCE_DIR}/tools/story.play)

# What a player does with the page in his browser. Each browser draws without a graphics card, so few run at once, and
# a busy machine may need half an hour for one. What they wait for has limits of its own.
file(GLOB tests CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/phone/check/*_test.py)
foreach(test ${tests})
  get_filename_component(name ${test} NAME_WE)
  string(REPLACE "_test" "" name ${name})
  add_test(NAME Page.${name} COMMAND python3 ${test})
  set_tests_properties(Page.${name} PROPERTIES PROCESSORS 4 TIMEOUT 3600 SKIP_REGULAR_EXPRESSION "OK .skipped=")
endforeach()
