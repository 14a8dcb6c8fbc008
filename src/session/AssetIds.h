#pragma once
/// The ids by which the server knows assets. Letter case counts. Names that end in _T are the variants that a new
/// player tries for free.

namespace harvale {

struct AssetIds {
    // Values of an asset's `category`
    static constexpr const char* SH_BABY = "Sh Baby";
    static constexpr const char* SH_BABY_B = "sh baby b";
    static constexpr const char* SUPER_HERO = "Super Hero";
    static constexpr const char* HEN = "Hen";
    static constexpr const char* COW = "Cow";
    static constexpr const char* GOAT = "Goat";
    static constexpr const char* HORSE = "Horse";
    static constexpr const char* PIG = "Pig";
    static constexpr const char* SHEEP = "Sheep";
    static constexpr const char* HAM = "Ham";
    static constexpr const char* CROP_LAND = "Crop land";
    static constexpr const char* TREE = "Tree";
    static constexpr const char* SEED = "Seed";
    static constexpr const char* CROP = "Crop";
    static constexpr const char* FEED = "Feed";
    static constexpr const char* EXTRACT = "Extract";
    static constexpr const char* LUBE = "Lube";
    static constexpr const char* NPFN = "Npfn";
    static constexpr const char* FUNGIBLE = "Fungible";
    static constexpr const char* GEM = "Gem";
    static constexpr const char* DECOR = "Decor";

    // Superheroes
    static constexpr const char* AARKA = "arka";
    static constexpr const char* BALI = "bali";
    static constexpr const char* DORA = "dora";
    static constexpr const char* KO_KO = "koko";
    static constexpr const char* MAGSIA = "mag";
    static constexpr const char* MEDI = "medi";
    static constexpr const char* MINE = "mine";
    static constexpr const char* TERRA = "terra";
    static constexpr const char* THUNS = "thu";
    static constexpr const char* BLOOSM = "bls";
    static constexpr const char* CHICHU = "chi";
    static constexpr const char* GREEN = "grn";
    static constexpr const char* HEALER = "hlr";
    static constexpr const char* SUPER_SUNNY = "ss";
    static constexpr const char* WATERL = "wtl";

    // Hens and ducks
    static constexpr const char* HEN_T = "hent";
    static constexpr const char* ATTILA_X = "atx";
    static constexpr const char* ATTILA_Y = "aty";
    static constexpr const char* B_ROOSTER = "br";
    static constexpr const char* RED_ROOSTER = "rr";
    static constexpr const char* EGGLET = "egl";
    static constexpr const char* EAGGER = "egr";
    static constexpr const char* P1_HEN = "ph";
    static constexpr const char* MOLLY_DUCK = "md";

    // Cows
    static constexpr const char* COW_T = "cowt";
    static constexpr const char* BLACK_BULL = "bb";
    static constexpr const char* HIGHLAND_COW = "hgc";
    static constexpr const char* P1_COW = "pc";

    // Goats
    static constexpr const char* GOAT_T = "goatt";
    static constexpr const char* BILLY_BROWN = "blb";
    static constexpr const char* BLACK_SHINE = "bs";
    static constexpr const char* MILKY_PEP = "mp";
    static constexpr const char* OAK = "oak";
    static constexpr const char* PYGMY_CREAM_GOAT = "pcg";
    static constexpr const char* WILD_GOAT = "wg";
    static constexpr const char* P1_GOAT = "pg";
    static constexpr const char* MOUNTAIN_GOAT = "mg";

    // Horses
    static constexpr const char* BADSHAW = "bsh";
    static constexpr const char* ZING = "zing";

    // Pigs
    static constexpr const char* BLACK_PUMBA = "bp";
    static constexpr const char* P1_PIG = "pp";
    static constexpr const char* HAM_HOCK = "hh";
    static constexpr const char* MUD = "mud";
    static constexpr const char* PLOPPER = "plp";
    static constexpr const char* SPARKY = "spky";

    // Sheep
    static constexpr const char* DOR = "dor";
    static constexpr const char* DORPER_SHEEP = "ds";
    static constexpr const char* GOLDEN_SHEEP = "gshp";
    static constexpr const char* WOOLY = "wly";

    // Buildings and machines
    static constexpr const char* HOUSE = "house";
    static constexpr const char* SOLAR_PANEL_100W = "spw";
    static constexpr const char* WELL_LEVEL_1 = "well";
    static constexpr const char* SMALL_WELL = "sw";
    static constexpr const char* WIND_TURBINE_1KW = "wtw";
    static constexpr const char* BIOME = "bio";
    static constexpr const char* FEED_MILL = "fm";
    static constexpr const char* LAKE = "lake";
    static constexpr const char* GC_ISLAND = "gil";
    static constexpr const char* TROPICAL_ISLAND = "til";
    static constexpr const char* RUBBER_MACHINE = "rum";
    static constexpr const char* TRACTOR = "tct";

    // Crop lands
    static constexpr const char* CROP_LAND_1X1 = "ocl";
    static constexpr const char* CROP_LAND_4X3 = "fcl";
    static constexpr const char* CROP_LAND_1X1_T = "oclt";
    static constexpr const char* SMALL_CROP_LAND = "scl";

    // Trees
    static constexpr const char* BANANA_TREE = "bt";
    static constexpr const char* ORANGE_TREE = "ort";
    static constexpr const char* APPLE_TREE = "at";
    static constexpr const char* COCONUT_TREE = "cot";
    static constexpr const char* RUBBER_TREE = "rut";

