# Notes for the debug console which state of the sources is built, and how. Without git there is nothing to
# note.
function(ask_git result)
  execute_process(COMMAND git ${ARGN} WORKING_DIRECTORY ${SOURCE_DIR} OUTPUT_VARIABLE answer
                  OUTPUT_STRIP_TRAILING_WHITESPACE ERROR_QUIET)
  set(${result} "${answer}" PARENT_SCOPE)
endfunction()

ask_git(branch branch --show-current)
ask_git(revision rev-parse --short HEAD)
ask_git(number rev-list --count HEAD)
if(revision)
  set(content "{\"DevelopmentBuild\": true, \"AllowDebugging\": true, \"BranchName\": \"${branch}\", \"BuildNumber\": ${number}, \"Revision\": \"${revision}\"}\n")
  set(known "")
  if(EXISTS ${FILE})
    file(READ ${FILE} known)
  endif()
  if(NOT known STREQUAL content)
    file(WRITE ${FILE} "${content}")
  endif()
endif()
