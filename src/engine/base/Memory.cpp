#include "engine/base/Memory.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace harvale {

void KeepFreedMemory() {
#ifdef __GLIBC__
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
#endif
}

}  // namespace harvale
