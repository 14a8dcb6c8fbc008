#pragma once
/// Starts another program, without a shell between.

#include <sys/types.h>

#include <string>
#include <vector>

namespace harvale {

/// It gets none of the game's files and sockets but `input`, and no key that ends the game ends it. 0, or the error's
/// number.
int StartProgram(std::vector<std::string> words, int input = -1);

}  // namespace harvale
