#include "match/base/MatchRandom.h"

#include <gtest/gtest.h>

namespace {

TEST(MatchRandomTest, KnownNumbers) {
    struct Case {
        int32_t seed;
        std::vector<float> samples;
    } cases[] = {
        {0, {0.726f, 0.817f, 0.768f, 0.558f, 0.206f, 0.558f}},
        {INT32_MIN, {0.726f, 0.817f, 0.768f}},
        {12345, {0.066f, 0.07f, 0.774f, 0.511f, 0.797f, 0.827f}},
        {-12345, {0.066f, 0.07f, 0.774f}},
    };
    for (const Case& test : cases) {
        MatchRandom random(test.seed);
        for (float sample : test.samples)
            EXPECT_EQ(random.NextDouble(), sample) << "seed " << test.seed;
    }
}

TEST(MatchRandomTest, GoesOnFromACount) {
    MatchRandom drawn(99), rewound(99);
    for (int i = 0; i < 1000; i++)
        drawn.GetRandom01();
    rewound.UpdateSamples(1000);
    rewound.UpdateSamples(-3);
    EXPECT_EQ(rewound.SampleCount(), 1000);
    EXPECT_EQ(rewound.GetRandom01(), drawn.GetRandom01());
}

TEST(MatchRandomTest, LockedDrawsNothing) {
    MatchRandom random(1);
    random.SetLocked(true);
    EXPECT_THROW(random.GetRandom01(), std::logic_error);
    EXPECT_EQ(random.SampleCount(), 0);
}

}
