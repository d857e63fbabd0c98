#pragma once

#include <string>

// A component that refers to content by name: to styles, texts or pictures.
class ContentUser {
public:
    virtual ~ContentUser() = default;
    // What is wrong with these names, to be reported when the scene is loaded; empty if nothing is.
    virtual std::string FindProblem() const = 0;
};
