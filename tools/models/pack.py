#!/usr/bin/env python3
"""Packs the models of a folder with an index.json into one file of the game's: pack.py build/models/world World

What the file holds is read by platform/draw/ModelFile.cpp. Numbers are little-endian.

    "MODELS01", how many models there are
    for each: its name (40 bytes, filled up with 0), first vertex, vertices, first index, indices
    all vertices, 24 bytes each: x, y, z; normal and colour slot; colour; shade, glow, 0, 0
    all indices, 2 bytes each, counted from the model's first vertex
"""
import json
import os
import struct
import sys

FORMATS = {5126: 'f', 5121: 'B', 5123: 'H', 5125: 'I'}
SIZES = {'SCALAR': 1, 'VEC2': 2, 'VEC3': 3, 'VEC4': 4}


# Colours of the land, which differ from country to country: grass, ground and roads have slots of their own
TINTED = {0xA9B562: 8, 0x95A656: 8, 0xBFBF74: 8, 0xB98D5C: 9, 0xA1784C: 9, 0xE3C78D: 9, 0xD8B878: 9, 0xEBD49F: 9,
          0x978A72: 10, 0x8A7E68: 10, 0xB7A27E: 10, 0xC9A873: 10}


def read(path):
    """Name and meshes of a binary glTF file"""
    with open(path, 'rb') as f:
        data = f.read()
    length = struct.unpack_from('<I', data, 12)[0]
    document, blob = json.loads(data[20:20 + length]), 28 + length

    def values(number):
        a = document['accessors'][number]
        at = blob + document['bufferViews'][a['bufferView']]['byteOffset']
        size = SIZES[a['type']]
        flat = struct.unpack_from(f"<{a['count'] * size}{FORMATS[a['componentType']]}", data, at)
        return flat if size == 1 else [flat[i:i + size] for i in range(0, len(flat), size)]

    for mesh in document['meshes']:
        part = mesh['primitives'][0]
        columns = [values(part['attributes'][a]) for a in ('POSITION', 'NORMAL', 'COLOR_0', 'COLOR_1')]
        yield mesh['name'], columns, values(part['indices'])


def main(folder, name):
    with open(os.path.join(folder, 'index.json')) as f:
        entries = json.load(f)
    heads, vertices, indices = [], bytearray(), bytearray()
    for entry in entries:
        for model, columns, triangles in read(os.path.join(folder, entry['file'])):
            count = len(columns[0])
            assert count < 65536 and len(model) < 40, model
            heads.append(struct.pack('<40s4I', model.encode(), len(vertices) // 24, count, len(indices) // 2,
                                     len(triangles)))
            for place, normal, colour, (slot, shade, glow, _) in zip(*columns):
                slot = slot or TINTED.get(colour[0] << 16 | colour[1] << 8 | colour[2], 0)
                vertices += struct.pack('<3f3bB4B4B', *place, *(round(n * 127) for n in normal), slot, *colour,
                                        shade, glow, 0, 0)
            indices += struct.pack(f'<{len(triangles)}H', *triangles)
    path = os.path.join(os.path.dirname(os.path.abspath(__file__)), '../../content/models', name + '.models')
    with open(path, 'wb') as f:
        f.write(b'MODELS01' + struct.pack('<I', len(heads)) + b''.join(heads) + vertices + indices)
    print(len(heads), 'models,', os.path.getsize(path), 'bytes')


main(*sys.argv[1:])
