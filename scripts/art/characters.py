"""Pictures of the guide for windows without animation."""

from .cast.guide import guide
from .cast.kit import posed
from .svg import *

# The guide's mood, and the angles of its joints.
POSES = {
    "guide_waving": ("Calm", {"Body": -3, "ArmFront": -106}),
    "guide_happy": ("Happy", {"Body": 3, "ArmFront": -114, "ArmBack": 114}),
    "guide_asleep": ("Asleep", {"Body": 5, "Head": 2, "Crest": 34}),
}


def face():
    """Draws the guide without arms and legs, for small pictures."""
    drawing = posed([part for part in guide().parts if not part.joint.startswith(("Leg", "Arm"))])
    return document(134, 158, list(drawing.defs.values()), group(drawing.text, transform="translate(-33 0)"))


def draw():
    pictures = {"guide_face": face()}
    for name, (mood, angles) in POSES.items():
        drawing = posed(guide(mood, angles).parts, **angles)
        pictures[name] = document(216, 200, list(drawing.defs.values()), group(drawing.text, transform="translate(8 6)"))
    return pictures
