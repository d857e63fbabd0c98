/*
 * Asks glibc to return free heap memory; elsewhere it does nothing.
 */
#include "platform/base/Memory.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

void ReturnFreeMemory() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}
