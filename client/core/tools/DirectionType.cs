namespace Client.Core.Tools;

/// <summary>Where something lies or goes, as an athlete sees it.</summary>
public enum DirectionType
{
    InPlace = 0,
    Left = 1,
    Right = 2,
    Front = 3,
    Back = 4,
}
