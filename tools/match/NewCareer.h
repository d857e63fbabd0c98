#pragma once

namespace NewCareer {

// A new career waits until its club is founded. This takes the club as it is; in any other place it does
// nothing.
void SkipFounding();

}
