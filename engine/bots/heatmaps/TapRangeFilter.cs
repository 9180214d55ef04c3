namespace Engine.Bots.Heatmaps;

/// <summary>The part of a range that a tap may use: the near one for a short press, the far one for a long press.</summary>
public enum TapRangeFilter
{
    None = 0,
    TapGentle = 1,
    TapStrong = 2,
}
