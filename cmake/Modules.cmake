# One folder, one static library. `harvale_module(engine/text LIBS fmt)` builds every source file below
# src/engine/text into the library `engine_text`.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)

# Precompiled headers hold the system's, and are useless once the system has updated those.
execute_process(COMMAND dpkg-query --show *-dev OUTPUT_VARIABLE system_headers ERROR_QUIET)
# Tools that draw or count may bring this one along: it changes nothing here.
string(REGEX REPLACE "python3-numpy-dev[^\n]*\n" "" system_headers "${system_headers}")
string(SHA1 system_headers "${system_headers}")
add_compile_definitions(SYSTEM_HEADERS=${system_headers})

function(harvale_module folder)
  cmake_parse_arguments(M "" "" "LIBS" ${ARGN})
  string(REPLACE "/" "_" name ${folder})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${folder}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  if(sources)
    add_library(${name} STATIC ${sources})
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src)
    target_link_libraries(${name} PUBLIC ${M_LIBS})
    target_precompile_headers(${name} PRIVATE <engine/base/Common.h>)
  else()
    add_library(${name} INTERFACE)
    target_include_directories(${name} INTERFACE ${CMAKE_SOURCE_DIR}/src)
    target_link_libraries(${name} INTERFACE ${M_LIBS})
  endif()
endfunction()

# One test program a folder: `harvale_tests(engine/text LIBS engine_text)` builds tests/engine/text/*.cpp into
# `test_engine_text`, which ctest runs. With `PARTS 4` it runs the tests in four processes at once.
function(harvale_tests folder)
  cmake_parse_arguments(T "" "PARTS" "LIBS" ${ARGN})
  string(REPLACE "/" "_" name ${folder})
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${folder}/*.cpp)
  if(sources)
    add_executable(test_${name} ${sources} ${CMAKE_SOURCE_DIR}/tests/LeakCheck.cpp)
    if(NOT folder STREQUAL "localserver")  # which shares no code with the game
      target_sources(test_${name} PRIVATE ${CMAKE_SOURCE_DIR}/tests/host/ExpectedFault.cpp)
    endif()
    target_include_directories(test_${name} PRIVATE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/tests)
    target_link_libraries(test_${name} PRIVATE ${T_LIBS} GTest::gtest GTest::gmock GTest::gtest_main)
    target_precompile_headers(test_${name} PRIVATE <engine/base/Common.h> <gtest/gtest.h>)
    if(NOT T_PARTS)
      set(T_PARTS 1)
    endif()
    foreach(part RANGE 1 ${T_PARTS})
      set(test ${name})
      if(T_PARTS GREATER 1)
        set(test ${name}_${part})
      endif()
      math(EXPR index "${part} - 1")
      add_test(NAME ${test} COMMAND test_${name} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
      set_tests_properties(${test} PROPERTIES TIMEOUT 600
                           ENVIRONMENT "GTEST_TOTAL_SHARDS=${T_PARTS};GTEST_SHARD_INDEX=${index}")
    endforeach()
  endif()
endfunction()
