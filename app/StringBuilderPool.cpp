/*
 * Hands out a free text under the lock, or makes one outside it; the wrapper's deleter brings each
 * text back.
 */
#include "app/StringBuilderPool.h"

StringBuilderPool::StringBuilderWrapper StringBuilderPool::GetBuilderSafe() {
    {
        std::lock_guard lock(mMutex);
        if (!mFree.empty()) {
            std::string* builder = mFree.back().release();
            mFree.pop_back();
            return {builder, {this}};
        }
    }
    auto builder = std::make_unique<std::string>();
    builder->reserve(640);
    return {builder.release(), {this}};
}

void StringBuilderPool::ReturnBuilder::operator()(std::string* inBuilder) const {
    std::unique_ptr<std::string> builder(inBuilder);
    // Clearing keeps the memory in practice, so a text that has grown once needn't grow again.
    builder->clear();
    std::lock_guard lock(pool->mMutex);
    pool->mFree.push_back(std::move(builder));
}

StringBuilderPool& GameUtility::GlobalStringBuilderPool() {
    static StringBuilderPool pool;
    return pool;
}
