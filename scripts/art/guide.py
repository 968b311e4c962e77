"""What the guide points with: a glove, and a hole in the shade."""

from .palette import *

RIM = "#2b426f"
GLOVE = ("M31 14A9 9 0 0 1 49 14V40A8 8 0 0 1 63 44A7.5 7.5 0 0 1 76 49A7 7 0 0 1 88 55V74C88 86 82 92 78 98H40"
         "C34 90 20 78 11 66A8.5 8.5 0 0 1 24 55L31 63Z")


def picture(width, height, body):
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">\n'
            f"{body}\n</svg>\n")


def hand():
    """The tip of its finger lies at 40 of 100 from the left, at the top."""
    return picture(100, 120, f"""<defs><linearGradient id="shell" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#ffffff"/><stop offset="1" stop-color="#c4dcf5"/></linearGradient></defs>
<path d="{GLOVE}" fill="#04101f" opacity=".4" transform="translate(2 6)"/>
<path d="{GLOVE}" fill="url(#shell)" stroke="{RIM}" stroke-width="3" stroke-linejoin="round"/>
<path d="M49 40V54M63 44V56M76 49V59" stroke="{RIM}" stroke-width="2.4" stroke-linecap="round"/>
<rect x="35" y="95" width="48" height="16" rx="7" fill="{GOLD[1]}" stroke="{RIM}" stroke-width="3"/>""")


def hole():
    """Its edge has the colour of the shade that lies around it."""
    return picture(160, 160, """<defs><radialGradient id="shade"><stop offset=".8" stop-color="#050b20" stop-opacity="0"/><stop offset=".98" stop-color="#050b20" stop-opacity=".627"/></radialGradient></defs>
<rect width="160" height="160" fill="url(#shade)"/>
<circle cx="80" cy="80" r="68" fill="none" stroke="#6fe9ff" stroke-width="2.5" opacity=".85"/>""")


def draw():
    return {"hand": hand(), "hole": hole()}
