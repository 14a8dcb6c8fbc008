#pragma once
/// Connects the game's services with the device: pages, sounds, the clipboard, and what servers are told of the machine.

namespace harvale {

void ConnectOutsideWorld();

}  // namespace harvale
