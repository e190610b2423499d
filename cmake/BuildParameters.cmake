# Tells the program which build it is, and notes for the debug console which state of the sources it was made
# from. Without git there is nothing to note, and each build is the first.

# Noted before, where git is.
find_program(GIT git)
if(NOT GIT AND EXISTS ${HEADER})
  return()
endif()

function(ask_git result)
  execute_process(COMMAND git ${ARGN} WORKING_DIRECTORY ${SOURCE_DIR} OUTPUT_VARIABLE answer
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
ask_git(number rev-list --count HEAD)
if(revision)
  write_change(${FILE} "{\"DevelopmentBuild\": true, \"AllowDebugging\": true, \"BranchName\": \"${branch}\", \"BuildNumber\": ${number}, \"Revision\": \"${revision}\"}\n")
else()
  set(number 1)
endif()
write_change(${HEADER} "constexpr int BuildNumber = ${number};\n")