    // Seeds
    static constexpr const char* CARROT_SEEDS = "cas";
    static constexpr const char* CORN_SEEDS = "cos";
    static constexpr const char* CORN_SEEDS_T = "cost";

    // Crops and fruits
    static constexpr const char* BANANA_FRUIT = "bft";
    static constexpr const char* CARROT_CROP = "cac";
    static constexpr const char* CORN_CROP = "coc";
    static constexpr const char* CORN_CROP_T = "coct";
    static constexpr const char* ORANGE_FRUIT = "oft";
    static constexpr const char* APPLE_FRUIT = "aft";

    // Feeds and energy
    static constexpr const char* CARROT_FEED = "caf";
    static constexpr const char* CORN_FEED = "cof";
    static constexpr const char* CORN_FEED_T = "coft";
    static constexpr const char* FRUIT_FEED = "frf";
    static constexpr const char* FRUIT_FEED_T = "frft";
    static constexpr const char* BREED_FEED = "sbf";
    static constexpr const char* ENERGY = "en";

    // Extracts
    static constexpr const char* EGG = "egg";
    static constexpr const char* MILK = "milk";
    static constexpr const char* TRUFFLES = "trf";
    static constexpr const char* WOOL = "wool";
    static constexpr const char* FEATHER = "ftr";
    static constexpr const char* HORSE_HAIR = "hhr";
    static constexpr const char* FUR = "fur";
    static constexpr const char* BLACK_EGG = "be";
    static constexpr const char* GOLD_WOOL = "gwool";
    static constexpr const char* PRO_MILK = "pmilk";
    static constexpr const char* PRO_TRUFFLES = "ptrf";
    static constexpr const char* DUCK_EGG = "de";

    // Utilities
    static constexpr const char* WATER = "water";
    static constexpr const char* WATER_T = "watert";
    static constexpr const char* POWER = "pow";
    static constexpr const char* GREASE = "gr";
    static constexpr const char* WEED = "weed";

    // Currencies
    static constexpr const char* VALES = "vales";
    static constexpr const char* HVX = "hvx";
    static constexpr const char* GOLD_COIN = "gcn";
    static constexpr const char* TRON = "trx";
    static constexpr const char* USDT = "usdt";

    // Gems
    static constexpr const char* BLUE_ROCK = "blr";
    static constexpr const char* EDGE = "edge";
    static constexpr const char* HEXA = "hexa";
    static constexpr const char* HEART = "hrt";
    static constexpr const char* MIGHTY = "mty";
    static constexpr const char* STAR = "star";

    // Shed assets
    static constexpr const char* COW_SHED = "cwsh";
    static constexpr const char* HEN_SHED = "hnsh";
    static constexpr const char* GOAT_SHED = "gtsh";
    static constexpr const char* PIG_SHED = "pgsh";
    static constexpr const char* HORSE_SHED = "hrsh";
    static constexpr const char* SHEEP_SHED = "spsh";
    static constexpr const char* SUPER_HERO_SHED = "house";

    // Numbers of the sheds; goats and sheep share one
    static constexpr int COW_SHED_ID = 1;
    static constexpr int HEN_SHED_ID = 2;
    static constexpr int HORSE_SHED_ID = 3;
    static constexpr int GOAT_SHED_ID = 4;
    static constexpr int SHEEP_SHED_ID = 4;
    static constexpr int PIG_SHED_ID = 6;
    static constexpr int SUPER_HERO_SHED_ID = 7;

    // Values of a superhero's `type`
    static constexpr const char* MALE_SUPERHERO = "male_superhero";
    static constexpr const char* FEMALE_SUPERHERO = "female_superhero";
    static constexpr const char* MALE_SH_BABY = "male_sh_baby";
    static constexpr const char* FEMALE_SH_BABY = "female_sh_baby";

    // Superhero generations
    static constexpr const char* GEN_0 = "gen0";
    static constexpr const char* GEN_1A = "gen1A";
    static constexpr const char* GEN_1B = "gen1B";

    // Decorations
    static constexpr const char* Axe_Decor = "axed";
    static constexpr const char* BalckBull_Decor = "bbd";
    static constexpr const char* BirdHouse_Decor = "bhd";
    static constexpr const char* CornFlower_Decor = "cfbd";
    static constexpr const char* Fence1_Decor = "fend";
    static constexpr const char* Fence2_Decor = "fen2d";
    static constexpr const char* HamHockPig_Decor = "hhpd";
    static constexpr const char* Hen_Decor = "hend";
    static constexpr const char* MilkyPep_Decor = "mpd";
    static constexpr const char* MountainGoat_Decor = "mgd";
    static constexpr const char* HighLandCow_Decor = "hlcd";
    static constexpr const char* Scarecrow_Decor = "scd";
    static constexpr const char* SunFlower_Decor = "sfbd";
    static constexpr const char* WindWheel_Decor = "wwd";
    static constexpr const char* WoodbaordEgg_Decor = "ewbd";
    static constexpr const char* WoodbaordFur_Decor = "fwbd";
    static constexpr const char* WoodbaordMilk_Decor = "mwbd";
    static constexpr const char* WoodbaordWhool_Decor = "wwbd";
};

}  // namespace harvale
