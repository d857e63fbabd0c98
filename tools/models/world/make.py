"""Makes every model of the stadium and the land, their index and, with "pictures" behind --, contact sheets, all
in build/models/world, and the further looks of stands in build/models/stands:
blender -b -P tools/models/world/make.py [-- pictures]. Then tools/models/pack.py for each of the two."""
import json, os, sys
HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)
import files, stadium, stands
from shapes import Shape
OUT = os.path.join(HERE, '../../../build/models/world')
models = list(stadium.MODELS)
try:
    import land, districts
    models += land.MODELS + districts.MODELS
except ImportError: pass
shapes = {}


def make(models, folder):
    os.makedirs(os.path.join(folder, 'models'), exist_ok=True)
    index = []
    for m in models:
        near, far = Shape(len(m['name'])), Shape(len(m['name']))
        m['make'](near, False)
        m['make'](far, True)
        if far.triangles()*2 > near.triangles(): far = None
        path = f"models/{m['name']}.glb"
        counts = files.write(os.path.join(folder, path), m['name'], near, far)
        shapes[m['name']] = near
        entry = {'name': m['name'], 'file': path, **{k: v for k, v in m.items() if k not in ('name', 'make')}, 'triangles': counts[0]}
        if far: entry['far'] = counts[1]
        index.append(entry)
    with open(os.path.join(folder, 'index.json'), 'w') as f:
        f.write('[\n' + ',\n'.join(json.dumps(e) for e in index) + '\n]\n')
    print('models', len(index), 'triangles', sum(e['triangles'] for e in index))


make(models, OUT)
make(stands.MODELS, os.path.join(OUT, '../stands'))
if 'pictures' in sys.argv:
    import pictures
    pictures.make(shapes, os.path.join(OUT, 'pictures'), [a for a in sys.argv if a.startswith('only=')])
