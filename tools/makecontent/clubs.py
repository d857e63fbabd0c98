"""Clubs that a user plays against, from towns that are on no map."""

import json
import random

import kits
import rows
from nations import read_blocked_names, read_names

TOWNS = {
    "England": """Saltmere Ravensholt Port_Alder Kestrel_Bay Thornwick Copperstow Fernhaven Ambercliff Elderhaven
        Larchgate Otterness Heronwell Bramcombe Coldharrow Silverholt Oakenmere Brindlewick Merrowdale Dunmarsh
        Wychhaven Lanternhill Gullsport Cindermoor Quarrybank Fogmouth Tarnholme Stagwell Rookminster Appleness
        Driftwood_Bay Millrace Foxhollow Hollinmoor Skylark_Hill Wrenminster Grimsholt Candlewick Ironcombe Pebbleness
        Marlowgate Juniper_Cross Windlass Sorrelby Tallowford Beaconhurst Harrowmere Withergill Nettlecombe Puffin_Rock
        Drumbeck Ashenport Swanmoor Barleywick Lowtide Emberley Gorsehaven Stormgate
        Kingfisher_End Mossminster Flintcombe""",
    "Scotland": """Glenskarrow Strathorran Inverbrack Kirkmorven Dunfallow Loch_Harran Balnarrow Craigmoran Auchenlarig
        Port_Skerrow Abercorrie Invermallan Lochbrannoch Glenfernie""",
    "Wales": "Llanferwyn Abergwern Pentrebryn Caermorfa Trefalon Llynderw Cwmhelyg Porthgarw",
    "Ireland": """Ballyfarrow Kilbrannock Dunmorran Clonskerry Rathfeale Carrigmoyne Inishtarn Knocklarra
        Ballinderrow Glenaskey""",
    "Norway": """Vellmark Skarnvik Hjortnes Ulvesund Fjellhamn Storøyvik Granåsen Lysevik Ravnedal Svartholm Ørnefjord
        Tindehavn""",
    "Sweden": "Granviken Björnhamn Ekeborg Älvsund Stjärnvik Lövhult Ugglebro Rävholm Silverå Vargsund",
    "Denmark": "Ravnshavn Egelund_By Svanevig Lyngborg Havkær Uglebro Bøgested Stormvig",
    "Finland": "Karhulahti_Ranta Kuusilinna Joutsenranta Hopeajoki Tuulisaari Suokylä",
    "Netherlands": """Reigerdam Otterhaven Wilgenoord Zilverdijk Kraaiendijk Windeveen Zwanenmeer Eikenhaven Stormdijk
        Lisseroord Duinmark Vossenwaard""",
    "Belgium": "Valbruyère Zilverbeek Roncheval Eikenberge Clairmeuse Wolvenbeke Montrenard Kasteelvoorde",
    "Germany": """Rabenfurt Kupferhafen Silberbrück Falkenau_Süd Sternmoor Eichenhafen Wolkenstedt Hirschfurt
        Lindenmoor Birkenhafen Grünwalden Winterbrück Dachsberg_Ost Ottertal Morgenfeld Sturmhafen""",
    "Austria": "Gamsbrunn Sternkogel Adlerwinkl Lärchenau Silberachen Wolfsbrunn Eulenstein",
    "Switzerland": "Luchsmatten Valperdrix Steinadlisberg Montalouette Sonnlisee Val_Marmotta",
    "France": """Montlierre Belverger Fontaubier Valclairet Roche-Perdrix Hautelierre Port-Alouette Clairsource
        Valbrunet Saint-Aubriac Montrossignol Beauruisseau Côte-Merle Villeprune Grandérable Valmésange""",
    "Spain": """Villaceniza Puerto_Garza Monteluz Valdezorro Peñasola Fuentelince Rioalondra Campoluna Torrenutria
        Santa_Brisa Almendraz Costa_Grulla Valdelobos Mirazul Peñagrís Villahalcón""",
    "Portugal": """Vila_Garça Porto_Lontra Serra_Clara Montecoral Ribalume Vale_da_Coruja Areia_Mansa Pedralva_Sol
        Fontelobo Vila_Andorinha Castrofalcão Rio_Cotovia""",
    "Italy": """Montesereno Valdorata Pietrachiara Borgolume Castelvento Torrelupa Portolontra Fontevolpe Roccafalco
        Collegrillo Vallambra Pontemerlo Montecorvo_Alto Riva_Allodola Campodoro_Sud Isolachiara""",
    "Greece": "Glarovouni Aspronero Lykorema Port_Kalypsos Asterochori Pelargos",
    "Turkey": "Yıldızova Kartalsu Gümüşdere_Park Turnalı Çınarpınar Rüzgarkale Şahinkent",
    "Poland": "Sokoligród Wilczybród Srebrzybór Jeleniów_Park Wydrzyn_Port Borsukowice Złotojar Krukowice_Las",
    "CzechRepublic": "Sokolovary Jelenibrod Stříbrotín Vlčihrad Rysov Jestřábec",
    "Croatia": "Sokolograd Vidrin_Dol Srebrovac Vučja_Luka Galebovac Jelenovar",
    "Serbia": "Orlovgrad Vučjak_Polje Srebrobara Jelenovac_Grad Sokolište",
    "Romania": "Șoimeni_Vale Lupoaia_Mare Argintești Cerbureni Valea_Vidrei",
    "Ukraine": "Sokolohrad Vovchyn_Bir Sribnopil Olenivka_Hai Lelekove",
    "Hungary": "Sólyomfalva Ezüsthalom Farkasrév Vidrapart Csillaghegyes",
    "Brazil": """Vila_Tucano Porto_Jandaia Serra_Guará Lagoa_Encantada Rio_Lontra Campo_Ipê Arara_do_Sul Barra_Jaçanã
        Pedra_do_Lobo Monte_Sabiá Ribeirão_Tatu Nova_Garoa Praia_Colibri Mata_Clara""",
    "Argentina": """Villa_Zorzal Puerto_Ñandú Laguna_Brava Monte_Puma Las_Calandrias Río_Carancho Costa_Hornero
        Cerro_Lucero Pampa_Serena Villa_Ceibal Tres_Teros Arroyo_Zorro""",
    "Uruguay": "Paso_Carpincho Villa_Chajá Puerto_Benteveo Cerro_Tero",
    "Colombia": "Villa_Colibrí Puerto_Jaguar Valle_Tucán Monte_Cóndor Río_Guacamaya",
    "Mexico": "Valle_Quetzal Puerto_Iguana Cerro_Coyote Villa_Nopal Laguna_Garza Monte_Ocelote",
    "USA": """Cougar_Falls Port_Meridian Silver_Mesa Heron_Springs Granite_Bay_Park Coyote_Flats Lakemont_City
        Redwood_Point Bison_Creek Harbor_Pines Thunder_Ridge Copper_Canyon Eagle_Landing Pinecone_Bay""",
    "Japan": """Hoshigawa_Bay Tsukimori Kazehama Yukinoura Kitsunegawa Tsuruhama Morikaze Akanezaki Hotaruno
        Namishiro""",
    "SouthKorea": "Byeolsan Haeorum Dalbitgang Baramjin Duruhae Noeulpo",
    "China": "Heshan_Wan Yunhai_Lake Luming_Cheng Xingpo_Hu",
    "Australia": "Wattle_Sound Magpie_Creek Port_Banksia Quokka_Bay Redgum_Flats Lorikeet_Bay",
    "Nigeria": "Odankiri Ijebari Okpaluku Gidanzaki Umuoraka",
    "Ghana": "Asuakwa Nkwantaboa Abrofoase Osuboa",
    "Morocco": "Aïn_Sarab Qasr_Nour Oued_Zahra Jebel_Lamia",
    "Egypt": "Wadi_Nawras Qasr_Lulu Bir_Saqr",
    "SouthAfrica": "Kraanvoëlbaai Rooikatrif Umhlosinga Port_Suricate",
    "India": "Mayurpuram Chandrakot Neelsagar Hansapur_Ghat",
}
SUFFIXES = {"England": "FC United Town Rovers City Athletic", "Scotland": "FC Thistle Rovers", "Wales": "FC Town",
            "Ireland": "FC Rovers United", "USA": "FC SC United", "Australia": "FC City United"}
