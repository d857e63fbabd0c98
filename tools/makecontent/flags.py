"""Flags in few shapes, since they are shown small. Each line: a country, then its shapes on 60 x 40.

    h, v COLOUR...                  bands down or across; COLOUR*2 is twice as wide
    bg, tri, canton COLOUR          ground; triangle at the hoist; upper corner, `canton COLOUR WIDTH HEIGHT`
    nordic, cross, saltire COLOUR WIDTH
    disc, star, moon X Y R COLOUR   a star may have POINTS; a crescent opens to the right
    box X Y WIDTH HEIGHT COLOUR     and `poly COLOUR X Y X Y ...`
    device NAME X Y SIZE COLOUR     as on emblems
    uk                              in the upper corner
"""

import math

import rows
from drawing import Picture
from emblems import DEVICES, star as star_path

FLAGS = """
Afghanistan: v 000 BE0000 007A36; disc 30 20 6 FFF; disc 30 20 4 BE0000
Albania: bg E41E20; device eagle 30 20 30 000
Algeria: v 006233 FFF; moon 29 20 10 D21034; star 33 20 5 D21034
Andorra: v 10069F FEDF00 D50032; box 25 13 10 13 C7B37F; box 27 15 6 9 D50032
Angola: h CC092F 000; moon 30 20 9 FFCB00; star 32 17 5 FFCB00
AntiguaandBarbuda: bg CE1126; poly 000 0 0 60 0 30 40; poly 0072C6 12 16 48 16 30 40; poly FFF 18 24 42 24 30 40; star 30 16 8 FCD116 9; poly 0072C6 12 16 48 16 42 24 18 24
Argentina: h 74ACDF FFF 74ACDF; disc 30 20 4 F6B40E
Armenia: h D90012 0033A0 F2A800
Aruba: bg 418FDE; box 0 26 60 3 FBE122; box 0 32 60 3 FBE122; star 12 11 9 FFF 4; star 12 11 7 D22630 4
Australia: bg 012169; uk; star 15 31 5 FFF 7; star 45 33 3 FFF 7; star 38 19 3 FFF 7; star 45 8 3 FFF 7; star 52 16 3 FFF 7
Austria: h ED2939 FFF ED2939
Azerbaijan: h 00B5E2 EF3340 509E2F; moon 28 20 5 FFF; star 33 20 3 FFF 8
Bahamas: h 00778B FFC72C 00778B; tri 000
Bahrain: bg CE1126; poly FFF 0 0 15 0 22 4 15 8 22 12 15 16 22 20 15 24 22 28 15 32 22 36 15 40 0 40
Bangladesh: bg 006A4E; disc 27 20 12 F42A41
Barbados: v 00267F FFC726 00267F; device trident 30 20 18 000
Belarus: h CE1720*2 007C30; box 0 0 7 40 FFF; poly CE1720 3.5 2 6 8 3.5 14 1 8; poly CE1720 3.5 14 6 20 3.5 26 1 20; poly CE1720 3.5 26 6 32 3.5 38 1 32
Belgium: v 000 FDDA24 EF3340
Belize: bg 003F87; box 0 0 60 4 CE1126; box 0 36 60 4 CE1126; disc 30 20 12 FFF; disc 30 20 10 2E8B57; disc 30 20 8 FFF; device pine 30 20 11 2E8B57
Benin: h FCD116 E8112D; box 0 0 24 40 008751
Bhutan: bg FF671F; poly FFCD00 0 0 60 0 0 40; poly FFF 14 30 22 22 28 26 36 16 46 12 42 18 36 21 29 31 22 28 17 33
Bolivia: h D52B1E F9E300 007934
BosniaandHerzegovina: bg 002395; poly FECB00 18 0 52 0 52 40; star 14 2 3 FFF; star 20 9 3 FFF; star 26 16 3 FFF; star 32 23 3 FFF; star 38 30 3 FFF; star 44 37 3 FFF
Botswana: bg 75AADB; box 0 14 60 12 FFF; box 0 16 60 8 000
Brazil: bg 009739; poly FEDD00 30 4 55 20 30 36 5 20; disc 30 20 8.5 012169; poly FFF 22 17 30 17 38 22 38 24 30 19 22 19
Brunei: bg F7E017; poly FFF 0 3 60 24 60 31 0 10; poly 000 0 10 60 31 60 37 0 16; device tower 30 20 14 CF1126
Bulgaria: h FFF 00966E D62612
Burkina: h EF2B2D 009E49; star 30 20 7 FCD116
BurkinaFaso: h EF2B2D 009E49; star 30 20 7 FCD116
Burma: h FECB00 34B233 EA2839; star 30 21 14 FFF
Burundi: bg CE1126; poly 1EB53A 0 0 30 20 0 40; poly 1EB53A 60 0 30 20 60 40; saltire FFF 6; disc 30 20 9 FFF; star 30 16 3 CE1126 6; star 26 23 3 CE1126 6; star 34 23 3 CE1126 6
Cambodia: h 032EA1 E00025*2 032EA1; device tower 30 20 17 FFF
Cameroon: v 007A5E CE1126 FCD116; star 30 20 6 FCD116
Canada: v D80621 FFF*2 D80621; maple D80621
CapeVerde: bg 003893; box 0 22 60 3 FFF; box 0 25 60 3 CF2027; box 0 28 60 3 FFF; star 22 16 2.5 F7D116; star 30 22 2.5 F7D116; star 30 31 2.5 F7D116; star 22 37 2.5 F7D116; star 14 31 2.5 F7D116; star 14 22 2.5 F7D116
CaymanIslands: bg 00247D; uk; disc 45 20 8 FFF; box 41 16 8 4 CF142B; box 41 20 8 5 2E8B57
CentralAfricanRepublic: h 003082 FFF 289728 FFCE00; box 26 0 8 40 D21034; star 8 5 4 FFCE00
Chad: v 002664 FECB00 C60C30
Chile: h FFF D52B1E; canton 0039A6 20 20; star 10 10 6 FFF
China: bg DE2910; star 10 10 7 FFDE00; star 20 4 2.4 FFDE00; star 24 8 2.4 FFDE00; star 24 14 2.4 FFDE00; star 20 18 2.4 FFDE00
Colombia: h FCD116*2 003893 CE1126
Comoros: h FFC61E FFF CE1126 003DA5; tri 3D8E33; moon 8 20 7 FFF; star 12 20 3 FFF
Congo: bg 009543; poly DC241F 60 0 60 40 0 40; poly FBDE4A 0 40 40 0 60 0 20 40
CongoDemocraticRepublicof: bg 007FFF; poly F7D618 0 30 46 0 60 0 60 10 14 40 0 40; poly CE1021 0 33 51 0 60 0 60 7 9 40 0 40; star 10 9 7 F7D618
CostaRica: h 002B7F FFF CE1126*2 FFF 002B7F
Croatia: h F00 FFF 171796; box 24 11 12 15 F00; box 27 11 3 3.8 FFF; box 33 11 3 3.8 FFF; box 24 14.8 3 3.8 FFF; box 30 14.8 3 3.8 FFF; box 27 18.6 3 3.8 FFF; box 33 18.6 3 3.8 FFF; box 24 22.4 3 3.8 FFF; box 30 22.4 3 3.8 FFF
Cuba: h 002A8F FFF 002A8F FFF 002A8F; tri CF142B 30; star 10 20 6 FFF
Cyprus: bg FFF; poly D57800 16 20 24 15 36 13 46 7 40 15 38 20 28 23 20 23; poly 4E5B31 20 29 30 33 40 29 30 31
CzechRepublic: h FFF D7141A; tri 11457E 30
Denmark: bg C8102E; nordic FFF 6
Djibouti: h 6AB2E7 12AD2B; tri FFF; star 9 20 5 D7141A
Dominica: bg 006B3F; box 0 14 60 4 FCD116; box 0 18 60 4 000; box 0 22 60 4 FFF; box 24 0 4 40 FCD116; box 28 0 4 40 000; box 32 0 4 40 FFF; disc 30 20 9 D41C30; device eagle 30 20 11 006B3F
DominicanRepublic: bg 002D62; box 30 0 30 20 CE1126; box 0 20 30 20 CE1126; cross FFF 7
EastTimor: bg DC241F; poly FFC726 0 0 30 20 0 40; poly 000 0 0 20 20 0 40; star 7 20 5 FFF
Ecuador: h FFDD00*2 034EA2 ED1C24; disc 30 19 6 5B9BD5; device peaks 30 19 8 FFF
Egypt: h CE1126 FFF 000; device eagle 30 20 11 C09300
ElSalvador: h 0F47AF FFF 0F47AF; disc 30 20 5 2E8B57; disc 30 20 3 FFF
EquatorialGuinea: h 3E9A00 FFF E32118; tri 0073CE 15; device clover 31 20 9 3E9A00
England: bg FFF; cross CE1124 8
Eritrea: h 12AD2B 4189DD; poly EA0437 0 0 60 20 0 40; device leaf 13 20 14 FFC726
Estonia: h 0072CE 000 FFF
Ethiopia: h 078930 FCDD09 DA121A; disc 30 20 9 0F47AF; star 30 20 7 FCDD09
FaroeIslands: bg FFF; nordic 0065BD 10; nordic ED2939 5
Fiji: bg 62B5E5; uk; box 39 13 12 16 FFF; box 39 13 12 4 CE1126; box 44 17 2 12 CE1126; box 39 21 12 2 CE1126
Finland: bg FFF; nordic 002F6C 10
France: v 002654 FFF ED2939
FrenchGuiana: bg FDE100; poly 009A44 0 0 60 0 60 40; star 30 20 8 D22630
Gabon: h 009E60 FCD116 3A75C4
Gambia: h CE1126*6 FFF 0C1C8C*4 FFF 3A7728*6
Georgia: bg FFF; cross F00 7; box 12 6.5 2.5 7 F00; box 9.8 8.8 7 2.5 F00; box 45.5 6.5 2.5 7 F00; box 43.2 8.8 7 2.5 F00; box 12 26.5 2.5 7 F00; box 9.8 28.8 7 2.5 F00; box 45.5 26.5 2.5 7 F00; box 43.2 28.8 7 2.5 F00
Germany: h 000 D00 FFCE00
Ghana: h CE1126 FCD116 006B3F; star 30 20 6.5 000
Greece: h 0D5EAF FFF 0D5EAF FFF 0D5EAF FFF 0D5EAF FFF 0D5EAF; canton 0D5EAF 22.2 22.2; box 8.9 0 4.4 22.2 FFF; box 0 8.9 22.2 4.4 FFF
Greenland: h FFF D00C33; disc 22 20 13 D00C33; poly FFF 9 20 10 25 13 29.5 17 32 22 33 27 32 31 29.5 34 25 35 20
Grenada: bg CE1126; box 5 5 50 30 FCD116; poly 007A5E 5 5 30 20 5 35; poly 007A5E 55 5 30 20 55 35; disc 30 20 6 CE1126; star 30 20 5 FCD116; star 30 2.5 2 FCD116; star 13 2.5 2 FCD116; star 47 2.5 2 FCD116; star 30 37.5 2 FCD116; star 13 37.5 2 FCD116; star 47 37.5 2 FCD116
Guam: bg C62139; box 2 2 56 36 00297B; poly 7FC4E8 30 7 37 20 30 33 23 20; device pine 30 19 12 8A5A2B
Guatemala: v 4997D0 FFF 4997D0; disc 30 20 5 448127; disc 30 20 3 FFF
Guinea: v CE1126 FCD116 009460
GuineaBissau: h FCD116 009E49; box 0 0 20 40 CE1126; star 10 20 6 000
Guyana: bg 009E49; poly FFF 0 0 60 20 0 40; poly FCD116 0 2 55 20 0 38; poly 000 0 0 30 20 0 40; poly CE1126 0 2 26 20 0 38
Haiti: h 00209F D21034; box 22 13 16 14 FFF; device pine 30 20 11 2E8B57
Honduras: h 00BCE4 FFF 00BCE4; star 30 20 2.2 00BCE4; star 22 17 2.2 00BCE4; star 38 17 2.2 00BCE4; star 22 23.5 2.2 00BCE4; star 38 23.5 2.2 00BCE4
HongKong: bg DE2910; disc 30 12 4.6 FFF; disc 37.6 17.5 4.6 FFF; disc 34.7 26.5 4.6 FFF; disc 25.3 26.5 4.6 FFF; disc 22.4 17.5 4.6 FFF; star 30 20 4 DE2910
Hungary: h CD2A3E FFF 436F4D
Iceland: bg 02529C; nordic FFF 9; nordic DC1E35 4.5
India: h F93 FFF 138808; disc 30 20 5.5 000080; disc 30 20 4.5 FFF; star 30 20 4.5 000080 12
Indonesia: h CE1126 FFF
Iran: h 239F40 FFF DA0000; device gem 30 20 8 DA0000
Iraq: h CE1126 FFF 000; box 19 18 6 4 007A3D; box 27 17 6 5 007A3D; box 35 18 6 4 007A3D
Ireland: v 169B62 FFF FF883E
Israel: bg FFF; box 0 5 60 6 0038B8; box 0 29 60 6 0038B8; star 30 20 7 0038B8 6; disc 30 20 2.8 FFF
Italy: v 009246 FFF CE2B37
IvoryCoast: v F77F00 FFF 009E60
Jamaica: bg 009B3A; poly 000 0 0 30 20 0 40; poly 000 60 0 30 20 60 40; saltire FED100 7
Japan: bg FFF; disc 30 20 12 BC002D
Jordan: h 000 FFF 007A3D; tri CE1126 30; star 9 20 3.5 FFF 7
Kazakhstan: bg 00AFCA; star 30 16 9 FEC50C 16; disc 30 16 6 FEC50C; device swift 30 26 20 FEC50C; box 2 2 3 36 FEC50C
Kenya: h 000*6 FFF B00*6 FFF 060*6; device leaf 30 20 26 B00; device trident 30 20 12 FFF
Kiribati: h CE1126 003F87; star 30 20 10 FCD116 16; box 0 21 60 19 003F87; box 0 23 60 2.5 FFF; box 0 29 60 2.5 FFF; box 0 35 60 2.5 FFF; device swift 30 7 9 FCD116
Kuwait: h 007A3D FFF CE1126; poly 000 0 0 15 13.3 15 26.6 0 40
Kyrgyzstan: bg E8112D; star 30 20 13 FFEF00 16; disc 30 20 9 FFEF00; disc 30 20 5 E8112D; disc 30 20 4 FFEF00
Laos: h CE1126 002868*2 CE1126; disc 30 20 8 FFF
Latvia: h 9E3039*2 FFF 9E3039*2
Lebanon: h ED1C24 FFF*2 ED1C24; device pine 30 20 17 00A651
Lesotho: h 00209F*3 FFF*4 009543*3; poly 000 30 14 33 18 36 25 24 25 27 18
Liberia: h BF0A30 FFF BF0A30 FFF BF0A30 FFF BF0A30 FFF BF0A30 FFF BF0A30; canton 002868 18 18.2; star 9 9 6 FFF
Libya: h E70013 000*2 239E46; moon 28 20 5.5 FFF; star 34 20 3 FFF
Liechtenstein: h 002B7F CE1126; device crown 15 10 12 FFD83D
Lithuania: h FDB913 006A44 C1272D
Luxembourg: h EF3340 FFF 00A3E0
Macedonia: bg D20000; poly FFE600 0 0 10 0 30 20; poly FFE600 60 0 50 0 30 20; poly FFE600 0 40 10 40 30 20; poly FFE600 60 40 50 40 30 20; poly FFE600 26 0 34 0 30 20; poly FFE600 26 40 34 40 30 20; poly FFE600 0 16 0 24 30 20; poly FFE600 60 16 60 24 30 20; disc 30 20 8 D20000; disc 30 20 6.5 FFE600
Madagascar: h FC3D32 007E3A; box 0 0 20 40 FFF
Malawi: h 000 CE1126 339E35; star 30 13.3 9 CE1126 16; box 0 13.3 60 13.4 CE1126
Malaysia: h CC0001 FFF CC0001 FFF CC0001 FFF CC0001 FFF CC0001 FFF CC0001 FFF CC0001 FFF; canton 010066 30 22.8; moon 12 11.4 7 FC0; star 20 11.4 6 FC0 14
Maldives: bg D21034; box 10 10 40 20 007E3A; moon 31 20 7 FFF
Mali: v 14B53A FCD116 CE1126
Malta: v FFF CF142B; box 8 4 2 8 96969A; box 5 7 8 2 96969A
MarshallIslands: bg 003893; poly DD7500 0 40 60 4 60 12; poly FFF 0 40 60 12 60 20; star 13 12 9 FFF 12
Mauritania: bg 006233; box 0 0 60 6 D01C1F; box 0 34 60 6 D01C1F; moonup 30 17 10 FFC400; star 30 14 4 FFC400
Mauritius: h EA2839 1A206D FFD500 00A551
Mexico: v 006847 FFF CE1126; device eagle 30 20 12 8F5A2B
Micronesia: bg 75B2DD; star 30 9 4 FFF; star 30 31 4 FFF; star 18 20 4 FFF; star 42 20 4 FFF
Moldova: v 0046AE FFD200 CC092F; device eagle 30 20 15 8F5A2B
Monaco: h CE1126 FFF
Mongolia: v C4272F 015197 C4272F; device flame 10 12 7 F9CF02; disc 10 20 3 F9CF02; box 5 25 2 10 F9CF02; box 13 25 2 10 F9CF02; box 8 25 4 10 F9CF02
Montenegro: bg D3AE3B; box 2 2 56 36 C40308; device eagle 30 20 24 D3AE3B
Montserrat: bg 012169; uk; box 40 12 11 15 54B8E8; box 40 22 11 5 8A5A2B; device sword 45 19 11 000
Morocco: bg C1272D; star 30 20 10 006233; star 30 20 5.6 C1272D
Mozambique: h 007168*6 FFF 000*6 FFF FCE100*6; tri D21034 24; star 8 20 6 FCE100
Namibia: bg 003580; poly 009543 60 0 60 40 0 40; poly FFF 0 40 0 27 41 0 60 0 60 13 19 40; poly D21034 0 40 0 30 45 0 60 0 60 10 15 40; star 13 11 8 FFCE00 12
Nauru: bg 002B7F; box 0 18.5 60 3 FFC61E; star 15 30 6 FFF 12
Nepal: bg F7F1E4; poly 003893 8 1 48 19 24 19 48 39 8 39; poly DC143C 10.5 5 39 17.5 18 17.5 41 36.5 10.5 36.5; star 18 30 5 FFF 12; moonup 18 13 4 FFF
Netherlands: h AE1C28 FFF 21468B
NewCaledonia: h 0035AD ED4135 009543; disc 22 20 10 FAE600; device trident 22 20 15 000
NewZealand: bg 00247D; uk; star 45 8 3.6 FFF; star 45 8 2.6 CC142B; star 38 17 3.6 FFF; star 38 17 2.6 CC142B; star 52 15 3.6 FFF; star 52 15 2.6 CC142B; star 45 32 4 FFF; star 45 32 3 CC142B
Nicaragua: h 0067C6 FFF 0067C6; poly C8A400 30 14.5 35.5 25 24.5 25; poly 97D2F0 30 17 33.5 24 26.5 24
Niger: h E05206 FFF 0DB02B; disc 30 20 5 E05206
Nigeria: v 008751 FFF 008751
NorthernMariana: bg 0071BC; disc 30 20 12 4AA564; disc 30 20 10 0071BC; device tower 30 21 15 8C8A8C; star 30 20 8 FFF
NorthKorea: h 024FA2*6 FFF ED1C27*20 FFF 024FA2*6; disc 22 20 9 FFF; star 22 20 8 ED1C27
Norway: bg BA0C2F; nordic FFF 10; nordic 00205B 5
Oman: h FFF DB161B 008000; box 0 0 15 40 DB161B; device sword 7.5 7 9 FFF
Pakistan: bg 01411C; box 0 0 15 40 FFF; moon 36 20 10 FFF; star 43 15 4 FFF
Palau: bg 4AADD6; disc 27 20 11 FFDE00
Palestine: h 000 FFF 149954; tri E4312B 20
Panama: bg FFF; box 30 0 30 20 D21034; box 0 20 30 20 005293; star 15 10 6 005293; star 45 30 6 D21034
PapuaNewGuinea: bg 000; poly CE1126 0 0 60 0 60 40; device eagle 42 13 15 FCD116; star 10 22 2.5 FFF; star 20 27 2.5 FFF; star 12 34 2.5 FFF; star 6 29 2.5 FFF
Paraguay: h D52B1E FFF 0038A8; disc 30 20 5 009B3A; disc 30 20 4 FFF; star 30 20 3 FEDF00
Peru: v D91023 FFF D91023
Philippines: h 0038A8 CE1126; tri FFF 34; star 11 20 7 FCD116 8; star 3.5 5.5 2 FCD116; star 3.5 34.5 2 FCD116; star 29 20 2 FCD116
Poland: h FFF DC143C
Portugal: v 046A38*2 DA291C*3; disc 24 20 8 FFE900; box 20 14 8 10 DA291C; box 22 16 4 6 FFF
PuertoRico: h ED0000 FFF ED0000 FFF ED0000; tri 0050F0 32; star 10 20 6 FFF
Qatar: bg 8A1538; poly FFF 0 0 17 0 23 2.5 17 5 23 7.5 17 10 23 12.5 17 15 23 17.5 17 20 23 22.5 17 25 23 27.5 17 30 23 32.5 17 35 23 37.5 17 40 0 40
Romania: v 002B7F FCD116 CE1126
Russia: h FFF 0039A6 D52B1E
RussianFederation: h FFF 0039A6 D52B1E
Rwanda: h 00A1DE*2 FAD201 20603D; star 48 10 7 E5BE01 16
SaintKittsandNevis: bg 009E49; poly CE1126 60 0 60 40 0 40; poly FCD116 0 40 0 26 42 0 60 0 60 14 18 40; poly 000 0 40 0 29 45 0 60 0 60 11 15 40; star 18 27 5 FFF; star 42 13 5 FFF
SaintLucia: bg 65CFFF; poly FFF 30 5 42 35 18 35; poly 000 30 9 40 35 20 35; poly FCD116 30 22 42 35 18 35
SaintVincentandtheGrenadines: v 0072C6 FCD116*2 009E60; poly 009E60 24 12 28 18 24 24 20 18; poly 009E60 36 12 40 18 36 24 32 18; poly 009E60 30 22 34 28 30 34 26 28
Samoa: bg CE1126; canton 002B7F 30 20; star 15 4 2.5 FFF; star 9 9 2.5 FFF; star 21 8 2.5 FFF; star 15 16 3 FFF; star 18 12 1.6 FFF
SanMarino: h FFF 5EB6E4; device tower 30 20 12 3A7728; device crown 30 10 8 D4A017
SaoTomeandPrincipe: h 12AD2B*2 FFCE00*3 12AD2B*2; tri D21034 15; star 30 20 5 000; star 45 20 5 000
SaudiArabia: bg 006C35; box 16 11 28 3 FFF; box 20 16 20 3 FFF; box 16 26 28 1.8 FFF; box 19 23 2 7 FFF
Scotland: bg 005EB8; saltire FFF 7
Senegal: v 00853F FDEF42 E31B23; star 30 20 5.5 00853F
Serbia: h C6363C 0C4076 FFF; box 17 11 9 13 C6363C; device eagle 21.5 17.5 9 FFF; device crown 21.5 8 6 EDB92E
Seychelles: bg 003D88; poly FCD856 0 40 20 0 40 0; poly D62828 0 40 40 0 60 0 60 13; poly FFF 0 40 60 13 60 27; poly 007A39 0 40 60 27 60 40
SierraLeone: h 1EB53A FFF 0072C6
Singapore: h EF3340 FFF; moon 11 10 7 FFF; star 19 5 1.6 FFF; star 23 8.5 1.6 FFF; star 21.5 13.5 1.6 FFF; star 16.5 13.5 1.6 FFF; star 15 8.5 1.6 FFF
Slovakia: h FFF 0B4EA2 EE1C25; poly FFF 11 9 28 9 28 23 19.5 32 11 23; poly EE1C25 12.5 10.5 26.5 10.5 26.5 22.5 19.5 30 12.5 22.5; box 18.5 12 2 13 FFF; box 16 14 7 1.8 FFF; box 15 18 9 1.8 FFF
Slovenia: h FFF 005DA4 ED1C24; poly 005DA4 10 7 20 7 20 16 15 21 10 16; device peaks 15 14.5 8 FFF
SolomonIslands: bg 215B33; poly 0051BA 0 0 60 0 0 40; poly FCD116 0 40 0 37 56 0 60 0 60 3 4 40; star 7 6 2.4 FFF; star 17 6 2.4 FFF; star 12 11 2.4 FFF; star 7 16 2.4 FFF; star 17 16 2.4 FFF
Somalia: bg 4189DD; star 30 20 9 FFF
SouthAfrica: h E03C31 001489; box 0 12 60 16 FFF; poly FFF 0 -4 6 -4 36 16 36 24 6 44 0 44; box 0 15 60 10 007749; poly 007749 0 0 3 0 32 20 3 40 0 40; poly FFB81C 0 5 21 20 0 35; poly 000 0 9 16 20 0 31
SouthKorea: bg FFF; disc 30 20 9 CD2E3A; poly 0047A0 21 20 22 25 25.5 28 30 29 34.5 28 38 25 39 20 36 23 33 22.5 30 20 27 17.5 24 17; box 10 8 7 5 000; box 43 8 7 5 000; box 10 27 7 5 000; box 43 27 7 5 000; box 10 10 7 1 FFF; box 43 10 7 1 FFF; box 10 29 7 1 FFF; box 43 29 7 1 FFF
SouthSudan: h 000*6 FFF DA121A*6 FFF 078930*6; tri 0F47AF 30; star 9 20 6 FCDD09
Spain: h AA151B F1BF00*2 AA151B; box 14 15 7 10 AA151B; device crown 17.5 12.5 6 AA151B
SriLanka: bg FFBE29; box 2 2 8 36 00534E; box 10 2 8 36 EB7400; box 20 2 38 36 8D153A; lion FFBE29
Sudan: h D21034 FFF 000; tri 007229 20
Suriname: h 377E3F*2 FFF B40A2D*4 FFF 377E3F*2; star 30 20 7 ECC81D
Swaziland: h 3E5EB9*3 FFD900 B10C0C*8 FFD900 3E5EB9*3; poly 000 14 20 30 13 30 27; poly FFF 46 20 30 13 30 27; box 10 19.5 40 1 FFD900
Sweden: bg 006AA7; nordic FECC00 8
Switzerland: bg DA291C; box 26 8 8 24 FFF; box 18 16 24 8 FFF
Syria: h 007A3D FFF 000; star 18 20 4 CE1126; star 30 20 4 CE1126; star 42 20 4 CE1126
Tajikistan: h C00*2 FFF*3 060*2; device crown 30 21 8 F8C300; star 30 14.5 1.8 F8C300
Tanzania: bg 1EB53A; poly 00A3DD 60 0 60 40 0 40; poly FCD116 0 40 0 26 42 0 60 0 60 14 18 40; poly 000 0 40 0 29 45 0 60 0 60 11 15 40
Thailand: h A51931 FFF 2D2A4A*2 FFF A51931
Togo: h 006A4E FFCE00 006A4E FFCE00 006A4E; canton D21034 24 24; star 12 12 8 FFF
Tonga: bg C10000; canton FFF 25 18; box 10.5 3 4 12 C10000; box 6.5 7 12 4 C10000
TrinidadandTobago: bg CE1126; poly FFF 0 0 14 0 60 40 46 40; poly 000 2 0 11.5 0 57.5 40 48.5 40
Tunisia: bg E70013; disc 30 20 10 FFF; moon 30 20 7 E70013; star 33 20 4 E70013
Turkey: bg E30A17; moon 23 20 10 FFF; star 35 20 5 FFF
Turkmenistan: bg 00843D; box 8 0 11 40 D22630; poly FFC72C 13.5 2 17 7 13.5 12 10 7; poly FFC72C 13.5 15 17 20 13.5 25 10 20; poly FFC72C 13.5 28 17 33 13.5 38 10 33; moon 30 10 6 FFF; star 37 6 1.6 FFF; star 40 11 1.6 FFF; star 35 13 1.6 FFF
Tuvalu: bg 5B97B1; uk; star 36 33 2.6 FFCE00; star 42 28 2.6 FFCE00; star 47 22 2.6 FFCE00; star 52 17 2.6 FFCE00; star 54 9 2.6 FFCE00; star 46 33 2.6 FFCE00; star 42 12 2.6 FFCE00
Uganda: h 000 FCDC04 D90000 000 FCDC04 D90000; disc 30 20 7 FFF; device eagle 30 20 9 777
UK: union
Ukraine: h 0057B7 FFD700
UnitedArabEmirates: h 00732F FFF 000; box 0 0 15 40 F00
UnitedStates: usa
Uruguay: h FFF 0038A8 FFF 0038A8 FFF 0038A8 FFF 0038A8 FFF; canton FFF 22.2 22.2; star 11 11 8 FCD116 16; disc 11 11 4 FCD116
USA: usa
Uzbekistan: h 0099B5*12 CE1126 FFF*12 CE1126 1EB53A*12; moon 9 6.5 4.5 FFF; star 17 9 1.2 FFF; star 21 9 1.2 FFF; star 25 9 1.2 FFF; star 21 5 1.2 FFF; star 25 5 1.2 FFF
Vanuatu: h D21034 009543; box 0 16 60 8 000; box 0 18.5 60 3 FDCE12; poly 000 0 0 27 20 0 40; poly FDCE12 0 3 23 20 0 37; poly 000 0 6.5 18 20 0 33.5; moon 7 20 4.5 FDCE12
VaticanCity: v FFE000 FFF; device sword 42 21 15 A8A9AD; device sword 48 21 15 D4A017; device crown 45 11 8 C9A227
Venezuela: h FFCC00 00247D CF142B; star 18 24 1.8 FFF; star 21 20 1.8 FFF; star 25 17.6 1.8 FFF; star 30 17 1.8 FFF; star 35 17.6 1.8 FFF; star 39 20 1.8 FFF; star 42 24 1.8 FFF
Vietnam: bg DA251D; star 30 20 11 FF0
Wales: h FFF 00B140; dragon C8102E
WallisandFutuna: bg CE1126; box 32 8 24 24 FFF; poly CE1126 35 8 53 8 44 18; poly CE1126 35 32 53 32 44 22; poly CE1126 32 11 42 20 32 29; poly CE1126 56 11 46 20 56 29; box 0 0 24 16 FFF; box 0 0 7 15 002654; box 7 0 8 15 FFF; box 15 0 8 15 ED2939
Yemen: h CE1126 FFF 000
Zambia: bg 198A00; box 42 14 6 26 DE2010; box 48 14 6 26 000; box 54 14 6 26 EF7D00; device eagle 51 7 11 EF7D00
Zimbabwe: h 006400 FFD200 D40000 000 D40000 FFD200 006400; poly FFF 0 0 24 20 0 40; star 8 20 6 D40000; device eagle 8 20 6 FFD200
NorthernIreland: bg FFF; cross CC0000 8; star 30 20 9 FFF 6; disc 30 20 3 CC0000
Kosovo: bg 244AA5; poly D0A650 29 13 36 18 40 24 33 28 30 33 25 27 20 22 25 18; star 14 10 2.2 FFF; star 20 7.5 2.2 FFF; star 27 6 2.2 FFF; star 33 6 2.2 FFF; star 40 7.5 2.2 FFF; star 46 10 2.2 FFF
Curacao: bg 002B7F; box 0 25 60 5 F9E814; star 8 8 3 FFF; star 16 14 4.5 FFF
Bermuda: bg CF142B; uk; box 40 13 11 15 FFF; device ship 45.5 20 10 CF142B; box 40 25 11 3 2E8B57
"""

