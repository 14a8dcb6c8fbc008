#!/usr/bin/env python3
"""Draws the pictures that the local server sends, with the game's own renderer and models.

Needs pngquant (Debian package of that name).

    cmake --build build/test --target harvale
    python3 tools/make_pictures.py [--game PROGRAM] [name ...]

They go to localserver/data/pictures/. Each is a corner of the farm: where the camera looks, from how far and from which
side, and what stands there in addition.
"""
import argparse
import json
import math
import pathlib
import subprocess
import sys
import tempfile

ROOT = pathlib.Path(__file__).resolve().parent.parent
TARGET = ROOT / "localserver/data/pictures"
SCENE = ROOT / "scenes/PictureInTheMaking.json"  # deleted afterwards
SIZE, BANNER_SIZE = (960, 540), (904, 456)


def model(name, x, z, turn=0, scale=1, y=0):
    """A model of assets/models; x and z count from the point that the camera looks at."""
    return {"name": name, "position": [x, y, z], "rotation": turn, "scale": scale, "ModelView": {"model": name}}


def alive(name, x, z, turn=0, scale=1):
    """A person or animal of scenes/farm/animals, in a pose of its animation."""
    return {"use": "farm/animals/" + name, "position": [x, 0, z], "rotation": turn, "scale": scale}


def row(name, count, x, z, step, turn=0, scale=1):
    return [model(name, x + i * step, z, turn, scale) for i in range(count)]


