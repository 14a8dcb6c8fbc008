#pragma once
/// Starts another program directly, without a shell.

#include <sys/types.h>

#include <string>
#include <vector>

namespace harvale {

/// Returns 0, or the error's number. The program inherits only `input` of the game's files and sockets, and Ctrl+C in
/// the game's terminal doesn't end it.
int StartProgram(std::vector<std::string> words, int input = -1);

}  // namespace harvale
