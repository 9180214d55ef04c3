using Scene.Assets;
using Scene.Views;

namespace Scene.Rendering;

public enum ParticleShape
{
    Dot = 0,
    Confetti = 1,
    Dust = 2,
    Star = 3,
    Ring = 4,
    Spark = 5,
}

/// <summary>
/// How an effect's particles are born, move and end. In a file, ranges are two numbers:
/// <code>
/// &lt;effect name="dust" shape="dust" burst="6" life="0.3 0.6" speed="0.5 1.5" size="0.1 0.5" colors="#C9BFD8"/&gt;
/// </code>
/// </summary>
public sealed record EffectDefinition : IAsset<EffectDefinition>
{
    public static string Folder => "effects";

    public static string Extension => ".xml";

    public required string Name { get; init; }

    /// <summary>Born at once when it starts.</summary>
    public int Burst { get; init; }

    /// <summary>Born every second while it plays.</summary>
    public float Rate { get; init; }

    /// <summary>How long it gives birth; 0 only bursts, less than 0 goes on until it is stopped.</summary>
    public float Seconds { get; init; }

    public float LifetimeMin { get; init; } = 0.4f;

    public float LifetimeMax { get; init; } = 0.8f;

    /// <summary>Where they are born: within this distance of the centre.</summary>
    public float Radius { get; init; }

    public float SpeedMin { get; init; } = 1f;

    public float SpeedMax { get; init; } = 2f;

    /// <summary>The half angle of the cone around the object's up direction, in degrees; 180 is everywhere.</summary>
    public float Spread { get; init; } = 30f;

    public float Gravity { get; init; }

    public float Drag { get; init; }

    public float SizeStart { get; init; } = 0.2f;

    public float SizeEnd { get; init; }

    public ParticleShape Shape { get; init; }

    public IReadOnlyList<Color> Colors { get; init; } = [Color.White];

    public static EffectDefinition Read(AssetFile file)
    {
        var element = file.ReadXml();
        var usual = new EffectDefinition { Name = element.Need("name") };
        var life = Range("life", usual.LifetimeMin, usual.LifetimeMax);
        var speed = Range("speed", usual.SpeedMin, usual.SpeedMax);
        var size = Range("size", usual.SizeStart, usual.SizeEnd);
        var definition = usual with
        {
            Shape = element.Choice("shape", ParticleShape.Dot),
            Burst = (int)element.Number("burst", 0f),
            Rate = element.Number("rate", 0f),
            Seconds = element.Number("seconds", 0f),
            LifetimeMin = life.From,
            LifetimeMax = life.To,
            Radius = element.Number("radius", 0f),
            SpeedMin = speed.From,
            SpeedMax = speed.To,
            Spread = element.Number("spread", usual.Spread),
            Gravity = element.Number("gravity", 0f),
            Drag = element.Number("drag", 0f),
            SizeStart = size.From,
            SizeEnd = size.To,
            Colors = element.Text("colors")?.Split(' ').Select(Color.Parse).ToArray() ?? usual.Colors,
        };
        element.Close();
        return definition;

        (float From, float To) Range(string name, float from, float to) =>
            Lengths.Read(element, name, 2) is [var first, var second] ? (first, second) : (from, to);
    }
}
