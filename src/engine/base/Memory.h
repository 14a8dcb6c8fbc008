#pragma once

namespace harvale {

/// For programs that take and free many megabytes again and again, as frames drawn in software do, and replies that are
/// read. Without it the C library hands them back to the system every time, and asking for new pages costs more than
/// the work itself.
void KeepFreedMemory();

}  // namespace harvale