# Of places that are no countries of footballers, by their code
CODES = """
AX: bg 0053A5; nordic FFCE00 10; nordic D21034 5
GI: bg FFF; box 0 28 60 12 DA000C; device tower 30 17 22 DA000C; box 29 22 2 12 F8D80E
GG: bg FFF; cross E8112D 10; cross F9DD16 4
IM: bg CF142B; disc 30 20 5 FFF; star 30 20 13 FFF 3
JE: bg FFF; saltire DF112D 6
TW: bg FE0000; canton 000095 30 20; star 15 10 7 FFF 12; disc 15 10 4 000095; disc 15 10 3 FFF
MO: bg 067662; star 30 8 3 FBD116; device leaf 30 21 15 FFF; box 20 31 20 2 FFF
PF: h CE1126 FFF*2 CE1126; disc 30 20 8 F9DD16; disc 30 23 5 1B4B9B
VI: bg FFF; device eagle 30 20 24 F4C300; box 26 18 8 9 0A3161
AS: bg 002B7F; poly BD1021 0 20 60 0 60 40; poly FFF 5 20 60 2 60 38; device eagle 46 20 16 7B4B2A
FK: bg 012169; uk; disc 45 21 9 FFF; disc 45 21 7 0072C6
EH: h 000 FFF 007A3D; tri C4111B 20; moon 33 20 5 C4111B; star 37 20 3 C4111B
"""

