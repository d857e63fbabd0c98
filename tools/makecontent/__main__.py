"""Makes the people, clubs and colours of the game, from the root of the checkout:

    python3 tools/makecontent

What is there stays as it is, for careers and saved matches hold its ids; only what is missing is added. To get
more kits or emblems, raise the COUNT of their file; footballers take another block of ids.

Python, because all of it is text: the game reads what this writes and needs none of it to build.
"""

import clubs
import emblems
import flags
import footballers
import kits
import packs
import portraits
import sponsors

kits.write()
emblems.write()
flags.write()
footballers.write()
portraits.write()
sponsors.write()
packs.write()
clubs.write()
