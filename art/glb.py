"""Makes the exported file small: drops animation channels that never change, and stores equal data once."""
import json
import struct


def slim(path):
    raw = path.read_bytes()
    json_size = struct.unpack_from("<I", raw, 12)[0]
    tree, data = json.loads(raw[20:20 + json_size]), raw[28 + json_size:]
    views = [data[v.get("byteOffset", 0):v.get("byteOffset", 0) + v["byteLength"]] for v in tree["bufferViews"]]
    rest = {"translation": [0, 0, 0], "rotation": [0, 0, 0, 1], "scale": [1, 1, 1]}

    def still(animation, channel):
        """Every key equals the joint's own place, turn or size in the file."""
        target = channel["target"]
        at_rest = tree["nodes"][target["node"]].get(target["path"], rest[target["path"]])
        keys = views[tree["accessors"][animation["samplers"][channel["sampler"]]["output"]]["bufferView"]]
        values = struct.unpack(f"<{len(keys) // 4}f", keys)
        return all(abs(value - at_rest[i % len(at_rest)]) < 1e-5 for i, value in enumerate(values))

    for animation in tree["animations"]:
        animation["channels"] = [c for c in animation["channels"] if not still(animation, c)]
        kept = [animation["samplers"][c["sampler"]] for c in animation["channels"]]
        for i, channel in enumerate(animation["channels"]):
            channel["sampler"] = i
        animation["samplers"] = kept

    # What is still in use, each distinct piece once.
    users = [(sampler, key) for a in tree["animations"] for sampler in a["samplers"] for key in ("input", "output")]
    users += [(p["attributes"], key) for m in tree["meshes"] for p in m["primitives"] for key in p["attributes"]]
    users += [(p, "indices") for m in tree["meshes"] for p in m["primitives"]] + [(s, "inverseBindMatrices") for s in tree["skins"]]
    accessors, new_views, packed, seen_accessors, seen_views = [], [], bytearray(), {}, {}
    for owner, key in users:
        accessor = dict(tree["accessors"][owner[key]])
        view = tree["bufferViews"][accessor["bufferView"]]
        piece = views[accessor["bufferView"]]
        if piece not in seen_views:
            seen_views[piece] = len(new_views)
            packed += b"\0" * (-len(packed) % 4)
            new_views.append({**view, "byteOffset": len(packed)})
            packed += piece
        accessor["bufferView"] = seen_views[piece]
        text = json.dumps(accessor)
        if text not in seen_accessors:
            seen_accessors[text] = len(accessors)
            accessors.append(accessor)
        owner[key] = seen_accessors[text]
    packed += b"\0" * (-len(packed) % 4)
    tree["accessors"], tree["bufferViews"], tree["buffers"] = accessors, new_views, [{"byteLength": len(packed)}]

    head = json.dumps(tree, separators=(",", ":")).encode()
    head += b" " * (-len(head) % 4)
    path.write_bytes(struct.pack("<4sII", b"glTF", 2, 28 + len(head) + len(packed)) + struct.pack("<I4s", len(head), b"JSON") + head
                     + struct.pack("<I4s", len(packed), b"BIN\0") + packed)
