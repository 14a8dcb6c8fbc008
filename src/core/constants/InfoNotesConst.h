#pragma once
/// Rich-text notes of the asset info panel. Fill in their placeholders with `fmt::format(fmt::runtime(note), ...)`.

namespace harvale {

struct InfoNotesConst {
    /// The link that opens the mining panel; every other link is a web address.
    static constexpr const char* OPEN_MININGPANEL_THROUGHLINK = "OpenMiningPanel";

    /// {0} is the link to the mining panel, {1} the page about animals.
    static constexpr const char* ANIMAL_SHED_NOTES =
        "•<indent=1em> Animals lose health if they are not fed daily.</indent>\n"
        "•<indent=1em> Animals produce extracts only if their health is above 80%.</indent>\n"
        "•<indent=1em>Animals lose 5% health if not fed on a weekday. </indent>\n"
        "•<indent=1em>Animals lose 10% health if not fed on a Sunday.</indent>\n"
        "•<indent=1em>Animals and other assets can be "
        "created<link=\"{0}\"><color=orange>here.</color></link></indent>\n"
        "•<indent=1em><link=\"{1}\"><color=orange>Know more</color></link> about Animals.</indent>";

    /// {0} is the link to the mining panel, {1} the page about superheroes.
    static constexpr const char* SH_HOUSE_NOTES =
        "•<indent=1em> Superheroes are NFT's that can boost your your farm's output & breed Superhero "
        "Babies.</indent>\n"
        "•<indent=1em> You need a house to use the superheroes.</indent>\n"
        "•<indent=1em>Superheroes and houses can be created <link=\"{0}\"><color=orange>here.</color></link> "
        "</indent>\n"
        "•<indent=1em>Superhero powers work only if they are fed.</indent>\n"
        "•<indent=1em>Powers can be activated only if the Superhero is inside a room.</indent>\n"
        "•<indent=1em><link=\"{1}\"><color=orange>Know more</color></link> about Superheroes and house.</indent>";

    /// {0} is the structure's name.
    static constexpr const char* STORAGENOTES =
        "•<indent=1em> {0} can't be sent back to inventory when production is in progress.</indent> \n"
        "•<indent=1em> {0}s stop producing when their storage capacity is full.</indent>";

    /// Appended to `STORAGENOTES` for structures that consume something: collecting {3} {4} takes {1} {2}.
    static constexpr const char* POWER_USAGE_NOTES =
        "\n"
        "•<indent=1em> {1} {2} is required to collect {3} {4}.</indent>";
};

}  // namespace harvale
