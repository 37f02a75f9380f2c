# A room is a library made of the sources in its folders. It sees its own headers and those of the rooms that it
# uses, and no others: the compiler keeps the house in order. Headers are included by their bare names.

# Libraries bring definitions of their own. Everybody gets them, or a precompiled header would fit only some.
add_compile_definitions(FMT_SHARED TIXML_USE_STL=YES _REENTRANT _DEFAULT_SOURCE _XOPEN_SOURCE=600)

set(NOTHING ${CMAKE_BINARY_DIR}/nothing.cpp)
file(CONFIGURE OUTPUT ${NOTHING} CONTENT "")

# The standard headers are compiled once for all rooms, and once more with GoogleTest for all tests.
set(STANDARD_HEADERS <algorithm> <array> <cmath> <cstdint> <cstring> <deque> <functional> <map> <memory> <optional>
    <set> <span> <string> <string_view> <unordered_map> <utility> <vector> <fmt/core.h>)
add_library(standard_headers OBJECT ${NOTHING})
target_precompile_headers(standard_headers PRIVATE ${STANDARD_HEADERS})

# add_room(NAME FOLDERS folder... [USES room...] [LIBRARIES library...])
# A folder may be a pattern (UI/*). Folders inside a folder are not taken along.
function(add_room name)
    cmake_parse_arguments(ROOM "" "" "FOLDERS;USES;LIBRARIES" ${ARGN})
    add_library(${name} STATIC ${NOTHING})
    foreach(pattern ${ROOM_FOLDERS})
        file(GLOB files CONFIGURE_DEPENDS ${pattern}/*.h ${pattern}/*.cpp)
        list(FILTER files EXCLUDE REGEX "/main\\.cpp$")
        target_sources(${name} PRIVATE ${files})
        list(TRANSFORM files REPLACE "(/\\.)?/[^/]*$" "")
        list(REMOVE_DUPLICATES files)
        target_include_directories(${name} PUBLIC ${files})
    endforeach()
    target_link_libraries(${name} PUBLIC ${ROOM_USES} PRIVATE ${ROOM_LIBRARIES})
    target_precompile_headers(${name} REUSE_FROM standard_headers)
endfunction()

# Lets a program use the rooms' precompiled header, for which it must be compiled as they are.
function(use_standard_headers program)
    set_target_properties(${program} PROPERTIES POSITION_INDEPENDENT_CODE OFF)
    target_compile_options(${program} PRIVATE -fPIC)
    target_precompile_headers(${program} REUSE_FROM standard_headers)
endfunction()
