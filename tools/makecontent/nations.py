"""Where footballers come from, what they are called and what they look like there."""

import json
import pathlib

import rows

# Country, code, footballers in a thousand, whose names they have, and the kinds of looks with their weights.
NATIONS = {name: (code, int(weight), names, dict(zip(looks[::2], map(int, looks[1::2]))))
           for name, code, weight, names, *looks in map(str.split, """
Albania AL 6 Albania south 9 west 1
Algeria DZ 12 Algeria arab 9 black 1
Angola AO 4 Angola black 1
Argentina AR 52 Argentina south 7 latin 2 west 1
Armenia AM 4 Armenia south 1
Australia AU 12 Australia west 8 nordic 1 arab 1
Austria AT 11 Austria west 8 south 1 black 1
Belgium BE 22 Belgium west 6 black 3 arab 1
Bhutan BT 1 Bhutan eastasia 1
Bolivia BO 3 Spain latin 1
BosniaandHerzegovina BA 7 BosniaandHerzegovina slavic 7 south 3
Brazil BR 68 Brazil latin 4 mixed 3 black 2 south 2
Bulgaria BG 6 Bulgaria slavic 6 south 4
Burma MM 2 Burma seasia 1
Cambodia KH 2 Cambodia seasia 1
Cameroon CM 12 Cameroon black 1
Canada CA 8 USA west 5 black 4 mixed 1
Chile CL 12 Spain latin 7 south 3
China CN 11 China eastasia 1
Colombia CO 20 Colombia latin 4 black 3 mixed 3
CongoDemocraticRepublicof CD 7 CongoDemocraticRepublicof black 1
CostaRica CR 5 Mexico latin 7 mixed 3
Croatia HR 15 Croatia slavic 8 south 2
CzechRepublic CZ 11 CzechRepublic slavic 1
Denmark DK 13 Denmark nordic 9 mixed 1
Ecuador EC 10 Colombia latin 4 black 4 mixed 2
Egypt EG 12 Egypt arab 9 mixed 1
England GB 66 England west 13 black 4 mixed 3
Estonia EE 2 Estonia nordic 1
Ethiopia ET 2 Ethiopia black 1
Finland FI 6 Finland nordic 9 black 1
France FR 58 France west 9 black 7 arab 2 mixed 2
Georgia GE 6 Georgia south 1
Germany DE 50 Germany west 14 nordic 2 black 2 arab 2
Ghana GH 14 Ghana black 1
Greece GR 9 Greece south 1
Guinea GN 5 Guinea black 1
Honduras HN 3 Mexico latin 5 black 3 mixed 2
HongKong HK 2 HongKong eastasia 1
Hungary HU 8 Hungary slavic 7 south 3
Iceland IS 5 Iceland nordic 1
India IN 11 India southasia 1
Indonesia ID 8 Indonesia seasia 1
Iran IR 7 Iran arab 1
Iraq IQ 3 Egypt arab 1
Ireland IE 13 Ireland west 9 black 1
Israel IL 6 Israel south 7 arab 3
Italy IT 50 Italy south 9 west 1
IvoryCoast CI 15 IvoryCoast black 1
Jamaica JM 7 Jamaica black 9 mixed 1
Japan JP 24 Japan eastasia 1
Kazakhstan KZ 3 Kazakhstan eastasia 6 slavic 4
Kenya KE 4 Kenya black 1
Kiribati KI 1 Kiribati pacific 1
Kosovo Unknown 4 Albania south 1
Latvia LV 2 Latvia nordic 1
Lithuania LT 2 Lithuania nordic 1
Malaysia MY 4 Malaysia seasia 8 southasia 2
Mali ML 8 Mali black 1
Mexico MX 22 Mexico latin 8 south 2
Mongolia MN 1 Mongolia eastasia 1
Morocco MA 16 Morocco arab 9 mixed 1
Nepal NP 2 Nepal southasia 7 eastasia 3
Netherlands NL 34 Netherlands west 11 nordic 4 black 3 mixed 2
NewZealand NZ 4 NewZealand west 7 pacific 3
Nigeria NG 18 Niger black 1
NorthernIreland GB 4 Scotland west 1
NorthKorea KP 2 NorthKorea eastasia 1
Norway NO 12 Norway nordic 9 mixed 1
Pakistan PK 3 Pakistan southasia 1
Panama PA 3 Colombia mixed 5 black 5
Paraguay PY 8 Argentina latin 7 south 3
Peru PE 8 Spain latin 8 mixed 2
Philippines PH 4 Philippines seasia 1
Poland PL 18 Poland slavic 1
Portugal PT 36 Portugal south 7 mixed 2 black 1
Romania RO 10 Romania south 6 slavic 4
Russia RU 8 Russia slavic 1
SaudiArabia SA 6 Egypt arab 8 black 2
Scotland GB 16 Scotland west 9 nordic 1
Senegal SN 16 Senegal black 1
Serbia RS 15 Serbia slavic 6 south 4
Slovakia SK 7 Slovakia slavic 1
Slovenia SI 6 Slovenia slavic 1
SouthAfrica ZA 9 SouthAfrica black 8 mixed 1 west 1
SouthKorea KR 20 SouthKorea eastasia 1
Spain ES 60 Spain south 9 mixed 1
SriLanka LK 2 SriLanka southasia 1
Sweden SE 12 Sweden nordic 8 mixed 1 black 1
Switzerland CH 12 Switzerland west 7 south 2 black 1
Thailand TH 6 Thailand seasia 1
Tunisia TN 8 Tunisia arab 1
Turkey TR 16 Turkey south 7 arab 3
Turkmenistan TM 1 Turkmenistan eastasia 5 south 5
Tuvalu TV 1 Tuvalu pacific 1
Ukraine UA 13 Ukraine slavic 1
Uruguay UY 16 Uruguay south 7 latin 3
USA US 24 USA west 9 latin 4 black 5 mixed 2
Venezuela VE 8 Venezuela latin 6 mixed 4
Vietnam VN 7 Vietnam seasia 5 eastasia 5
Wales GB 9 Wales west 9 mixed 1
""".strip().splitlines())}


def read_names():
    """Given and family names by country."""
    more = pathlib.Path(__file__).with_name("more-names.json").read_text(encoding="utf-8")
    entries = rows.read("NamesDatabase")["nationalityNameEntries"] + json.loads(more)
    return {entry["country"]: (entry["maleFirstNames"], entry["surnames"]) for entry in entries}


def read_blocked_names():
    """Well-known people."""
    return {(row["firstName"], row["lastName"]) for row in rows.read("NamesDatabase").get("blockedNames", [])}