# name: (point on the ground, distance, height of the camera in degrees, its turn, things)
PICTURES = {
    # Shared with friends
    "crop_harvest_1": ((1, 9.5), 15, 17, 6, [alive("farmer", 3.6, 3.6, 15), model("crateCorn", 1.8, 3.6, 10, 1.2),
                                            model("crateCorn", 0.2, 3.8, -12, 1.2)]),
    "crop_harvest_2": ((-3.5, 8), 10, 22, -30, [model("crateCarrots", -3.4, 1.4, -20, 1.2), model("crateCarrots", -4.3, 0, -45, 1.2),
                                               alive("rabbit", -2.6, 3, -10, 1.3)]),
    "crop_harvest_3": ((-6.5, 9), 12, 14, 20, [model("tractor", 0.4, 0.4, 60, 1.1), model("wheatSheaf", 3.2, 1.8, 10, 1.5),
                                              model("wheatSheaf", 4.2, 1.2, 50, 1.5), model("hayBale", -3, 1.4, 20)]),
    "grind_1": ((12, -4.6), 14, 12, 4, [model("cornFeed", 2.4, 2, 0, 1.8), model("carrotFeed", 0.3, 2.9, 0, 1.8),
                                       model("crateCorn", -2.4, 2.2, -20, 1.3)]),
    "grind_2": ((13, -5), 11, 16, -34, [alive("farmer", -1.2, 2.2, -20), model("crateApples", 0.6, 2.7, 10, 1.2),
                                       model("fruitFeed", 2.2, 2.4, 0, 2)]),
    "grind_3": ((-8, 12), 8, 18, 0, [model("cornFeed", 2.1, 0.2, 0, 2), model("carrotFeed", 0, 0.9, 0, 2),
                                    model("fruitFeed", -2.1, 0.2, 0, 2), alive("ph", 1.2, -1.6, 20), alive("rr", -1.2, -1.8, -20)]),
    "feeding_1": ((-21.5, -4.5), 10, 14, -24, [alive("pc", 1.9, 0.6, 50), alive("hgc", -2, 0.4, -60), model("carrotFeed", -0.1, 1.6, 0, 0.8),
                                              alive("farmer", 0.2, -1, -20)]),
    "feeding_2": ((-13, 0.6), 8, 18, 52, [alive("ph", 1.4, 0.6, 110), alive("rr", -0.6, 1.6, 20), alive("ph", -0.8, -0.6, 40),
                                         alive("egl", 1.6, 1.8, 150), model("cornFeed", 0.4, 0.8, 0, 0.6)]),
    "feeding_3": ((-8, 12), 9, 16, 0, [alive("pp", 2.1, 0.8, 60), alive("spky", -2.1, 0.9, -50), alive("pg", 0.1, -0.6, 10),
                                      model("carrot", 0.5, 1.6, 30), model("apple", -0.4, 1.9, 0), model("crateCarrots", 0, 0.9, 0)]),
    "hvx_mining_1": ((8.3, -3.6), 9, 15, 8, row("tokenCoin", 4, -2.7, 1.4, 1.8, 0, 1.4)),
    "hvx_mining_2": ((8.4, -3.4), 10, 20, -24, [alive("farmer", 2.2, 0.9, -10), model("eggBasket", 0.4, 1.7, 0, 1.4),
                                               model("milkCan", -0.9, 1.6, 0, 1.4), model("tokenCoin", -2.2, 1.5, -10, 1.8)]),
    "earnings_1": ((-5.5, -7), 15, 10, 0, [alive("farmer", 1, 3.2, 0, 1.2), model("goldCoin", 3.1, 3.6, 10, 2), model("goldCoin", -1, 4, -15, 2),
                                          model("tokenCoin", -3.2, 3.6, -10, 2)]),
    "earnings_2": ((2.4, -3.4), 9, 16, 6, [model("goldCoin", 2, 1.2, 20, 1.8), model("gemBlue", 0.5, 1.7, 0, 1.5), model("gemHeart", -0.9, 1.7, 0, 1.5),
                                          model("gemStar", -2.3, 1.2, 0, 1.5)]),
    "earnings_3": ((-13.2, 8.4), 10, 14, 4, [alive("farmer", 2.4, 0.4, 20), model("goldCoin", -1.6, 1.6, 10, 1.8), model("crateOranges", 0.4, 1.8, -10, 1.2)]),
    "xp_sharing": ((-8, 12), 9, 12, 0, [model("gemStar", 0, 0, 0, 2.4), alive("dog", 2.3, 0.9, 40), alive("ph", -2.6, 1, -40), alive("cat", -1.7, 2, -20)]),
    "jobs_1": ((-9, 12), 10, 14, 0, [model("miningHut", 0.6, -1.8, 0), alive("farmer", -2.2, 0.8, -10), model("tokenCoin", 2.8, 1.6, 10, 1.6)]),
    "jobs_2": ((11.5, 8), 11, 18, -10, [model("fisherman", -1.7, -1.9, 20), model("fishBig", 1.4, 3, 60, 0.8)]),
    "jobs_3": ((-9, 13), 9, 14, 0, [alive("farmer", 1.7, 0.4, 20), model("robot", -1.4, 0.2, -20, 1.1), model("goldCoin", 0.2, 1.7, 0, 1.4)]),

    # News, videos and the fair
    "fishing": ((11.5, 8), 12, 20, -12, [model("fisherman", -1.7, -1.9, 20), model("fish07", 3.6, 2.6, 60, 1.4), model("fish03", 1.2, 4, -50, 1.4)]),
    "harvest_fair": ((-13.2, 8.2), 11, 14, -14, [model("pumpkin", 2.4, 1.4, 0, 1.8), model("pumpkin", 3.3, 0.5, 40, 1.4), model("crateApples", -0.6, 2, -10, 1.2),
                                                model("wheatSheaf", -2.4, 1.5, 0, 1.5)]),
    "referral": ((-8, 12), 10, 12, 0, [model("referralTree", 0, -1.4), alive("farmer", 2.4, 0.7, 20), model("girl", -2.3, 0.7, -20)]),
    "producers": ((20, -7), 24, 1, 0, []),
    "packs": ((-8, 12), 9, 15, 0, [model("mysteryBox", 0, -0.6, 0, 1.5), alive("ph", 2.1, 0.9, 30), model("crateCorn", -2.1, 0.5, -15, 1.3),
                                  model("waterDrop", -0.8, 1.7, 0, 1.6), model("cornSeeds", 0.7, 1.8, 0, 1.6)]),
}

