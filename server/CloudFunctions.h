#pragma once
// The cloud functions by name. Each is a C++ function from a request to an answer, in functions/ by subject:
//
//     SwapPlayerResult RequestSwapPlayer(Career& ioCareer, const PlayFabInterfaces::RequestSwapPlayer&
//     inRequest);
//
// It may change nothing but the career it is given, decides itself what things cost and are worth, and
// refuses with a normal answer.

#include <string>
#include <string_view>

class Career;

namespace CloudFunctions {

// Runs the function and stores what it has changed. The name may end in an app version, as in
// "OnMatchEnd_2024.1.0". Request and answer are JSON. Throws for an unknown function and for a request that
// can't be read.
std::string Execute(std::string_view inName, std::string_view inRequest, Career& ioCareer);

}
