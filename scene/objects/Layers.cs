namespace Scene.Objects;

/// <summary>The names of the layers that cameras and queries choose by.</summary>
public static class Layers
{
    public const string Default = "Default";

    /// <summary>What stands in a frame of the interface. No camera sees it unless it asks for this layer.</summary>
    public const string Framed = "Framed";

    public const string Athlete = "Athlete";
    public const string AthleteBodyParts = "AthleteBodyParts";
    public const string Gate = "Gate";
    public const string GateDeflect = "GateDeflect";

    /// <summary>The places in a goal that an athlete can run to.</summary>
    public const string GateProjection = "GateProjection";
}
