#include <gtest/gtest.h>

#include <cstdlib>

// A graphics driver leaves its tables behind when it is unloaded, which reads as a leak: keep it loaded.
extern "C" int dlclose(void*) { return 0; }

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
