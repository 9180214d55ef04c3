using Scene.Animation;
using Scene.Assets;
using Scene.Objects;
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
        var (life, speed, size) = (Range("life", 0.4f, 0.8f), Range("speed", 1f, 2f), Range("size", 0.2f, 0f));
        var definition = new EffectDefinition
        {
            Name = element.Need("name"),
            Shape = element.Choice("shape", ParticleShape.Dot),
            Burst = (int)element.Number("burst", 0f),
            Rate = element.Number("rate", 0f),
            Seconds = element.Number("seconds", 0f),
            LifetimeMin = life.From,
            LifetimeMax = life.To,
            Radius = element.Number("radius", 0f),
            SpeedMin = speed.From,
            SpeedMax = speed.To,
            Spread = element.Number("spread", 30f),
            Gravity = element.Number("gravity", 0f),
            Drag = element.Number("drag", 0f),
            SizeStart = size.From,
            SizeEnd = size.To,
            Colors = [.. element.Text("colors", "#FFFFFF").Split(' ').Select(Color.Parse)],
        };
        element.Close();
        return definition;

        (float From, float To) Range(string name, float from, float to) => Lengths.Read(element, name, 2) is [var first, var second] ? (first, second) : (from, to);
    }
}

/// <summary>
/// Particles as data: how long the effect has been playing decides where each of them is, so nothing is simulated unless somebody looks.
/// </summary>
public sealed class Effect : Component
{
    [ViewSetting("effect")]
    private readonly string? _asset;

    private double _startedAt;
    private double? _stoppedAt;
    private bool _isReported = true;

    /// <summary>Raised once the last particle is gone.</summary>
    public event Action? Stopped;

    public EffectDefinition? Definition { get; set; }

    public bool PlaysOnEnable { get; set; }

    /// <summary>Replaces the definition's colours, for example with a team's.</summary>
    public IReadOnlyList<Color>? Colors { get; set; }

    /// <summary>What each particle goes through from its birth, 0, to its end, 1. It takes the place of all other colours.</summary>
    public Func<float, Color>? ColorOverLifetime { get; set; }

    /// <summary>The same seed throws the same particles.</summary>
    public int Seed { get; private set; }

    public float Elapsed => (float)(World.Time.Elapsed - _startedAt);

    /// <summary>Until when particles are born.</summary>
    public float EmittingSeconds
    {
        get
        {
            var seconds = Definition is null ? 0f : Definition.Seconds < 0f ? float.MaxValue : Definition.Seconds;
            return _stoppedAt is { } end ? MathF.Min((float)(end - _startedAt), seconds) : seconds;
        }
    }

    /// <summary>How many particles this play has thrown so far.</summary>
    public int BornCount => Definition is null || Seed == 0 ? 0 : Definition.Burst + (int)(MathF.Min(Elapsed, EmittingSeconds) * Definition.Rate);

    public bool IsPlaying => !_isReported && Definition is not null && Elapsed < EmittingSeconds + Definition.LifetimeMax;

    [Operation]
    public void Play()
    {
        _startedAt = World.Time.Elapsed;
        _stoppedAt = null;
        _isReported = false;
        Seed++;
    }

    /// <summary>Nothing new is born; what lives lives on.</summary>
    [Operation]
    public void Stop() => _stoppedAt ??= World.Time.Elapsed;

    /// <summary>How many of them are gone again.</summary>
    public int CountDead()
    {
        if (Definition is null || Seed == 0)
        {
            return 0;
        }

        var dead = 0;
        for (var i = 0; i < BornCount; i++)
        {
            var age = Elapsed - (i < Definition.Burst ? 0f : (i - Definition.Burst) / Definition.Rate);
            dead += age >= LifetimeOf(i) ? 1 : 0;
        }

        return dead;
    }

    protected override void Awake() => Definition ??= _asset is null ? null : World.Views.Assets.Need<EffectDefinition>(_asset);

    protected override void OnEnable()
    {
        if (PlaysOnEnable)
        {
            Play();
        }
    }

    protected override void Update()
    {
        if (!_isReported && !IsPlaying)
        {
            _isReported = true;
            Stopped?.Invoke();
        }
    }

    private float LifetimeOf(int particle) =>
        float.Lerp(Definition!.LifetimeMin, Definition.LifetimeMax, new ParticleDice(Seed, particle).Next());
}
