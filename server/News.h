#pragma once
// The articles that everybody gets, from content/Data/News.json. A career remembers which of them were read
// and claimed.

#include <string_view>

class Career;
struct NewsDataEntry;

namespace News {

// Adds those that the career hasn't got, and drops what has expired or isn't published any more.
void Refresh(Career& ioCareer);

// The career's copy of an article, which may be changed; null if there is none.
NewsDataEntry* Find(std::string_view inID, Career& ioCareer);

// Gives what the article offers, once and in time.
bool Claim(std::string_view inID, Career& ioCareer);

}
