# Tells the program which build it is, and notes for the debug console which state of the sources it was made
# from. The number is that of the commits; without git or their whole history VARNHOLT_BUILD_NUMBER states it.
# One that is too low locks players out as soon as the server asks for a newest version: a release (RELEASE) stops.

# Where git is missing, ./phone has noted the number before.
find_program(GIT git)
if(NOT GIT AND EXISTS ${HEADER} AND "$ENV{VARNHOLT_BUILD_NUMBER}" STREQUAL "")
  return()
endif()

# Only about the project: a download may lie inside another repository.
function(ask_git result)
  execute_process(COMMAND git --git-dir=.git ${ARGN} WORKING_DIRECTORY ${SOURCE_DIR} OUTPUT_VARIABLE answer
                  OUTPUT_STRIP_TRAILING_WHITESPACE ERROR_QUIET)
  set(${result} "${answer}" PARENT_SCOPE)
endfunction()

# What is the same stays untouched, so that nothing is compiled again.
function(write_change file content)
  set(known "")
  if(EXISTS ${file})
    file(READ ${file} known)
  endif()
  if(NOT known STREQUAL content)
    file(WRITE ${file} "${content}")
  endif()
endfunction()

ask_git(branch branch --show-current)
ask_git(revision rev-parse --short HEAD)
ask_git(is_shallow rev-parse --is-shallow-repository)
set(number "$ENV{VARNHOLT_BUILD_NUMBER}")
if(number STREQUAL "" AND is_shallow STREQUAL "false")
  ask_git(number rev-list --count HEAD)
elseif(number STREQUAL "" AND RELEASE)
  message(FATAL_ERROR "The commits cannot be counted, so this release would take itself for the first. "
                      "Get the whole history (git fetch --unshallow) or set VARNHOLT_BUILD_NUMBER.")
elseif(number STREQUAL "")
  set(number 1)
elseif(NOT number MATCHES "^[1-9][0-9]*$")
  message(FATAL_ERROR "VARNHOLT_BUILD_NUMBER is a whole number, not \"${number}\"")
endif()
if(revision)
  write_change(${FILE} "{\"DevelopmentBuild\": true, \"AllowDebugging\": true, \"BranchName\": \"${branch}\", \"BuildNumber\": ${number}, \"Revision\": \"${revision}\"}\n")
endif()
write_change(${HEADER} "constexpr int BuildNumber = ${number};\n")
