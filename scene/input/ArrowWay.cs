using System.Numerics;
using Scene.Layout;

namespace Scene.Input;

/// <summary>How one control lies from another in the direction of an arrow: the nearest one, from edge to edge, comes first.</summary>
internal readonly struct ArrowWay
{
    // Neighbours in a row may overlap by a little, as those of a formation do.
    private const float LargestOverlap = 0.25f;

    // A control that lies further aside than so many times the way ahead belongs to another arrow.
    private const float MostAside = 1.2f;

    // The way aside counts more than the way ahead.
    private const float AsideWeight = 2f;

    // Decides between neighbours that are equally near.
    private const float MiddleWeight = 0.25f;

    public ArrowWay(Rect from, Rect to, Vector2 direction)
    {
        var (here, there) = (Span.Along(from, direction), Span.Along(to, direction));
        var across = new Vector2(direction.Y, direction.X);
        var (hereAcross, thereAcross) = (Span.Along(from, across), Span.Along(to, across));
        var (ahead, middles) = (there.Middle - here.Middle, MathF.Abs(thereAcross.Middle - hereAcross.Middle));
        var (gap, aside) = (here.GapTo(there), hereAcross.GapTo(thereAcross));

        // A button on a card overlaps it: there the two middles tell the direction.
        Overlaps = gap < 0f && aside < 0f;
        IsAhead = ahead > 1f && (Overlaps ? middles <= ahead : -gap <= LargestOverlap * MathF.Min(here.Length, there.Length));
        IsStraight = aside <= 0f;
        IsNear = aside <= MostAside * ahead;
        Distance = MathF.Max(gap, 0f) + (AsideWeight * MathF.Max(aside, 0f)) + (MiddleWeight * middles);
    }

    public bool Overlaps { get; }

    /// <summary>Whether it lies on that side at all.</summary>
    public bool IsAhead { get; }

    /// <summary>Whether the way there is straight.</summary>
    public bool IsStraight { get; }

    /// <summary>Whether it is not too far aside.</summary>
    public bool IsNear { get; }

    public float Distance { get; }

    /// <summary>What a rectangle takes up in one direction; further on is more.</summary>
    private readonly record struct Span(float From, float To)
    {
        public float Length => To - From;

        public float Middle => (From + To) / 2f;

        public static Span Along(Rect rect, Vector2 direction)
        {
            var (one, other) = (Vector2.Dot(rect.Min, direction), Vector2.Dot(rect.Max, direction));
            return new Span(MathF.Min(one, other), MathF.Max(one, other));
        }

        /// <summary>Below zero when they overlap.</summary>
        public float GapTo(Span other) => MathF.Max(From, other.From) - MathF.Min(To, other.To);
    }
}
