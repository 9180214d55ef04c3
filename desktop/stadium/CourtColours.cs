using Raylib_cs;

namespace Sixaside.Stadium;

/// <summary>The paint of one half of the court. All of it is darker than any shirt: the players are the loudest thing there.</summary>
/// <param name="Field">Most of it.</param>
/// <param name="Band">The mural's other tone.</param>
/// <param name="Box">In front of the goal, and half of the centre circle.</param>
internal sealed record CourtColours(Color Field, Color Band, Color Box)
{
    public static readonly CourtColours Home = new(new(62, 40, 122, 255), new(76, 48, 142, 255), new(120, 22, 112, 255));
    public static readonly CourtColours Away = new(new(24, 66, 128, 255), new(30, 78, 142, 255), new(0, 92, 116, 255));

    /// <summary>Floodlight on the paint: where its middle is along the pitch, how far it reaches, in tiles, and what it adds.</summary>
    public static readonly (float X, float Radius, Color Light)[] Pools =
    [
        (-15f, 19f, new Color(54, 45, 30, 255)),
        (15f, 19f, new Color(54, 45, 30, 255)),
        (0f, 14f, new Color(26, 22, 14, 255)),
    ];
}
