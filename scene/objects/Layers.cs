namespace Scene.Objects;

/// <summary>The names of the layers that cameras and queries choose by.</summary>
public static class Layers
{
    public const string Default = "Default";
    public const string Athlete = "Athlete";
    public const string AthleteBodyParts = "AthleteBodyParts";
    public const string Gate = "Gate";
    public const string GateDeflect = "GateDeflect";
    public const string GateProjection = "GateProjection";
}
