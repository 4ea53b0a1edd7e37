# cpack runs this when the files of the packages are in place.

# apt replaces an installed package only by one with a higher version.
string(TIMESTAMP time +%Y%m%d.%H%M%S UTC)
string(APPEND CPACK_PACKAGE_VERSION ${time})

# Finds the libraries that the game needs. cpack could do so itself, as for the servers, but it would start two programs
# for each picture and sound, which takes minutes.
set(program game/usr/bin/talvenor)
if(EXISTS ${CPACK_TEMPORARY_DIRECTORY}/${program})
  file(WRITE ${CPACK_TEMPORARY_DIRECTORY}/debian/control "") # dpkg-shlibdeps expects this file
  execute_process(COMMAND dpkg-shlibdeps --warnings=0 -O ${program} WORKING_DIRECTORY ${CPACK_TEMPORARY_DIRECTORY}
    OUTPUT_VARIABLE libraries OUTPUT_STRIP_TRAILING_WHITESPACE COMMAND_ERROR_IS_FATAL ANY)
  string(REPLACE "shlibs:Depends=" ", " libraries "${libraries}")
  string(APPEND CPACK_DEBIAN_GAME_PACKAGE_DEPENDS "${libraries}")
endif()
