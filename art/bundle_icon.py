"""Packs pictures of one size after the other into an icon as a Mac wants it: bundle_icon.py OUT.icns 128.png 256.png 512.png"""
import sys
from pathlib import Path

KINDS = {128: b"ic07", 256: b"ic08", 512: b"ic09"}


def chunk(kind, content):
    return kind + (len(content) + 8).to_bytes(4, "big") + content


out, *pictures = sys.argv[1:]
Path(out).write_bytes(chunk(b"icns", b"".join(chunk(KINDS[int(Path(name).stem)], Path(name).read_bytes()) for name in pictures)))
