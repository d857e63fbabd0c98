#!/usr/bin/env python3
"""Packs a figure with its skeleton and clips into one file of the game's: pack_figure.py build/models/footballer Footballer

What the file holds is read by platform/draw/Skeleton.cpp. Numbers are little-endian.

    "FIGURES1", how many joints, meshes and clips there are
    for each joint: its name (16 bytes, filled up with 0), the number of the joint above it or -1, its place from there
    for each mesh: its name (16 bytes), first vertex, vertices, first index, indices
    for each clip: its name (24 bytes), first pose, poses, whether it loops, its speed, when it touches the ball or -1,
                   where the ball is then
    vertices, 20 bytes each: x, y, z; normal and colour slot; shade, first bone, second bone, the second one's share
    indices, 2 bytes each, counted from the mesh's first vertex
    poses, 30 a second: for each joint its turn as x, y, z, w in 32767ths; where the hips and the ball are

The game's world is left-handed, so all is mirrored from left to right on the way.
"""
import json
import os
import struct
import sys

FORMATS = {5126: 'f', 5121: 'B', 5123: 'H', 5125: 'I'}
SIZES = {'SCALAR': 1, 'VEC2': 2, 'VEC3': 3, 'VEC4': 4, 'MAT4': 16}
RATE = 30


def load(path):
    with open(path, 'rb') as f:
        data = f.read()
    length = struct.unpack_from('<I', data, 12)[0]
    document, blob = json.loads(data[20:20 + length]), 28 + length

    def values(number):
        a = document['accessors'][number]
        view = document['bufferViews'][a['bufferView']]
        at = blob + view.get('byteOffset', 0) + a.get('byteOffset', 0)
        size, form = SIZES[a['type']], FORMATS[a['componentType']]
        flat = struct.unpack_from(f"<{a['count'] * size}{form}", data, at)
        if a.get('normalized'):
            flat = [v / (255 if form == 'B' else 65535) for v in flat]
        return flat if size == 1 else [flat[i:i + size] for i in range(0, len(flat), size)]

    return document, values


def at(times, keys, second, turns):
    """Between two keys, as the figure is made to be shown"""
    later = next((i for i, t in enumerate(times) if t >= second - 1e-5), len(times) - 1)
    earlier = max(0, later - 1)
    if later == earlier or times[later] <= second + 1e-5:
        return keys[later]
    share = (second - times[earlier]) / (times[later] - times[earlier])
    a, b = keys[earlier], keys[later]
    if turns and sum(x * y for x, y in zip(a, b)) < 0:
        b = [-v for v in b]
    mixed = [x + (y - x) * share for x, y in zip(a, b)]
    size = sum(v * v for v in mixed) ** .5 if turns else 1
    return [v / size for v in mixed]


def main(folder, name):
    document, values = load(os.path.join(folder, name.lower() + '.glb'))
    with open(os.path.join(folder, 'clips.json')) as f:
        facts = {clip['name']: clip for clip in json.load(f)}
    joints = document['skins'][0]['joints']
    nodes = document['nodes']
    above = {child: parent for parent, node in enumerate(nodes) for child in node.get('children', [])}
    heads = b''
    for j in joints:
        x, y, z = nodes[j]['translation']
        heads += struct.pack('<16si3f', nodes[j]['name'].encode(), joints.index(above[j]) if j in above else -1, -x, y, z)

    vertices, indices = bytearray(), bytearray()
    for mesh in document['meshes']:
        part = mesh['primitives'][0]
        columns = [values(part['attributes'][a]) for a in ('POSITION', 'NORMAL', 'COLOR_1', 'JOINTS_0', 'WEIGHTS_0')]
        triangles = values(part['indices'])
        heads += struct.pack('<16s4I', mesh['name'].encode(), len(vertices) // 20, len(columns[0]), len(indices) // 2,
                             len(triangles))
        for (x, y, z), (a, b, c), look, bones, shares in zip(*columns):
            bones = sorted(zip(shares, bones), reverse=True)[:2]
            vertices += struct.pack('<3f3b5B', -x, y, z, *(round(n * 127) for n in (-a, b, c)), round(look[0] * 255),
                                    round(look[1] * 255), bones[0][1], bones[1][1], round(bones[1][0] * 255))
        for i in range(0, len(triangles), 3):
            a, b, c = triangles[i:i + 3]
            indices += struct.pack('<3H', a, c, b)
    if len(indices) % 4:
        indices += b'\0\0'

    hips, ball = (next(i for i, j in enumerate(joints) if nodes[j]['name'] == n) for n in ('hips', 'ball'))
    poses, count = bytearray(), 0
    for clip in document['animations']:
        fact = facts[clip['name']]
        frames = round(fact['seconds'] * RATE)
        tracks = {(c['target']['node'], c['target']['path']):
                  (values(clip['samplers'][c['sampler']]['input']), values(clip['samplers'][c['sampler']]['output']))
                  for c in clip['channels']}
        x, y, z = fact.get('ball', (0, 0, 0))
        heads += struct.pack('<24s3i5f', clip['name'].encode(), count, frames + 1, fact['loop'], fact.get('speed', 0),
                             fact.get('contact', -1), -x, y, z)
        count += frames + 1
        for frame in range(frames + 1):
            for j in joints:
                track = tracks.get((j, 'rotation'))
                x, y, z, w = at(*track, frame / RATE, True) if track else (0, 0, 0, 1)
                poses += struct.pack('<4h', *(round(v * 32767) for v in (x, -y, -z, w)))
            for j in (hips, ball):
                track = tracks.get((joints[j], 'translation'))
                x, y, z = at(*track, frame / RATE, False) if track else nodes[joints[j]]['translation']
                poses += struct.pack('<3f', -x, y, z)

    path = os.path.join(os.path.dirname(os.path.abspath(__file__)), '../../content/models', name + '.figure')
    with open(path, 'wb') as f:
        f.write(b'FIGURES1' + struct.pack('<3I', len(joints), len(document['meshes']), len(document['animations'])) +
                heads + vertices + indices + poses)
    print(len(document['meshes']), 'meshes,', count, 'poses,', os.path.getsize(path), 'bytes')


main(*sys.argv[1:])
