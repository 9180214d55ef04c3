/*
 * Carries a Vector2 through JSON as x and y; implicit conversions in both directions let callers
 * keep working with Vector2 itself.
 */
using System.Numerics;
using Newtonsoft.Json;

namespace Client.Core.Json;

/// <summary>A vector as JSON has it.</summary>
public readonly record struct SerializableFloat2([property: JsonProperty("x")] float X, [property: JsonProperty("y")] float Y)
{
    public static implicit operator Vector2(SerializableFloat2 value) => new(value.X, value.Y);

    public static implicit operator SerializableFloat2(Vector2 value) => new(value.X, value.Y);
}