SCALE = 3
MAPLE = ("30 4 33 10 37 8 35.5 17 40 13 41.5 16 47 15 45 20 48 22 40 28 41 31 31 30 31 36 29 36 29 30 19 31 20 28 12 22 "
         "15 20 13 15 18.5 16 20 13 24.5 17 23 8 27 10")
DRAGON = ("11 12 16 7 20 9 17 13 22 17 26 6 38 5 34 10 42 9 37 15 44 19 50 14 53 17 49 22 44 26 45 32 49 34 42 34 40 27 30 27 "
          "30 33 33 35 26 35 25 27 19 24 14 29 16 32 9 31 12 24 16 19 12 15")

LION = "27 14 31 9 36 10 38 14 48 14 53 11 54 5 56 5 56 12 52 17 50 23 53 32 48 32 45 24 37 24 39 32 34 32 32 25 28 30 26 28 29 21 26 20"


class Flag:
    def __init__(self):
        self.picture = Picture(60 * SCALE, 40 * SCALE)

    def poly(self, colour, *numbers):
        colour = colour if len(colour) == 6 else "".join(2 * c for c in colour)
        points = [(x * SCALE, y * SCALE) for x, y in zip(map(float, numbers[::2]), map(float, numbers[1::2]))]
        self.picture.polygon(points, "#" + colour)

    def box(self, x, y, width, height, colour):
        x, y, width, height = map(float, (x, y, width, height))
        self.poly(colour, x, y, x + width, y, x + width, y + height, x, y + height)

    def bg(self, colour):
        self.box(0, 0, 60, 40, colour)

    def bands(self, colours, is_across):
        parts = [(colour, int(share or 1)) for colour, _, share in (c.partition("*") for c in colours)]
        whole, at = sum(share for _, share in parts), 0
        for colour, share in parts:
            # To the far edge, so that no ground shines through between two bands.
            self.box(60 * at / whole, 0, 60 - 60 * at / whole, 40, colour) if is_across else \
                self.box(0, 40 * at / whole, 60, 40 - 40 * at / whole, colour)
            at += share

    def h(self, *colours):
        self.bands(colours, False)

    def v(self, *colours):
        self.bands(colours, True)

    def tri(self, colour, depth=24):
        self.poly(colour, 0, 0, depth, 20, 0, 40)

    def canton(self, colour, width, height):
        self.box(0, 0, width, height, colour)

    def nordic(self, colour, width):
        width = float(width)
        self.box(21 - width / 2, 0, width, 40, colour)
        self.box(0, 20 - width / 2, 60, width, colour)

    def cross(self, colour, width):
        width = float(width)
        self.box(30 - width / 2, 0, width, 40, colour)
        self.box(0, 20 - width / 2, 60, width, colour)

    def saltire(self, colour, width):
        x, y = float(width) * 0.9, float(width) * 0.6
        self.poly(colour, 0, 0, x, 0, 60, 40 - y, 60, 40, 60 - x, 40, 0, y)
        self.poly(colour, 60, 0, 60 - x, 0, 0, 40 - y, 0, 40, x, 40, 60, y)

    def disc(self, x, y, r, colour):
        x, y, r = map(float, (x, y, r))
        self.poly(colour, *(n for i in range(28) for n in (x + r * math.sin(i * math.pi / 14),
                                                           y + r * math.cos(i * math.pi / 14))))

    def star(self, x, y, r, colour, points=5):
        points = int(points)
        inner = {4: 0.3, 5: 0.4, 6: 0.577, 7: 0.5}.get(points, 0.65)
        path = star_path(float(x) * SCALE, float(y) * SCALE, float(r) * SCALE, points, inner)
        colour = colour if len(colour) == 6 else "".join(2 * c for c in colour)
        self.picture.path(path, "#" + colour)

    def crescent(self, x, y, r, colour, turn):
        x, y, r = map(float, (x, y, r))
        # Outer arc from horn to horn, then back on a smaller circle.
        outer = [(math.radians(a), r, 0) for a in range(38, 323, 15)]
        inner = [(math.radians(a), r * 0.8, r * 0.28) for a in range(310, 49, -13)]
        points = [(s * math.cos(a) + shift, s * math.sin(a)) for a, s, shift in outer + inner]
        c, s = math.cos(turn), math.sin(turn)
        self.poly(colour, *(n for px, py in points for n in (x + px * c - py * s, y + px * s + py * c)))

    def moon(self, x, y, r, colour):
        self.crescent(x, y, r, colour, 0)

    def moonup(self, x, y, r, colour):
        self.crescent(x, y, r, colour, -math.pi / 2)

    def device(self, name, x, y, size, colour):
        x, y, size = (float(n) * SCALE for n in (x, y, size))
        colour = colour if len(colour) == 6 else "".join(2 * c for c in colour)
        self.picture.shapes.append(f'<path transform="translate({x - size / 2:g} {y - size / 2:g}) '
                                   f'scale({size / 100:g})" d="{DEVICES[name]}" fill="#{colour}" '
                                   'fill-rule="evenodd"/>')

    def maple(self, colour):
        self.poly(colour, *MAPLE.split())

    def dragon(self, colour):
        self.poly(colour, *DRAGON.split())

    def lion(self, colour):
        self.poly(colour, *LION.split())
        self.poly(colour, 23, 6, 25, 5, 28, 28, 26, 28)

    def union(self, width=60, height=40):
        def poly(colour, *numbers):
            self.poly(colour, *(n * (width if i % 2 == 0 else height) / 60 for i, n in enumerate(numbers)))
        poly("012169", 0, 0, 60, 0, 60, 60, 0, 60)
        poly("FFF", 0, 0, 7, 0, 60, 53, 60, 60, 53, 60, 0, 7)
        poly("FFF", 60, 0, 53, 0, 0, 53, 0, 60, 7, 60, 60, 7)
        poly("C8102E", 0, 0, 30, 30, 26, 30, 0, 4)
        poly("C8102E", 60, 60, 30, 30, 34, 30, 60, 56)
        poly("C8102E", 60, 0, 30, 30, 30, 26, 56, 0)
        poly("C8102E", 0, 60, 30, 30, 30, 34, 4, 60)
        poly("FFF", 25, 0, 35, 0, 35, 60, 25, 60)
        poly("FFF", 0, 22, 60, 22, 60, 38, 0, 38)
        poly("C8102E", 27, 0, 33, 0, 33, 60, 27, 60)
        poly("C8102E", 0, 25, 60, 25, 60, 35, 0, 35)

    def uk(self):
        self.union(30, 20)

    def usa(self):
        self.h(*["B22234", "FFF"] * 6, "B22234")
        self.canton("3C3B6E", 24, 21.5)
        for row in range(4):
            for column in range(5 - row % 2):
                self.star(3 + 4.5 * column + 2.2 * (row % 2), 3.4 + 4.9 * row, 1.5, "FFF")


def draw(lines, folder):
    names = []
    for line in lines.strip().splitlines():
        name, _, shapes = line.partition(": ")
        flag = Flag()
        for shape in shapes.split("; "):
            kind, *arguments = shape.split()
            getattr(flag, kind)(*arguments)
        names.append(f"{folder}/{name}")
        rows.write_picture(names[-1], flag.picture)
    return names


def write():
    names = draw(FLAGS, "flags")
    draw(CODES, "flags/codes")
    rows.write("CountrySpriteDatabase", {"countrySprites": names})
