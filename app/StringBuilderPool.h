#pragma once
// Texts to build in, used again and again, so that labels refreshed in each frame allocate nothing. For any
// thread.

#include <memory>
#include <mutex>
#include <string>
#include <vector>

class StringBuilderPool {
public:
    // Empties the text and puts it back.
    struct ReturnBuilder {
        void operator()(std::string* inBuilder) const;
        StringBuilderPool* pool;
    };
    using StringBuilderWrapper = std::unique_ptr<std::string, ReturnBuilder>;

    // An empty text, in the pool again when the wrapper ends.
    StringBuilderWrapper GetBuilderSafe();

private:
    std::mutex mMutex;
    std::vector<std::unique_ptr<std::string>> mFree;
};

namespace GameUtility {

StringBuilderPool& GlobalStringBuilderPool();

}
