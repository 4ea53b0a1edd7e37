# cpack runs this when the files of the packages are in place.

# apt replaces an installed package only by one with a higher version.
string(TIMESTAMP time +%Y%m%d.%H%M%S UTC)
string(APPEND CPACK_PACKAGE_VERSION ${time})

# Finds the libraries that the programs need. cpack could do so itself, but it would start two other programs for each
# picture and sound, which takes minutes.
file(WRITE ${CPACK_TEMPORARY_DIRECTORY}/debian/control "") # dpkg-shlibdeps expects this file and this folder
file(MAKE_DIRECTORY ${CPACK_TEMPORARY_DIRECTORY}/DEBIAN)
foreach(component IN LISTS CPACK_COMPONENTS_ALL)
  file(GLOB program ${CPACK_TEMPORARY_DIRECTORY}/${component}/usr/bin/*)
  execute_process(COMMAND dpkg-shlibdeps --warnings=0 -O ${program} WORKING_DIRECTORY ${CPACK_TEMPORARY_DIRECTORY}
    OUTPUT_VARIABLE libraries OUTPUT_STRIP_TRAILING_WHITESPACE COMMAND_ERROR_IS_FATAL ANY)
  string(REPLACE "shlibs:Depends=" "" libraries "${libraries}")
  string(TOUPPER CPACK_DEBIAN_${component}_PACKAGE_DEPENDS depends)
  list(APPEND ${depends} "${libraries}")
  list(JOIN ${depends} ", " ${depends})
endforeach()
