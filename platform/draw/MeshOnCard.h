#pragma once

#include "platform/draw/Mesh.h"
#include "platform/draw/Screen.h"

// Puts a mesh on the graphics card and keeps it nowhere else: for large ones that nobody changes or combines any
// more. Its vertices, and its parts' triangles, are gone here. It can be drawn as before.
inline void LeaveToCard(Mesh& ioMesh) {
    if (!Screen::Find()) return;
    ioMesh.GetBounds(); // measured while it is copied
    ioMesh.vertices = std::vector<Mesh::Vertex>();
    for (Mesh::Part& part : ioMesh.parts)
        part = Mesh::Part();
}