# The lobby's banners: pictures like those above, with words on the left. name: (picture, title, text, button)
BANNERS = {
    "banner_fair": (((-11, 8.6), 11, 14, -8, [model("pumpkin", -0.4, 1.6, 0, 1.5), model("crateApples", -3.2, 1.6, -10, 1.2)]),
                    "Harvest Fair", "Find the missing parts in three games.", "See the fair"),
    "banner_packs": (((-6, 12), 10, 15, 0, [model("mysteryBox", -2, -0.4, 0, 1.5), alive("ph", -0.4, 1.2, 30), model("crateCorn", -3.9, 0.9, -15, 1.3),
                                           model("waterDrop", -2.6, 1.8, 0, 1.5), model("cornSeeds", -1.4, 2, 0, 1.4)]),
                     "Packs", "All that a new field needs, for less.", "See packs"),
    "banner_referral": (((-5.6, 12), 10, 12, 0, [model("referralTree", -2.4, -1.4), alive("farmer", -0.9, 1, 20), model("girl", -3.9, 1, -20)]),
                        "With friends", "Invite somebody, and you both gain by it.", "Invite"),
}


def camera(point, distance, height, turn):
    up, side = math.radians(height), math.radians(turn)
    flat = distance * math.cos(up)
    place = [point[0] + flat * math.sin(side), 0.9 + distance * math.sin(up), point[1] + flat * math.cos(side)]
    return {"name": "Camera", "position": place, "rotation": [height, 180 + turn, 0], "CameraView": {"fieldOfView": 30}}


def corner(point, distance, height, turn, things):
    """The farm of the title screens without the farmer and his dog, and what the picture adds."""
    farm = {"use": "farm/TitleFarm", "in": {"Farmer": {"active": False}, "dog": {"active": False}}}
    return [camera(point, distance, height, turn), farm, {"name": "Stage", "position": [point[0], 0, point[1]], "children": things}]


def words(title, text, button):
    """The banner's words and button. Sizes are in the banner's pixels, and scaled to the canvas, which is 1080 high."""
    def label(name, style, content, top, height):
        return {"name": name, "text": content, "rect": {"anchor": "topLeft", "at": [32, -top], "size": [336, height]}, "Text": {"style": style}}

    face = {"name": "Button", "use": "controls/ForestButton", "text": button, "rect": {"anchor": "bottomLeft", "at": [32, 28], "size": [252, 88]}}
    card = {"name": "Card", "rect": {"anchor": "topLeft", "at": [71, -71], "size": [400, 396]}, "scale": 1080 / BANNER_SIZE[1],
            "Image": {"style": "card.flat"}, "children": [label("Title", "title", title, 28, 56), label("Text", "text", text, 96, 130), face]}
    return {"name": "Words", "rect": {}, "Canvas": {}, "children": [card]}


def draw(program, name, size, scene):
    SCENE.write_text(json.dumps(scene))
    lines = [{"do": "frames", "count": 40}, {"do": "shot", "file": str(TARGET / f"{name}.png")}, {"do": "quit"}]
    with tempfile.TemporaryDirectory() as data:
        words = [program, "--drive", "--server", "http://127.0.0.1:9", "--data", data, "--seed", "7",
                 "--size", f"{size[0]}x{size[1]}", "--scene", SCENE.stem]
        answers = subprocess.run(words, input="\n".join(map(json.dumps, lines)), text=True, capture_output=True, check=True)
    for answer in answers.stdout.splitlines():
        if not json.loads(answer)["ok"]:
            raise SystemExit(f"{name}: {answer}")
    if answers.stderr:
        print(f"{name}: {answers.stderr}", file=sys.stderr)
    drawn = str(TARGET / f"{name}.png")
    subprocess.run(["pngquant", "--quality", "60-95", "--speed", "1", "--force", "--output", drawn, drawn], check=True)


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument("--game", default=str(ROOT / "build/test/bin/harvale"))
    options.add_argument("names", nargs="*")
    wanted = options.parse_args()
    TARGET.mkdir(exist_ok=True)
    try:
        for name in wanted.names or [*PICTURES, *BANNERS]:
            if name in PICTURES:
                draw(wanted.game, name, SIZE, {"children": corner(*PICTURES[name])})
            else:
                picture, *text = BANNERS[name]
                draw(wanted.game, name, BANNER_SIZE, {"children": [*corner(*picture), words(*text)]})
    finally:
        SCENE.unlink(missing_ok=True)


if __name__ == "__main__":
    main()
