#pragma once

namespace harvale {

/// Makes the C library keep freed memory instead of returning it to the system. For programs that take and free many
/// megabytes again and again, as for frames drawn in software and for replies: getting new pages each time costs more
/// than the work itself.
void KeepFreedMemory();

}  // namespace harvale