LONGEST = 16


def name_of(chance, town, country):
    """Half the clubs are called like their towns."""
    town = town.replace("_", " ")
    name = f"{town} {chance.choice(SUFFIXES.get(country, 'FC').split())}"
    return name if len(name) <= LONGEST and chance.random() < 0.5 else town


def write():
    path = rows.CONTENT / "Data" / "Clubs.json"
    clubs = json.loads(path.read_text(encoding="utf-8")) if path.exists() else []
    known = {club["town"] for club in clubs}
    names, blocked = read_names(), read_blocked_names()
    shirts = rows.read("TeamKitDatabase")["data"]
    for country, towns in TOWNS.items():
        for town in towns.split():
            chance = random.Random(f"club {town}")
            if town.replace("_", " ") in known:
                continue
            first, last = "", ""
            while not first or (first, last) in blocked:
                given, family = names[{"Nigeria": "Niger"}.get(country, country)]
                first, last = chance.choice(given), chance.choice(family)
            home = chance.choice(shirts[1:])
            away = chance.choice([kit for kit in shirts if kits.differs(home["primaryColour"], kit["primaryColour"])])
            clubs.append({"name": name_of(chance, town, country), "town": town.replace("_", " "), "country": country,
                          "managerFirstName": first, "managerLastName": last, "emblem": len(clubs) % 149 + 1,
                          "kit": home["ID"], "awayKit": away["ID"]})
    path.write_text("[\n" + ",\n".join("  " + rows.to_text(club) for club in clubs) + "\n]\n", encoding="utf-8")
