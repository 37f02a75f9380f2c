# The key goes into one generated source, so that it stands in no command line and a change rebuilds little.
set(VORNHOLLOW_CIPHER_KEY "Lantern8" CACHE STRING
    "The key of tables and requests, shared with the server: 8 printable ASCII characters. The default is for local use")

string(LENGTH "${VORNHOLLOW_CIPHER_KEY}" length)
if(NOT length EQUAL 8 OR NOT VORNHOLLOW_CIPHER_KEY MATCHES "^[ -~]+$")
    message(FATAL_ERROR "VORNHOLLOW_CIPHER_KEY must be 8 printable ASCII characters.")
endif()

configure_file(${CMAKE_CURRENT_LIST_DIR}/CipherKey.cpp.in CipherKey.cpp @ONLY)
target_sources(encrypt PRIVATE ${CMAKE_CURRENT_BINARY_DIR}/CipherKey.cpp)
