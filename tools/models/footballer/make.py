"""Makes footballer.glb and clips.json and, with "pictures" behind --, the contact sheets:
blender -b -P tools/models/footballer/make.py [-- pictures]. Then tools/models/pack_figure.py."""
import json, os, sys
HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)
import numpy as np
import body, check, files
from clips import CLIPS
from shade import shade
OUT = os.path.join(HERE, '../../../build/models/footballer')
os.makedirs(OUT, exist_ok=True)

meshes = {'near': body.figure(), 'far': body.figure(True), **body.extras()}
shades = shade(meshes)
for c in CLIPS: c.bake()
counts, keys = files.write(os.path.join(OUT, 'footballer.glb'), meshes, shades, CLIPS)

rows = []
for c in CLIPS:
    e = {'name': c.name, 'seconds': round(c.frames/30, 3), 'loop': c.loop}
    if 'speed' in c.meta: e['speed'] = c.meta['speed']; e['way'] = c.meta['way']
    if 'contact' in c.meta:
        e['contact'] = round(c.meta['contact']/30, 3); e['with'] = c.meta['foot']
        e['ball'] = [round(float(v), 3) for v in check.ball(c)]
    if 'enter' in c.meta: e['enter'] = round(c.meta['enter']/30, 3)
    if c.held: e['held'] = [round(f/30, 3) for f in c.meta['held']]
    if hasattr(c, 'travel') and np.abs(c.travel(c.frames)).max() > .001:
        e['travel'] = [[round(f/30, 3)] + [round(float(v), 3) + 0.0 for v in c.travel(f)] for f in sorted({*range(0, c.frames, 3), c.frames})]
    rows.append(e)
with open(os.path.join(OUT, 'clips.json'), 'w') as f:
    f.write('[\n' + ',\n'.join(json.dumps(r) for r in rows) + '\n]\n')
print('triangles', counts, 'clips', len(CLIPS), 'keys', keys, 'KB', os.path.getsize(os.path.join(OUT, 'footballer.glb'))//1024)
check.feet(CLIPS, os.path.join(OUT, 'footballer.glb'))
if 'pictures' in sys.argv:
    import sheets
    sheets.make(meshes, CLIPS, os.path.join(OUT, 'sheets'), [a[5:] for a in sys.argv if a.startswith('only=')])
