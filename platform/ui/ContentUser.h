#pragma once

#include <string>

// A component that uses names of the content besides its fields: styles, texts, pictures.
class ContentUser {
public:
    virtual ~ContentUser() = default;
    // What is wrong with them, for who reads the scene; empty if nothing is.
    virtual std::string FindProblem() const = 0;
};
